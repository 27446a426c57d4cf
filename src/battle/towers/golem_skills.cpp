#include "golem_skills.h"

#include "design/table.h"

REGISTER_COMPONENT(GroundSmashSkill)
REGISTER_COMPONENT(SlowPassiveSkill)
REGISTER_COMPONENT(PoisonRockSkill)
REGISTER_COMPONENT(SeedThrowSkill)

void GroundSmashSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    damage[level] = row.ReadRequired<float>("damage");
    weakenFraction[level] = row.ReadRequired<float>("weaken_percent") / 100;
    weakenTime[level] = row.ReadRequired<float>("duration");
}

void SlowPassiveSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    slowTime[level] = row.ReadRequired<float>("duration");
    slowPercent[level] = row.ReadRequired<float>("slow_percent");
}

void PoisonRockSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    poisonTime[level] = row.ReadRequired<float>("duration");
    damagePerSec[level] = row.ReadRequired<float>("dps");
}

void SeedThrowSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    damage[level] = row.ReadRequired<float>("damage");
    radius[level] = row.ReadRequired<float>("radius");
    slowPercent[level] = row.ReadRequired<float>("slow_percent");
    slowDuration[level] = row.ReadRequired<float>("slow_duration");
}
