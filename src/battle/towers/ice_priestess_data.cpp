#include "ice_priestess_data.h"

#include "design/table.h"
#include "ui/texts.h"

REGISTER_COMPONENT(IcePriestessSkill0Data)
REGISTER_COMPONENT(IcePriestessSkill1Data)

SkillUnlockDetailsData IcePriestessSkill0Data::GetUnlockDetails() const {
    return {BaseSkill::FormatLevels(attackSpeedIncrease, true), BaseSkill::FormatLevels(healthRegen, false),
            BaseSkill::FormatLevels(armorReduction, false),     BaseSkill::FormatLevels(slowFraction, true),
            BaseSkill::FormatLevels(slowTime, false),           Texts::FormatNumber(kPulseInterval)};
}

void IcePriestessSkill0Data::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    slowTime[level] = row.ReadRequired<float>("slow_time");
    attackSpeedIncrease[level] = row.ReadRequired<float>("increase_attack_speed_percent") / 100;
    healthRegen[level] = row.ReadRequired<float>("health_regen");
    armorReduction[level] = row.ReadRequired<float>("decrease_armor");
    slowFraction[level] = row.ReadRequired<float>("slow_percent") / 100;
}

SkillUnlockDetailsData IcePriestessSkill1Data::GetUnlockDetails() const {
    return {BaseSkill::FormatLevels(explosionDamage, false), BaseSkill::FormatLevels(freezeTime, false)};
}

void IcePriestessSkill1Data::ReadLevel(const Row& row, int level) {
    BaseSkill::ReadLevel(row, level);
    chargePerEnemy[level] = row.ReadRequired<float>("point_increment");
    explosionDamage[level] = row.ReadRequired<float>("explosion_damage");
    freezeTime[level] = row.ReadRequired<float>("freeze_time");
    damageType[level] = row.ReadRequired<DamageType>("damage_type");
}
