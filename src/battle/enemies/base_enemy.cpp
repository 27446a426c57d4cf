#include "base_enemy.h"

#include "base/layer_constants.h"
#include "base_enemy_skill.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/map_controller.h"
#include "battle/units/health_bar_module.h"
#include "design/units/base_enemy_data.h"
#include "enemy_spawner.h"

REGISTER_COMPONENT(BaseEnemy)

BaseEnemy::BaseEnemy() = default;
BaseEnemy::BaseEnemy(const BaseEnemy&) = default;
BaseEnemy::~BaseEnemy() = default;

void BaseEnemy::OnCreate() {
    BaseUnit::OnCreate();
    std::vector<BaseEnemySkill*> found;
    GetNode().GetAll(found);
    skills.assign(found.begin(), found.end());
    healthBarModule = GetNode().GetInChildren<HealthBarModule>();
    if (!attackSound.sounds.empty()) onAttack.Add<&BaseEnemy::HandleOnAttackSound>(this);
    if (!takeDamageSound.sounds.empty()) onTakeDamage.Add<&BaseEnemy::HandleOnTakeDamageSound>(this);
    if (!dieSound.sounds.empty()) onGetKilled.Add<&BaseEnemy::HandleOnGetKilledSound>(this);
}

void BaseEnemy::OnEnable() {
    BaseUnit::OnEnable();
    UpdateManager::Instance().Register(*this);
}

void BaseEnemy::OnDisable() {
    BaseUnit::OnDisable();
    UpdateManager::Instance().Unregister(*this);
}

// ---- Life cycle

void BaseEnemy::SetData(const BaseUnitData* data) {
    BaseUnit::SetData(data);
    const auto* row = dynamic_cast<const BaseEnemyData*>(data);
    if (!row) return;
    livesLost = row->livesLost;
    goldDrop = row->goldDrop;
    expGain = row->expGain;
    gemDrop = row->gemDrop;
    gemDropChance = row->chanceDropGem;
    SetSkillData(row->GetSkills());
}

void BaseEnemy::SetSkillData(const std::vector<EnemySkillData>& list) {
    for (size_t i = 0; i < skills.size(); ++i)
        if (i < list.size()) skills[i]->SetData(list[i]);
        else if (skills[i]->data.cooldown > 0) skills[i]->SetData(EnemySkillData(skills[i]->data));
        else skills[i]->SetReady(false);
}

void BaseEnemy::Strengthen(const EnemyIncrease& bonus) {
    increase = bonus;
    maxHealth *= 1 + bonus.health;
    for (Stat* damage : DamageStats()) *damage = damage->Base() * (1 + bonus.damage);
    maxArmor *= 1 + bonus.armor;
    maxResistance *= 1 + bonus.resistance;
    maxMoveSpeed *= 1 + bonus.moveSpeed;
}

void BaseEnemy::Init(const LaneRef& startLane) {
    BaseUnit::Init();
    SetMyName(Ui::Get().texts.Get("enemy/enemy_name" + std::to_string(id)));
    isReadyToAttack = true;
    isFleeing = m_isCornered = m_isMovePaused = m_turnsLater = false;
    m_skillTimer = m_standingTime = 0;
    target = nullptr;
    SetDetectable(true);
    ShowHealthBar();
    if (myAnim) myAnim->layer = IsType(UnitType::FLY) ? Layer::AIR : Layer::UNITS;  // AIR is above towers
    lane = startLane;
    currentPoint = 0;
    nextPoint = 1;
    aiState = AI_STATE::MOVE;
    if (startLane) {
        GetNode().SetPosition(startLane->points[0]);
        UpdateOpacity();
        FaceNextPoint();
    }
    spawnSound.Play();
}

void BaseEnemy::PauseMove(float seconds) {
    m_isMovePaused = true;
    QueueLoop("idle");
    Invoke<&BaseEnemy::ResumeMove>(seconds);
}

void BaseEnemy::ResumeMove() {
    m_isMovePaused = false;
    if (IsMoving()) FaceNextPoint();
}

void BaseEnemy::UpdateManually() {
    if (IsStunned() || m_isMovePaused) return;
    if (aiState == AI_STATE::MOVE) {
        if (!lane) return;
        Walk();
        if (!stopsToCast || !IsMoving() || !isReadyToAttack || !TickSkillTimer()) return;
        constexpr float kMinProgress = 0.07f;  // a skill closer to the gate would be out of view
        const MapController* map = Battle::Current().map;
        const bool isInTunnel = map && map->IsInTunnel(Position());  // where nobody can fight back
        if (isInTunnel || !IsDetectable() || myAnim->opacity < 1 || LaneProgress() < kMinProgress || !FindReadySkill())
            return;
        aiState = AI_STATE::ATTACK;
        canAttack = true;
        QueueLoop("idle");  // after the skill it stands until the next attack would be due
    } else if (aiState == AI_STATE::ATTACK && canAttack && isReadyToAttack && !IsCasting()) {
        StartAttack();
    }
}

bool BaseEnemy::TickSkillTimer() {
    m_skillTimer -= World::Get().clock.delta;
    if (m_skillTimer > 0) return false;
    m_skillTimer = 0.1f;
    return true;
}

