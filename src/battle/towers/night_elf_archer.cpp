#include "night_elf_archer.h"

#include "archer_skills.h"
#include "base/chance.h"
#include "battle/missiles/sleep_arrow.h"
#include "ids/bullet_id.h"

REGISTER_COMPONENT(NightElfArcher)

std::string NightElfArcher::ChooseShot() {
    const LearntSkill& learnt = SkillOfTower(0);
    const auto* skill = learnt.Learnt<SleepArrowSkill>();
    return skill && skill->sleepChance[learnt.level] > float(Chance::Range(0, 100)) ? "attack_sleep" : "attack";
}

void NightElfArcher::SleepAttack() {
    const LearntSkill& learnt = SkillOfTower(0);
    const auto* skill = learnt.Learnt<SleepArrowSkill>();
    if (!skill || !target) return;
    auto* shot = Loose<SleepArrow>(BulletId::ARROW_SLEEP);
    if (!shot) return;
    shot->sleepTime = skill->duration[learnt.level];
    shot->Init(std::max(GetRangedDamageRandom(), 0.f), flight, this, target);
}
