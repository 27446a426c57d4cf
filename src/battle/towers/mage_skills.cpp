#include "mage_skills.h"

#include "design/table.h"

REGISTER_COMPONENT(BigFireBallSkill)
REGISTER_COMPONENT(SilentSkill)
REGISTER_COMPONENT(SpaceHoleSkill)
REGISTER_COMPONENT(SummonDragonSkill)

void BigFireBallSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    radius[level] = row.ReadRequired<float>("radius");
    damage[level] = row.ReadRequired<float>("init_damage");
    slowPercent[level] = row.ReadRequired<float>("slow_percent");
    burnPercent[level] = row.ReadRequired<float>("burn_damage");
    duration[level] = row.ReadRequired<float>("duration");
}

void SilentSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    duration[level] = row.ReadRequired<float>("duration");
    armorReducedPercent[level] = row.ReadRequired<float>("armor_reduced_percent");
    resistanceReducedPercent[level] = row.ReadRequired<float>("resist_reduced_percent");
}

void SpaceHoleSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    duration[level] = row.ReadRequired<float>("duration");
}

void SummonDragonSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    health[level] = row.ReadRequired<float>("hp");
    damage[level] = row.ReadRequired<float>("damage");
    armor[level] = row.ReadRequired<float>("armor");
    resistance[level] = row.ReadRequired<float>("resist");
    moveSpeed[level] = row.ReadRequired<float>("move_speed");
    attackInterval[level] = row.ReadRequired<float>("atk_speed");
    fireDamagePerSec[level] = row.ReadRequired<float>("skill_dps");
    fireDuration[level] = row.ReadRequired<float>("skill_duration");
    fireCooldown[level] = row.ReadRequired<float>("skill_cooldown");
}
