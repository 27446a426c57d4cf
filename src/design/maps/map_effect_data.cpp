#include "map_effect_data.h"

#include "design/table.h"

void PoisonAffectStatData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.ReadPercent("reduce_movespeed_percent", ReduceMoveSpeedPercent);
    row.ReadPercent("reduce_attackspeed_percent", ReduceAttackSpeedPercent);
}

void BleedAffectStatData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.ReadPercent("reduce_attack_percent", ReduceAttackPercent);
}

void PinePodData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    row.Read("damage", Damage);
    row.Read("damage_type", damageType);
    row.Read("stun_time", StunTime);
    row.Read("region", Region);
    row.Read("cooldown", Cooldown);
}
