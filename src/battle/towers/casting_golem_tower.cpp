#include "casting_golem_tower.h"

void CastingGolemTower::Cast(size_t skill) {
    DelayAttack();
    SetAnimation(mySkills[skill].skill->castClip);
    StartCooldown(skill);
}

void CastingGolemTower::StartCooldown(size_t skill) {
    mySkills[skill].isReady = false;
    Start(CoolingDown(skill));
}

Routine CastingGolemTower::CoolingDown(size_t skill) {
    co_await Seconds(mySkills[skill].skill->cooldown[size_t(mySkills[skill].level)]);
    mySkills[skill].isReady = true;
}
