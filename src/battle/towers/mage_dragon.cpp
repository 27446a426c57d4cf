#include "mage_dragon.h"

#include "base/layer_constants.h"
#include "base/sound/sound_manager.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/dragon_fire.h"
#include "battle/missiles/magic_ball.h"
#include "battle/units/detection_range.h"
#include "battle/units/health_bar_module.h"
#include "mage_skills.h"

REGISTER_COMPONENT(MageDragon)

void MageDragon::OnCreate() {
    BaseUnit::OnCreate();
    m_healthBar = GetNode().GetInChildren<HealthBarModule>();
}

void MageDragon::OnDisable() {
    BaseUnit::OnDisable();
    UpdateManager::Instance().Unregister(*this);
    StopFire();
}

std::string MageDragon::MyName() const { return Ui::Get().texts.Get("tower/dragon_name"); }

// ---- Life cycle

void MageDragon::InitLevel(const SummonDragonSkill& skill, int level) {
    const size_t i = size_t(level);
    maxHealth = skill.health[i];
    minRangedDamage = maxRangedDamage = skill.damage[i];
    maxArmor = skill.armor[i];
    maxResistance = skill.resistance[i];
    maxMoveSpeed = skill.moveSpeed[i];
    maxAttackInterval = skill.attackInterval[i];
    maxAttackRange = myRange->Radius();
    m_fireDamagePerSec = skill.fireDamagePerSec[i];
    m_fireDuration = skill.fireDuration[i];
    m_fireCooldown = skill.fireCooldown[i];
    Init();
    if (m_healthBar) m_healthBar->Hide();
}

void MageDragon::Summon(const SummonDragonSkill& skill, int level, const Vec3& rallyPoint) {
    CancelInvoke();
    InitLevel(skill, level);
    m_rallyPoint = rallyPoint;
    m_isHatching = false;
    m_isSkillReady = isReadyToAttack = m_canRegen = true;
    SetMyState(AI_STATE::EGG);
}

void MageDragon::OnUpgrade(const SummonDragonSkill& skill, int level) {
    constexpr float kHiddenTime = 0.1f;  // makes the dragon's attackers choose a new target
    RemoveAllEffects();
    InitLevel(skill, level);
    if (GetNode().Layer() == LayerConstants::ALLY) HideFor(kHiddenTime);
}

void MageDragon::Rally(const Vec3& rallyPoint) {
    m_rallyPoint = rallyPoint;
    if (m_state != AI_STATE::EGG && m_state != AI_STATE::DIE) SetMyState(AI_STATE::MOVE);
}

void MageDragon::RemoveFromBattle() {
    if (IsActive()) ReturnToPool();
}

void MageDragon::TakeDamage(const Hit& hit) {
    BaseUnit::TakeDamage(hit);
    ShowHealthBar();
    constexpr float kRegenDelay = 2;
    m_canRegen = false;
    Invoke<&MageDragon::AllowRegen>(kRegenDelay);
}

void MageDragon::ShowHealthBar() {
    if (m_healthBar) m_healthBar->SetHp(health, maxHealth);
}

void MageDragon::Regenerate() {
    if (m_canRegen && health < maxHealth) Heal(regenRate);
}

void MageDragon::HandleOnGetKilled(const Hit& hit) {
    constexpr float kDeathTime = 0.6f;
    BaseUnit::HandleOnGetKilled(hit);
    SoundManager::PlaySound(dieSound);
    SetMyState(AI_STATE::DIE);
    Invoke<&MageDragon::ReturnToPool>(kDeathTime);
}

// ---- States

void MageDragon::SetAnimation(const std::string& trigger) {
    if (myAnim) myAnim->SetTrigger(trigger);
}

void MageDragon::SetMyState(AI_STATE state) {
    const AI_STATE oldState = std::exchange(m_state, state);
    if (oldState == AI_STATE::SKILL) StopFire();
    if (state == AI_STATE::IDLE) InvokeRepeating<&MageDragon::Regenerate>(2, 1);
    else CancelInvoke<&MageDragon::Regenerate>();
    const bool isDetecting = state == AI_STATE::IDLE || state == AI_STATE::ATTACK;
    if (myRange) myRange->SetDetecting(isDetecting);
    if (!isDetecting) target = nullptr;
    switch (state) {
        case AI_STATE::EGG:
            SetLayer(LayerConstants::DEFAULT);
            return SetAnimation("preborn");
        case AI_STATE::IDLE:
            if (oldState == AI_STATE::SKILL && myAnim) myAnim->Play("idle");  // cuts off the rest of the skill's clip
            return SetAnimation("idle");
        case AI_STATE::MOVE:
            if (m_rallyPoint.x != Position().x) SetFacingRight(m_rallyPoint.x > Position().x);
            return SetAnimation("move");
        case AI_STATE::SKILL:
            return SetAnimation("cast");
        case AI_STATE::DIE:
            SetLayer(LayerConstants::DEFAULT);
            CancelInvoke();
            return SetAnimation("die");
        case AI_STATE::ATTACK:
            return;
    }
}

