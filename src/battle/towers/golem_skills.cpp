#include "golem_skills.h"

#include "design/table.h"

REGISTER_COMPONENT(GroundSmashSkill)
REGISTER_COMPONENT(SlowPassiveSkill)
REGISTER_COMPONENT(PoisonRockSkill)
REGISTER_COMPONENT(SeedThrowSkill)

void GroundSmashSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    damage[level] = row.Need<float>("damage");
    weakenAmount[level] = row.Need<float>("weaken_percent") / 100;
    weakenTime[level] = row.Need<float>("duration");
}

void SlowPassiveSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    slowTime[level] = row.Need<float>("duration");
    slowAmount[level] = row.Need<float>("slow_percent");
}

void PoisonRockSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    poisonTime[level] = row.Need<float>("duration");
    damage[level] = row.Need<float>("dps");
}

void SeedThrowSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    damage[level] = row.Need<float>("damage");
    radius[level] = row.Need<float>("radius");
    slowPercent[level] = row.Need<float>("slow_percent");
    slowDuration[level] = row.Need<float>("slow_duration");
}