void BaseEnemy::StartAttack() {
    BaseEnemySkill* skill = isSilenced ? nullptr : FindReadySkill();
    DelayAttack(attackInterval);
    FaceTarget();
    if (skill) skill->PlaySkill();
    else Strike();
}

void BaseEnemy::Strike() {
    if (target) myAnim->SetTrigger("attack");
    else CancelCombat();
}

void BaseEnemy::NotifySpawned() {
    m_isDeathNotified = false;
    BattleEvents::NewEnemySpawned.Raise(this);
}

void BaseEnemy::HandleOnGetKilled(const Hit& hit) {
    BaseUnit::HandleOnGetKilled(hit);
    if (healthBarModule) healthBarModule->Hide();
    aiState = AI_STATE::DIE;
    myAnim->layer = Layer::UNITS;
    myAnim->SetTrigger("die");
    SetDetectable(false);
    if (!std::exchange(m_isDeathNotified, true)) BattleEvents::EnemyKilled.Raise(this, hit.attacker);
    Invoke<&BaseEnemy::ReturnToPool>(corpseTime);
}

void BaseEnemy::OnReachExit() {
    aiState = AI_STATE::NONE;
    isDead = true;
    SetDetectable(false);
    BattleEvents::EnemyEscaped.Raise(this);
    Invoke<&BaseEnemy::ReturnToPool>(0.1f);
}

void BaseEnemy::ReturnToPool() {
    if (EnemySpawner* spawner = EnemySpawner::Instance) spawner->ReturnEnemy(*this);
}

void BaseEnemy::TakeDamage(const Hit& hit) {
    BaseUnit::TakeDamage(hit);
    ShowHealthBar();
}

void BaseEnemy::ShowHealthBar() {
    if (!healthBarModule) return;
    if (IsType(UnitType::BOSS)) healthBarModule->SetBossHp(health, maxHealth);
    else healthBarModule->SetHp(health, maxHealth);
}

void BaseEnemy::SetDetectable(bool isSeen) { SetLayer(isSeen ? LayerConstants::ENEMY : LayerConstants::DEFAULT); }

// ---- Combat

void BaseEnemy::OnBlocked() {
    aiState = AI_STATE::ATTACK;
    QueueLoop("idle");
}

void BaseEnemy::CancelCombat() {
    target = nullptr;
    canAttack = true;  // Block had cleared it until the blocker would arrive
    if (isDead) return;
    aiState = AI_STATE::MOVE;
    FaceNextPoint();
}

void BaseEnemy::Stun(float time) {
    BaseUnit::Stun(time);
    if (!isDead) myAnim->Play("idle");  // even in the middle of an attack
}

void BaseEnemy::RemoveStun() {
    BaseUnit::RemoveStun();
    if (!isDead && !m_isMovePaused && IsMoving()) FaceNextPoint();
}

// ---- For skills

BaseEnemySkill* BaseEnemy::FindReadySkill() const {
    for (BaseEnemySkill* skill : skills)
        if (!skill->isPassive && skill->CanPlay()) return skill;
    return nullptr;
}

BaseEnemySkill* BaseEnemy::FindSkill(int index) const {
    return index >= 0 && index < int(skills.size()) ? skills[size_t(index)].Get() : nullptr;
}

void BaseEnemy::QueueLoop(const std::string& loop) {
    if (!myAnim->IsTag("channel")) myAnim->QueueLoop(loop);
}

void BaseEnemy::EndChannel(const std::string& lastClip) {
    if (!myAnim->IsTag("channel")) return;
    if (!lastClip.empty()) myAnim->Play(lastClip);
    myAnim->QueueLoop(IsMoving() ? "move" : "idle");
}

Vec3 BaseEnemy::FigurePoint(Vec2 offset) const {
    return Position() + Vec3(IsFacingRight() ? -offset.x : offset.x, offset.y);
}

static std::vector<BaseUnit*> LivingUnitsInCircle(const Vec3& centre, float radius, int layer) {
    std::vector<BaseUnit*> units;
    for (const Collider* collider :
         World::Get().physics.CollidersInCircle(centre, radius, Physics::DetectedLayers(layer)))
        if (auto* unit = collider->Get<BaseUnit>(); unit && !unit->isDead) units.push_back(unit);
    return units;
}

std::vector<BaseUnit*> BaseEnemy::OpponentsWithin(const Vec3& centre, float radius) {
    return LivingUnitsInCircle(centre, radius, LayerConstants::ALLY_ONLY);
}

std::vector<BaseUnit*> BaseEnemy::AlliesWithin(float radius) const {
    return LivingUnitsInCircle(Position(), radius, LayerConstants::ENEMY_ONLY);
}

std::vector<BaseUnit*> BaseEnemy::AlliesByHealth(float radius) const {
    std::vector<BaseUnit*> allies = AlliesWithin(radius);
    std::ranges::stable_sort(
        allies, {}, [this](const BaseUnit* unit) { return unit == this ? -1 : unit->health / unit->maxHealth; });
    return allies;
}