void MageDragon::UpdateManually() {
    switch (m_state) {
        case AI_STATE::EGG:
            if (m_isHatching || !FlyToRallyPoint()) return;
            m_isHatching = true;
            return SetAnimation("born");
        case AI_STATE::MOVE:
            if (!IsStunned() && FlyToRallyPoint()) SetMyState(AI_STATE::IDLE);
            return;
        case AI_STATE::IDLE:
            if (myRange->FindFirst()) SetMyState(AI_STATE::ATTACK);
            return;
        case AI_STATE::ATTACK:
            return Fight();
        case AI_STATE::SKILL:
            if (isSilenced) SetMyState(AI_STATE::IDLE);
            return;
        case AI_STATE::DIE:
            return;
    }
}

bool MageDragon::FlyToRallyPoint() {
    const Vec3 offset = m_rallyPoint - Position();
    const float length = Vec2(offset).Length(), step = moveSpeed * World::Get().clock.delta;
    const bool hasArrived = length <= step;
    GetNode().SetPosition(hasArrived ? m_rallyPoint : Position() + offset * (step / length));
    return hasArrived;
}

void MageDragon::PlayHatchSound() { SoundManager::PlaySound(hatchSound); }

// The player may have moved the rally point during the hatching.
void MageDragon::FinishHatching() {
    if (m_state != AI_STATE::EGG) return;
    SetLayer(LayerConstants::ALLY);
    SetMyState(Vec2(m_rallyPoint - Position()).Length() > 0 ? AI_STATE::MOVE : AI_STATE::IDLE);
}

void MageDragon::SetDetectable(bool isSeen) {
    const bool isInBattle = m_state != AI_STATE::EGG && m_state != AI_STATE::DIE;
    SetLayer(isSeen && isInBattle ? LayerConstants::ALLY : LayerConstants::DEFAULT);
}

// ---- Combat

void MageDragon::OnUnitLeftRange(BaseUnit* enemy) {
    if (target == enemy) target = nullptr;
}

void MageDragon::Fight() {
    if (!target || target->isDead) target = myRange->FindFirst();
    if (!target) return SetMyState(AI_STATE::IDLE);
    if (IsStunned() || !canAttack || !isReadyToAttack) return;
    SetFacingRight(target->Position().x > Position().x);
    if (m_isSkillReady && !isSilenced && !target->IsType(UnitType::FLY)) {
        m_fireTarget = target->Position();
        return SetMyState(AI_STATE::SKILL);
    }
    DelayAttack(attackInterval);
    SetAnimation("attack");
}

Vec3 MageDragon::FirePoint() const {
    return Position() + Vec3(IsFacingRight() ? -firePoint.x : firePoint.x, firePoint.y);
}

void MageDragon::Attack() {
    if (!target) return;
    SoundManager::PlaySound(attackSound);
    if (auto* shot = BulletSpawner::GetBullet<MagicBall>(fireBall, FirePoint()))
        shot->Init(minRangedDamage, this, target);
}

void MageDragon::CastSkill() {
    if (m_state != AI_STATE::SKILL) return;
    m_isSkillReady = false;  // not earlier, since a new rally point may cut off the clip
    Invoke<&MageDragon::EndCooldown>(m_fireCooldown);
    SoundManager::PlaySound(breathSound);
    if (auto* stream = BulletSpawner::GetBullet<DragonFire>(fire, FirePoint())) {
        stream->shooter = this;
        stream->Init(m_fireDamagePerSec, FirePoint(), m_fireTarget);
        m_currentFire = stream;
    }
    Invoke<&MageDragon::StopCastSkill>(m_fireDuration);
}

void MageDragon::StopFire() {
    if (DragonFire* stream = m_currentFire) stream->Stop();
    m_currentFire = nullptr;
}

void MageDragon::StopCastSkill() {
    if (m_state == AI_STATE::SKILL) SetMyState(AI_STATE::MOVE);
}
