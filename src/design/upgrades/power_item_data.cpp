#include "power_item_data.h"

#include "design/config_statics.h"
#include "design/skills/cobble_skills.h"
#include "design/table.h"
#include "design/units/hero_tables.h"

void PowerItemData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("cooldown", cooldown);
}

void MeteorItemData::ParseData(const Row& row) {
    PowerItemData::ParseData(row);
    row.Read("num_of_meteor", meteorCount);
    row.Read("damage", damage);
    row.Read("area_of_effect", areaOfEffect);
    row.Read("explode_radius", radius);
    row.Read("ignore_resistance", ignoreResistance);
    row.Read("damage_percent_time", burnTime);
    row.ReadPercent("damage_percent", burnDamage);
}

void FrozenItemData::ParseData(const Row& row) {
    PowerItemData::ParseData(row);
    row.Read("duration", freezeTime);
    row.Read("area_of_effect", radius);
    row.Read("reduce_armor", reduceArmor);
    row.Read("reduce_resistance", reduceResistance);
    row.Read("damage_per_sec", damagePerSec);
}

void HealingWardItemData::ParseData(const Row& row) {
    PowerItemData::ParseData(row);
    row.Read("area_of_effect", radius);
    row.Read("duration", duration);
    row.Read("heal_per_sec", healPerSecond);
    row.Read("imortal_time", immortalTime);
}

void CobbleItemData::ParseData(const Row& row) {
    PowerItemData::ParseData(row);
    row.ReadPercent("stun_ratio", stunRatio);
    row.Read("time_stun", stunTime);
    row.Read("reduce_time", reduceCooldown);
    row.ReadPercent("life_steal", lifeSteal);
}

float CobbleItemData::EffectRadius() const {
    const auto hero = Tables::heroes[ConfigStatics::SUMMONED_HERO_ID];
    const auto* blow = hero ? dynamic_cast<const CobbleSkillData0*>(hero->skills.at(0).get()) : nullptr;
    return blow ? blow->radius : 0;
}

void LandMineItemData::ParseData(const Row& row) {
    PowerItemData::ParseData(row);
    row.Read("land_mine_region", radius);
    row.Read("land_mine_range", range);
    row.Read("land_mine_damage", damage);
    row.Read("land_mine_time", stunTime);
    row.Read("land_mine_damage_type", damageType);
    row.ReadPercent("land_mine_bonus_taken_hp", bonusDamageHp);
    row.ReadPercent("land_mine_percent_dead", instantKillFraction);
}
