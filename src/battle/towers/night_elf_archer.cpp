#include "night_elf_archer.h"

#include "archer_skills.h"
#include "base/random.h"
#include "battle/missiles/sleep_arrow.h"
#include "ids/bullet_id.h"

REGISTER_COMPONENT(NightElfArcher)

std::string NightElfArcher::ChooseAttackClip() {
    const UnitSkill& unitSkill = TowerSkill(0);
    const auto* skill = unitSkill.FindUnlocked<SleepArrowSkill>();
    return skill && Random::Roll(skill->sleepChance[unitSkill.level] / 100) ? "attack_sleep" : "attack";
}

void NightElfArcher::SleepAttack() {
    const UnitSkill& unitSkill = TowerSkill(0);
    const auto* skill = unitSkill.FindUnlocked<SleepArrowSkill>();
    if (!skill || !target) return;
    auto* shot = SpawnArrow<SleepArrow>(BulletId::ARROW_SLEEP);
    if (!shot) return;
    shot->sleepTime = skill->duration[unitSkill.level];
    shot->Init(std::max(RollRangedDamage(), 0.f), flightTime, this, target);
}
