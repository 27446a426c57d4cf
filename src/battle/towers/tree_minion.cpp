#include "tree_minion.h"

#include "battle/statuses/afflict.h"
#include "battle/units/detection_range.h"
#include "golem_skills.h"
#include "tree_golem_tower.h"

REGISTER_COMPONENT(TreeMinion)

void TreeMinion::SelectUnit() {
    if (myTower) myTower->SelectUnit();
}

void TreeMinion::OnDisable() {
    BaseUnit::OnDisable();
    UpdateManager::Instance().Unregister(*this);
}

void TreeMinion::Init(float flightTime) {
    BaseUnit::Init();
    target = nullptr;
    m_state = AI_STATE::RALLY;
    myRange->SetDetecting(false);
    const UnitSkill& unitSkill = myTower->mySkills[0];
    if (const auto* seed = unitSkill.FindUnlocked<SeedThrowSkill>())
        myRange->SetRadius(seed->radius[size_t(unitSkill.level)]);
    const Vec3& destination = myTower->treeRallyModule.rallyPoint;
    minionRallyModule.ChooseOffset();
    minionRallyModule.Rally(destination);
    m_trajectory.Init(1, Position(), destination, flightTime);
    m_flightElapsed = 0;
    m_flightTime = flightTime;
    SetFacingRight(destination.x > Position().x);
    if (myAnim) myAnim->SetTrigger("fly");
}

void TreeMinion::Fly() {
    m_flightElapsed = std::min(m_flightElapsed + World::Get().clock.delta, m_flightTime);
    const Vec2 place = m_trajectory.GetPosition(m_flightElapsed);
    GetNode().SetPosition({place.x, place.y, myTower->treeRallyModule.rallyPoint.z});
    if (m_flightElapsed >= m_flightTime) SetMyState(AI_STATE::RALLY);
}

void TreeMinion::SetNewRallyPoint(const Vec3& point) {
    minionRallyModule.Rally(point);
    if (m_flightElapsed >= m_flightTime) SetMyState(AI_STATE::RALLY);
}

void TreeMinion::SetMyState(AI_STATE state) {
    m_state = state;
    const bool isIdle = state == AI_STATE::IDLE;
    if (state == AI_STATE::RALLY) target = nullptr;
    if (state != AI_STATE::CHASE) myRange->SetDetecting(isIdle);
    if (isIdle) TurnAroundLater();
    else SetFacingRight((target ? target->Position() : minionRallyModule.post).x > Position().x);
    if (myAnim) myAnim->Play(isIdle ? "idle" : "move");
}

void TreeMinion::TurnAroundLater() { Invoke<&TreeMinion::TurnAround>(float(Random::Range(10, 16))); }

void TreeMinion::TurnAround() {
    if (m_state != AI_STATE::IDLE) return;
    if (myAnim) myAnim->SetTrigger("turn");
    TurnAroundLater();
}

void TreeMinion::UpdateManually() {
    if (m_flightElapsed < m_flightTime) return Fly();
    if (m_state == AI_STATE::IDLE || (m_state == AI_STATE::CHASE && !target)) return;
    const Vec3 destination = m_state == AI_STATE::CHASE ? target->Position() : minionRallyModule.post;
    const Vec3 offset = destination - Position();
    const float length = offset.Length(), step = moveSpeed * World::Get().clock.delta;
    if (length > step) return GetNode().SetPosition(Position() + offset * (step / length));
    if (m_state == AI_STATE::CHASE) return Explode();
    GetNode().SetPosition(destination);
    SetMyState(AI_STATE::IDLE);
}

void TreeMinion::OnUnitEnteredRange(BaseUnit* enemy) {
    if (target || m_state != AI_STATE::IDLE) return;
    target = enemy;
    SetMyState(AI_STATE::CHASE);
}

void TreeMinion::OnUnitLeftRange(BaseUnit* enemy) {
    if (m_state != AI_STATE::CHASE || (target && target != enemy)) return;
    target = myRange->FindFirst();
    if (!target) SetMyState(AI_STATE::RALLY);
}

void TreeMinion::Explode() {
    explodeSound.Play();
    Effect& burst = Effect::Show(myExplosion, Position());
    const std::vector<Ref<BaseUnit>> enemies = myRange->units;  // a copy, since deaths change the list
    TreeGolemTower& tower = *myTower;
    const UnitSkill& unitSkill = tower.mySkills[0];
    tower.ReturnMinion(*this);
    const auto* seed = unitSkill.FindUnlocked<SeedThrowSkill>();
    if (!seed) return;
    burst.FillCircle(myRange->Radius());
    const auto level = size_t(unitSkill.level);
    for (BaseUnit* enemy : enemies) {
        if (!enemy || enemy->isDead) continue;
        enemy->ReceiveAttack({seed->damage[level], DamageType::PHYSICS, AttackType::DAMAGE_OVER_TIME, &tower});
        Afflict::Slow(*enemy, seed->slowPercent[level], seed->slowDuration[level]);
    }
}
