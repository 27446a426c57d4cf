/*
 * Fills the power items from their table rows and works out the reach of the one item that takes
 * it from a hero's skill. Each concrete ParseData first calls the PowerUpItemData version, which
 * in turn calls BaseItemData, so the shared columns and the cooldown are loaded along with the
 * item's own. Columns read with ReadPercent end up as fractions, the others are taken as they
 * stand.
 */
#include "power_up_item_data.h"

#include "design/skills/cobble_skills.h"
#include "design/table.h"
#include "design/units/hero_tables.h"

void PowerUpItemData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("cooldown", cooldown);
}

void MeteorItemData::ParseData(const Row& row) {
    PowerUpItemData::ParseData(row);
    row.Read("num_of_meteor", numOfMeteor);
    row.Read("damage", damage);
    row.Read("area_of_effect", areaOfEffect);
    row.Read("explode_radius", radius);
    row.Read("ignore_resistance", ignoreResistance);
    row.Read("damage_percent_time", damagePercentTime);
    row.ReadPercent("damage_percent", damagePercent);
}

void FrozenItemData::ParseData(const Row& row) {
    PowerUpItemData::ParseData(row);
    row.Read("duration", freezeTime);
    row.Read("area_of_effect", areaOfEffect);
    row.Read("reduce_armor", reduceArmor);
    row.Read("reduce_resistance", reduceResistance);
    row.Read("damage_per_sec", damagePerSec);
}

void HealingWardItemData::ParseData(const Row& row) {
    PowerUpItemData::ParseData(row);
    row.Read("area_of_effect", areaOfEffect);
    row.Read("duration", duration);
    row.Read("heal_per_sec", healPerSecond);
    row.Read("imortal_time", immortalTime);
}

// The health, armor, resistance, damage and attack speed bonuses have no column here; they start
// at 0 and grow through CobbleUpgradeData.
void CobbleItemData::ParseData(const Row& row) {
    PowerUpItemData::ParseData(row);
    row.ReadPercent("stun_ratio", stunRatio);
    row.Read("time_stun", stunTime);
    row.Read("reduce_time", reduceCooldown);
    row.ReadPercent("life_steal", lifeSteal);
}

// The item has no radius of its own, so the reach is the region of the first skill of the hero it
// calls. It needs the hero table to be loaded.
float CobbleItemData::Reach() const {
    const auto hero = Tables::heroes[HeroId];
    // Gives null both when the hero is not found and when its first skill is of another class; the
    // reach is then 0. The hero must have at least one skill for at(0).
    const auto* blow = hero ? dynamic_cast<const CobbleSkillData0*>(hero->skills.at(0).get()) : nullptr;
    return blow ? blow->region : 0;
}

void LandMineItemData::ParseData(const Row& row) {
    PowerUpItemData::ParseData(row);
    row.Read("land_mine_region", region);
    row.Read("land_mine_range", range);
    row.Read("land_mine_damage", damage);
    row.Read("land_mine_time", stunTime);
    row.Read("land_mine_damage_type", damageType);
    row.ReadPercent("land_mine_bonus_taken_hp", bonusDamageHp);
    row.ReadPercent("land_mine_percent_dead", hpPercentInstantDead);
}
