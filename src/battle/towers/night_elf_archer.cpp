#include "night_elf_archer.h"

#include "archer_skills.h"
#include "base/random_utils.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/sleep_arrow.h"
#include "ids/bullet_id.h"

REGISTER_COMPONENT(NightElfArcher)

std::string NightElfArcher::ChooseShot() {
    const Skills& learnt = SkillOfTower(0);
    const auto* skill = learnt.Learnt<SleepArrowSkill>();
    return skill && skill->sleepChance[learnt.level] > float(RandomUtils::Range(0, 100)) ? "attack_sleep" : "attack";
}

void NightElfArcher::SleepAttack() {
    const Skills& learnt = SkillOfTower(0);
    const auto* skill = learnt.Learnt<SleepArrowSkill>();
    if (!skill || !target) return;
    auto* shot = BulletSpawner::GetBullet<SleepArrow>(BulletId::ARROW_SLEEP, FirePoint());
    if (!shot) return;
    shot->sleepTime = skill->duration[learnt.level];
    shot->Init(std::max(GetRangedDamageRandom(), 0.f), flight, this, target);
}
