#include "dragoon_soldier.h"

#include "battle/towers/avenge_skill.h"
#include "battle/towers/crit_skill.h"
#include "ids/bullet_id.h"

REGISTER_COMPONENT(DragoonSoldier)

void DragoonSoldier::OnCreate() {
    RangedSoldier::OnCreate();
    avengeSkill = Get<AvengeSkill>();
    critSkill = Get<CritSkill>();
}

void DragoonSoldier::Init(BarrackTower* barracks, const Vec3& rallyPoint, int index) {
    avengeSkill->Init();
    critSkill->ResetSkill();
    attackAnimationSpeed = 1;
    RangedSoldier::Init(barracks, rallyPoint, index);
    UpdateAttackAnimationSpeed();
}

void DragoonSoldier::UpdateManually() {
    if (!avengeSkill->IsRising()) RangedSoldier::UpdateManually();
}

// Enemies that come or go must not interrupt the clip in which a soul rises.
void DragoonSoldier::SetAnimation(const std::string& trigger) {
    if (!avengeSkill->IsRising()) RangedSoldier::SetAnimation(trigger);
}

void DragoonSoldier::HandleOnTakeDamage(const Hit& hit) {
    if (!avengeSkill->IsSoul()) RangedSoldier::HandleOnTakeDamage(hit);
}

void DragoonSoldier::EscapeDeath() {
    if (!avengeSkill->CanAvenge()) return;
    avengeSkill->PlaySkill();
    critSkill->ResetSkill();
}

void DragoonSoldier::KillSoul() {
    RemoveAllEffects();
    SetImmortal(false);
    ReceiveDamage({kKnockOutDamage, DamageType::KO, AttackType::DAMAGE_OVER_TIME});
}

// ---- Attacks

void DragoonSoldier::SkillAttack() {
    if (critSkill->IsReady()) critSkill->PlaySkill();
}

std::string DragoonSoldier::ChooseAttackClip() const {
    return avengeSkill->IsSoul() ? "attack_soul" : RangedSoldier::ChooseAttackClip();
}

int DragoonSoldier::MissileId() const {
    return avengeSkill->IsSoul() ? BulletId::DRAGOON_SOUL_ARROW_BULLET : RangedSoldier::MissileId();
}

void DragoonSoldier::Attack() {
    RangedSoldier::Attack();
    critSkill->OnAttack();
}

void DragoonSoldier::RangedAttack() {
    RangedSoldier::RangedAttack();
    critSkill->OnAttack();
}

void DragoonSoldier::FirstSoulAttack() {
    SecondSoulAttack();
    critSkill->OnAttack();
}

void DragoonSoldier::SecondSoulAttack() {
    BaseUnit* victim = target;
    if (!victim) return;
    LaunchAttack({RollDamage() / 2, damageType, AttackType::MELEE, this, victim});
    ApplyUpgradeEffects(victim);
    attackSound.Play();
}

void DragoonSoldier::UpdateAttackAnimationSpeed() {
    constexpr float kStrikeTime = 0.5f;  // seconds at normal speed, a little more than until a soul's second hit
    const float interval = attackInterval > 0 ? attackInterval : maxAttackInterval;
    attackAnimationSpeed = interval > 0 ? std::max(kStrikeTime / interval, 1.f) : 1;
    SetAttackAnimationSpeed(attackAnimationSpeed);
}
