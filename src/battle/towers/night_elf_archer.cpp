#include "night_elf_archer.h"

#include "archer_skills.h"
#include "base/random.h"
#include "base_tower.h"
#include "battle/missiles/sleep_arrow.h"
#include "battle/units/detection_range.h"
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
    shot->Init(RollRangedDamage(), flightTime, this, target, Bind<&NightElfArcher::HandleOnSleepArrowLanded>(this));
}

// The sleeper will still be there later, unlike the enemies that walk on. Those who resist sleep walk on, too.
void NightElfArcher::HandleOnSleepArrowLanded(BaseUnit* victim) {
    if (!victim || !victim->IsStunned() || !myTower || myTower->target != victim) return;
    const auto isAwake = [](const BaseUnit* enemy) { return enemy && !enemy->isDead && !enemy->IsStunned(); };
    const auto& enemies = myTower->myRange->units;
    if (const auto next = std::ranges::find_if(enemies, isAwake); next != enemies.end()) myTower->target = *next;
}
