#include "power_up_item_data.h"

#include "design/table.h"

void PowerUpItemData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("cooldown", Cooldown);
}

void MeteorItemData::ParseData(const Row& row) {
    PowerUpItemData::ParseData(row);
    row.Read("num_of_meteor", NumOfMeteor);
    row.Read("damage", Damage);
    row.Read("area_of_effect", AreaOfEffect);
    row.Read("explode_radius", Radius);
    row.Read("ignore_resistance", IgnoreResistance);
    row.Read("damage_percent_time", DamagePercentTime);
    row.ReadPercent("damage_percent", DamagePercent);
}

void FrozenItemData::ParseData(const Row& row) {
    PowerUpItemData::ParseData(row);
    row.Read("duration", SlowTime);
    row.Read("area_of_effect", AreaOfEffect);
    row.Read("reduce_armor", ReduceArmor);
    row.Read("reduce_resistance", ReduceResistance);
    row.Read("damage_per_sec", DamagePerSec);
}

void HealingWardItemData::ParseData(const Row& row) {
    PowerUpItemData::ParseData(row);
    row.Read("area_of_effect", AreaOfEffect);
    row.Read("duration", Duration);
    row.Read("heal_per_sec", HealPerSecond);
    row.Read("imortal_time", ImmortalTime);
}

void CobbleItemData::ParseData(const Row& row) {
    PowerUpItemData::ParseData(row);
    row.ReadPercent("stun_ratio", StunRatio);
    row.Read("time_stun", StunTime);
    row.Read("reduce_time", ReduceCooldown);
    row.ReadPercent("life_steal", LifeSteal);
}

void LandMineItemData::ParseData(const Row& row) {
    PowerUpItemData::ParseData(row);
    row.Read("land_mine_region", Region);
    row.Read("land_mine_range", Range);
    row.Read("land_mine_damage", Damage);
    row.Read("land_mine_time", StunTime);
    row.Read("land_mine_damage_type", DamageType);
    row.ReadPercent("land_mine_bonus_taken_hp", BonusDamageHp);
    row.ReadPercent("land_mine_percent_dead", HPPercentInstantDead);
}
