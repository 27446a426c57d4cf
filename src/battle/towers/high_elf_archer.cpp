#include "high_elf_archer.h"

#include "archer_skills.h"
#include "base/chance.h"
#include "battle/missiles/arrow.h"
#include "ids/bullet_id.h"

REGISTER_COMPONENT(HighElfArcher)

std::string HighElfArcher::ChooseShot() {
    const LearntSkill& learnt = SkillOfTower(0);
    const auto* skill = learnt.Learnt<DamageIgnoreArmor>();
    return skill && skill->chance[learnt.level] > float(Chance::Range(0, 100)) ? "attack_dead" : "attack";
}

void HighElfArcher::DeadAttack() {
    const LearntSkill& learnt = SkillOfTower(0);
    const auto* skill = learnt.Learnt<DamageIgnoreArmor>();
    if (!skill || !target) return;
    // Of little resistance there is little to take: then it is at least an arrow like any other.
    const float damage =
        std::max(skill->resistancePercent[learnt.level] / 100 * target->maxResistance, GetRangedDamageRandom());
    if (auto* shot = Loose<Arrow>(BulletId::ARROW_IGNORE_ARMOR))
        shot->Init(std::max(damage, 0.f), flight, this, target);
}

void HighElfArcher::QuickAttack() {
    const LearntSkill& learnt = SkillOfTower(1);
    const auto* skill = learnt.Learnt<ComboShotSkill>();
    if (!skill || !target) return;
    SetFlip(target->Position().x > Position().x);
    if (auto* shot = Loose<Arrow>(BulletId::ARROW_QUICK))
        shot->Init(std::max(skill->damagePerShot[learnt.level], 0.f), flight, this, target);
}
