#include "high_elf_archer.h"

#include "archer_skills.h"
#include "base/random.h"
#include "battle/missiles/arrow.h"
#include "ids/bullet_id.h"

REGISTER_COMPONENT(HighElfArcher)

std::string HighElfArcher::ChooseAttackClip() {
    const UnitSkill& unitSkill = TowerSkill(0);
    const auto* skill = unitSkill.FindUnlocked<DamageIgnoreArmor>();
    return skill && Random::Roll(skill->chance[unitSkill.level] / 100) ? "attack_dead" : "attack";
}

void HighElfArcher::ResistanceAttack() {
    const UnitSkill& unitSkill = TowerSkill(0);
    const auto* skill = unitSkill.FindUnlocked<DamageIgnoreArmor>();
    if (!skill || !target) return;
    // At least the damage of a normal arrow, for targets with little resistance.
    const float damage =
        std::max(skill->resistancePercent[unitSkill.level] / 100 * target->maxResistance, RollRangedDamage());
    if (auto* shot = SpawnArrow<Arrow>(BulletId::ARROW_IGNORE_ARMOR)) shot->Init(damage, flightTime, this, target);
}

void HighElfArcher::QuickAttack() {
    const UnitSkill& unitSkill = TowerSkill(1);
    const auto* skill = unitSkill.FindUnlocked<ComboShotSkill>();
    if (!skill || !target) return;
    if (auto* shot = SpawnArrow<Arrow>(BulletId::ARROW_QUICK))
        shot->Init(std::max(skill->damagePerShot[unitSkill.level], 0.f), flightTime, this, target);
}
