#include "casting_golem_tower.h"

void CastingGolemTower::Cast(size_t skill) {
    HoldAttack();
    SetAnimation(mySkills[skill].skill->trigger);
    Spend(skill);
}

void CastingGolemTower::Spend(size_t skill) {
    mySkills[skill].isReady = false;
    Start(CoolingDown(skill));
}

Routine CastingGolemTower::CoolingDown(size_t skill) {
    co_await Seconds(mySkills[skill].skill->cooldown[size_t(mySkills[skill].level)]);
    mySkills[skill].isReady = true;
}
