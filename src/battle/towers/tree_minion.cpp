#include "tree_minion.h"

#include "battle/statuses/afflict.h"
#include "battle/units/range.h"
#include "golem_skills.h"
#include "tree_golem_tower.h"

REGISTER_COMPONENT(TreeMinion)

void TreeMinion::SelectUnit() {
    if (myMother) myMother->SelectUnit();
}

void TreeMinion::OnDisable() {
    BaseUnit::OnDisable();
    UpdateManager::Instance().Unregister(*this);
}

void TreeMinion::Init(float timeFly) {
    BaseUnit::Init();
    target = nullptr;
    myRange->SetOpen(false);
    const LearntSkill& skills = myMother->mySkills[0];
    if (const auto* seed = skills.Learnt<SeedThrowSkill>()) myRange->SetRadius(seed->radius[size_t(skills.level)]);
    const Vec3& aim = myMother->treeRallyModule.rallyPoint;
    minionRallyModule.Init();
    minionRallyModule.Rally(aim);
    m_flight.Init(1, Position(), aim, timeFly);
    m_flown = 0;
    m_timeFly = timeFly;
    SetFlip(aim.x > Position().x);
    if (myAnim) myAnim->SetTrigger("fly");
}

void TreeMinion::Fly() {
    m_flown = std::min(m_flown + World::Get().clock.delta, m_timeFly);
    const Vec2 place = m_flight.GetPosition(m_flown);
    GetNode().SetPosition({place.x, place.y, myMother->treeRallyModule.rallyPoint.z});
    if (m_flown >= m_timeFly) SetAIState(AIState::RALLY);
}

void TreeMinion::SetNewRallyPoint(const Vec3& point) {
    minionRallyModule.Rally(point);
    if (m_flown >= m_timeFly) SetAIState(AIState::RALLY);
}

void TreeMinion::SetAIState(AIState state) {
    m_state = state;
    const bool isIdle = state == AIState::IDLE;
    if (state == AIState::RALLY) target = nullptr;
    if (state != AIState::CHASE) myRange->SetOpen(isIdle);
    if (isIdle) TurnAroundLater();
    else SetFlip((target ? target->Position() : minionRallyModule.rallyPoint).x > Position().x);
    if (myAnim) myAnim->Play(isIdle ? "idle" : "move");
}

void TreeMinion::TurnAroundLater() { Invoke<&TreeMinion::TurnAround>(float(Chance::Range(10, 16))); }

void TreeMinion::TurnAround() {
    if (m_state != AIState::IDLE) return;
    if (myAnim) myAnim->SetTrigger("turn");
    TurnAroundLater();
}

void TreeMinion::UpdateManually() {
    if (m_flown < m_timeFly) return Fly();
    if (m_state == AIState::IDLE || (m_state == AIState::CHASE && !target)) return;
    const Vec3 aim = m_state == AIState::CHASE ? target->Position() : minionRallyModule.rallyPoint;
    const Vec3 way = aim - Position();
    const float length = way.Length(), step = moveSpeed * World::Get().clock.delta;
    if (length > step) return GetNode().SetPosition(Position() + way * (step / length));
    if (m_state == AIState::CHASE) return Explode();
    GetNode().SetPosition(aim);
    SetAIState(AIState::IDLE);
}

void TreeMinion::OnDetectEnemyInRange(BaseUnit* enemy) {
    if (target || m_state != AIState::IDLE) return;
    target = enemy;
    SetAIState(AIState::CHASE);
}

void TreeMinion::OnEnemyGetOutRange(BaseUnit* enemy) {
    if (m_state != AIState::CHASE || (target && target != enemy)) return;
    target = myRange->list.empty() ? nullptr : myRange->list.front().Get();
    if (!target) SetAIState(AIState::RALLY);
}

void TreeMinion::Explode() {
    explodeSound.Play();
    Effect& burst = Effect::Show(myExplosion, Position());
    const std::vector<Ref<BaseUnit>> seen = myRange->list;  // blows may change who is there
    TreeGolemTower& mother = *myMother;
    const LearntSkill& skills = mother.mySkills[0];
    mother.TakeBack(*this);
    const auto* seed = skills.Learnt<SeedThrowSkill>();
    if (!seed) return;
    burst.Fill(myRange->Radius());
    const auto level = size_t(skills.level);
    for (BaseUnit* enemy : seen) {
        if (!enemy || enemy->isDead) continue;
        enemy->EventGetAttacked({seed->damage[level], DamageType::PHYSICS, AttackType::DAMAGE_OVER_TIME, &mother});
        Afflict::Slow(*enemy, seed->slowPercent[level], seed->slowDuration[level]);
    }
}
