#include "map_effect_data.h"

#include "design/table.h"

void PoisonData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.ReadPercent("reduce_movespeed_percent", moveSpeedReduction);
    row.ReadPercent("reduce_attackspeed_percent", attackSpeedReduction);
}

void BleedData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.ReadPercent("reduce_attack_percent", attackReduction);
}

void PinePodData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("damage", damage);
    row.Read("damage_type", damageType);
    row.Read("stun_time", stunTime);
    row.Read("region", radius);
    row.Read("cooldown", cooldown);
}
