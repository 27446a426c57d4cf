#include "night_elf_archer.h"

#include "archer_skills.h"
#include "base/random.h"
#include "battle/missiles/sleep_arrow.h"
#include "ids/bullet_id.h"

REGISTER_COMPONENT(NightElfArcher)

std::string NightElfArcher::ChooseAttackClip() {
    const UnitSkill& learnt = TowerSkill(0);
    const auto* skill = learnt.FindUnlocked<SleepArrowSkill>();
    return skill && skill->sleepChance[learnt.level] > float(Random::Range(0, 100)) ? "attack_sleep" : "attack";
}

void NightElfArcher::SleepAttack() {
    const UnitSkill& learnt = TowerSkill(0);
    const auto* skill = learnt.FindUnlocked<SleepArrowSkill>();
    if (!skill || !target) return;
    auto* shot = SpawnArrow<SleepArrow>(BulletId::ARROW_SLEEP);
    if (!shot) return;
    shot->sleepTime = skill->duration[learnt.level];
    shot->Init(std::max(RollRangedDamage(), 0.f), flightTime, this, target);
}
