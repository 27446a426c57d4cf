#include "mage_skills.h"

#include "design/table.h"

REGISTER_COMPONENT(BigFireBallSkill)
REGISTER_COMPONENT(SilentSkill)
REGISTER_COMPONENT(SpaceHoleSkill)
REGISTER_COMPONENT(SummonDragonSkill)

void BigFireBallSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    damageRadius[level] = row.Need<float>("radius");
    initDamage[level] = row.Need<float>("init_damage");
    slowAmount[level] = row.Need<float>("slow_percent");
    burnDamage[level] = row.Need<float>("burn_damage");
    duration[level] = row.Need<float>("duration");
}

void SilentSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    duration[level] = row.Need<float>("duration");
    armorReducedPercent[level] = row.Need<float>("armor_reduced_percent");
    resistanceReducedPercent[level] = row.Need<float>("resist_reduced_percent");
}

void SpaceHoleSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    duration[level] = row.Need<float>("duration");
}

void SummonDragonSkill::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    hp[level] = row.Need<float>("hp");
    damage[level] = row.Need<float>("damage");
    armor[level] = row.Need<float>("armor");
    resistance[level] = row.Need<float>("resist");
    moveSpeed[level] = row.Need<float>("move_speed");
    atkSpeed[level] = row.Need<float>("atk_speed");
    burnDamage[level] = row.Need<float>("skill_dps");
    skillDuration[level] = row.Need<float>("skill_duration");
    skillCooldown[level] = row.Need<float>("skill_cooldown");
}
