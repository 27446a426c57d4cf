#include "dragoon_soldier.h"

#include "base/sound/sound_manager.h"
#include "battle/towers/avenge_skill.h"
#include "battle/towers/crit_skill.h"
#include "ids/bullet_id.h"

REGISTER_COMPONENT(DragoonSoldier)

void DragoonSoldier::OnCreate() {
    RangedSoldier::OnCreate();
    skill0 = Get<AvengeSkill>();
    skill1 = Get<CritSkill>();
}

void DragoonSoldier::Init(BarrackTower* barracks, const Vec3& firstPos, int variation) {
    skill0->Init();
    skill1->ResetSkill();
    attackAnimationSpeed = 1;
    RangedSoldier::Init(barracks, firstPos, variation);
    UpdateAttackAnimationSpeed();
}

void DragoonSoldier::UpdateManually() {
    if (!skill0->IsRising()) RangedSoldier::UpdateManually();
}

void DragoonSoldier::HandleOnTakeDamage(const Hit& hit) {
    if (!skill0->IsSoul()) RangedSoldier::HandleOnTakeDamage(hit);
}

void DragoonSoldier::EscapeDeath() {
    if (!skill0->CanAvenge()) return;
    skill0->PlaySkill();
    skill1->ResetSkill();
}

void DragoonSoldier::Death() {
    RemoveAllEffect();
    SetImmortal(false);
    EventTakeDamage({kKnockOut, DamageType::KO, AttackType::DAMAGE_OVER_TIME});
}

// ---- Blows

void DragoonSoldier::SkillAttack() {
    if (skill1->IsReady()) skill1->PlaySkill();
}

std::string DragoonSoldier::ChooseBlow() const {
    return skill0->IsSoul() ? "attack_soul" : RangedSoldier::ChooseBlow();
}

int DragoonSoldier::Missile() const {
    return skill0->IsSoul() ? BulletId::DRAGOON_SOUL_ARROW_BULLET : RangedSoldier::Missile();
}

void DragoonSoldier::Attack() {
    RangedSoldier::Attack();
    skill1->OnAttack();
}

void DragoonSoldier::RangedAttack() {
    RangedSoldier::RangedAttack();
    skill1->OnAttack();
}

void DragoonSoldier::AvengeAttackMelee1() {
    AvengeAttackMelee2();
    skill1->OnAttack();
}

void DragoonSoldier::AvengeAttackMelee2() {
    BaseUnit* victim = target;
    if (!victim) return;
    EventAttack({std::max(GetDamageRandom(), 0.f) / 2, damageType, AttackType::MELEE, this, victim});
    AddUpgrades(victim);
    SoundManager::PlayBarrackCast();
}

void DragoonSoldier::UpdateAttackAnimationSpeed() {
    constexpr float kBlow = 0.4f;  // seconds, until it has landed
    const float interval = attackSpeed > 0 ? attackSpeed : maxAttackSpeed;
    attackAnimationSpeed = interval > 0 ? std::max(kBlow / interval, 1.f) : 1;
    SetAttackAnimationSpeed(attackAnimationSpeed);
}
