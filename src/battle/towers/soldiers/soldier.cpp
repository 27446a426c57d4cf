#include "soldier.h"

#include "base/layer_constants.h"
#include "base/random.h"
#include "battle/battle.h"
#include "battle/map_controller.h"
#include "battle/towers/barrack_tower.h"
#include "battle/units/detection_range.h"
#include "battle/units/health_bar_module.h"
#include "soldier_spawner.h"

REGISTER_COMPONENT(Soldier)

Soldier::Soldier() = default;
Soldier::Soldier(const Soldier&) = default;
Soldier::~Soldier() = default;

void Soldier::OnCreate() {
    BaseUnit::OnCreate();
    healthBarModule = GetNode().GetInChildren<HealthBarModule>();
}

void Soldier::OnEnable() { UpdateManager::Instance().Register(*this); }

void Soldier::OnDisable() {
    isDead = true;  // missiles and enemies must ignore a pooled soldier
    UpdateManager::Instance().Unregister(*this);
    BaseUnit::OnDisable();
}

void Soldier::Init(BarrackTower* barracks, const Vec3& rallyPoint, int index) {
    BaseUnit::Init();
    target = nullptr;
    for (size_t i = 0; i < mySkills.size(); ++i) {
        mySkills[i].isReady = true;
        UpgradeSkill(int(i), -1);
    }
    myBarracks = barracks;
    isInPosition = isBlocking = false;
    isReadyToAttack = m_canRegen = true;
    if (healthBarModule) healthBarModule->Hide();
    SetLayer(LayerConstants::ALLY);
    soldierRallyModule.index = index;
    m_state = AI_STATE::RALLY;  // a pooled soldier may have died in its last life
    SetNewRallyPoint(rallyPoint);
}

void Soldier::SetNewRallyPoint(const Vec3& point) {
    if (m_state == AI_STATE::DIE) return;
    soldierRallyModule.Rally(point);
    Vec3& post = soldierRallyModule.post;
    // The post must not be in water or on hidden ground.
    if (const MapController* map = Battle::Current().map; map && !map->IsWalkable(post))
        post = GroundPosition(map->NearestWalkable(post, point, Vec2(post - point).Length()));
    CancelCombat();
}

void Soldier::ReplaceSoldier(const Soldier& old) {
    if (old.m_state == AI_STATE::DIE) return;
    GetNode().SetPosition(old.Position());
    if (old.m_state == AI_STATE::RALLY) return SetDirection(old.m_direction);
    if (old.m_state != AI_STATE::ATTACK) return;
    TakeOverFight(old);
    if (target) Approach(*target);
}

void Soldier::OnDeath() {
    SetLayer(LayerConstants::DEFAULT);
    SetDetecting(false);
    SetMyState(AI_STATE::DIE);
    CancelInvoke();
    SetAnimation("die");
    LeaveFight();
    dieSound.Play();
    constexpr float kCorpseTime = 3;
    Invoke<&Soldier::ReturnToPool>(kCorpseTime);
}

// Notify the barracks first, or it would get this same soldier from the pool as the replacement.
void Soldier::ReturnToPool() {
    if (BarrackTower* barracks = myBarracks) barracks->OnSoldierRemoved(this);
    SoldierSpawner::ReturnSoldier(this);
}

std::string Soldier::MyName() const { return myBarracks ? myBarracks->MyName() : myName; }

bool Soldier::IsAtTheDoor() const {
    constexpr float kDoorstep = 1;  // scene units; farther away, soldiers do not cover the barracks
    return myBarracks && m_state == AI_STATE::RALLY && Vec2(Position() - myBarracks->Position()).Length() < kDoorstep;
}

void Soldier::SelectUnit() { IsAtTheDoor() ? myBarracks->SelectUnit() : MeleeUnit::SelectUnit(); }

// ---- State and movement

void Soldier::SetMyState(AI_STATE state) {
    m_state = state;
    if (state != AI_STATE::IDLE) return CancelInvoke<&Soldier::Regenerate>();
    InvokeRepeating<&Soldier::Regenerate>(2, 1);
    Invoke<&Soldier::TurnAround>(float(Random::Range(5, 11)));
}

void Soldier::SetDirection(const Vec3& direction) {
    m_direction = direction;
    SetFacingRight(direction.x > 0);
}

void Soldier::Face(const Vec3& place) {
    const Vec2 offset = place - Position();
    const float length = offset.Length();
    SetDirection(length > 1e-5f ? Vec3(offset * (1 / length)) : Vec3());
}

void Soldier::SetAnimation(const std::string& trigger) {
    if (myAnim) myAnim->SetTrigger(trigger);
}

bool Soldier::HasArrivedAt(const Vec3& place) const {
    const float step = moveSpeed * World::Get().clock.delta;
    return (place - Position()).LengthSquared() < step * step;
}

void Soldier::StepTowards(const Vec3& place) {
    const float step = moveSpeed * World::Get().clock.delta;
    const Vec3 offset = place - Position();
    const float length = offset.Length();
    GetNode().SetPosition(length <= step ? place : Position() + offset * (step / length));
}

void Soldier::SetDetecting(bool isOn) {
    if (myRange) myRange->SetDetecting(isOn);
}

void Soldier::SetDetectable(bool isSeen) { SetLayer(isSeen ? LayerConstants::ALLY : LayerConstants::DEFAULT); }

// ---- Idle and rally states

void Soldier::UpdateManually() {
    if (IsCasting()) return;
    switch (m_state) {
        case AI_STATE::IDLE:
            return ExecuteIdleState();
        case AI_STATE::RALLY:
            return ExecuteRallyState();
        case AI_STATE::ATTACK:
            return ExecuteAttackState();
        case AI_STATE::DIE:
            break;
    }
}

void Soldier::ExecuteRallyState() {
    if (IsStunned()) return;
    const Vec3 post = soldierRallyModule.post;
    if (!HasArrivedAt(post)) return StepTowards(post);
    GetNode().SetPosition(post);
    SetDetecting(true);
    SetAnimation("idle");
    SetMyState(AI_STATE::IDLE);
}

void Soldier::ExecuteIdleState() {
    if (!IsFreeToAttack()) return;
    if (MeleeUnit* enemy = FindEnemyInRange()) DetectNewEnemy(enemy);
    else if (MeleeUnit* opponent = FindComradeOpponent()) DetectNewEnemy(opponent);
}

// The first soldier to detect an enemy stops it at the edge of the range. Comrades cannot detect it from their posts.
MeleeUnit* Soldier::FindComradeOpponent() const {
    constexpr float kHelpDistance = 2;
    if (!myBarracks) return nullptr;
    for (const Soldier* comrade : myBarracks->troops)
        if (comrade && comrade->isBlocking && comrade->isInPosition && comrade->Opponent() &&
            Vec2(comrade->Opponent()->Position() - Position()).Length() < kHelpDistance)
            return comrade->Opponent();
    return nullptr;
}

void Soldier::Regenerate() {
    if (m_canRegen && health < maxHealth) Heal(regenRate);
}

void Soldier::TurnAround() {
    if (m_state != AI_STATE::IDLE) return;
    SetAnimation("turn");
    Invoke<&Soldier::TurnAround>(float(Random::Range(5, 11)));
}
