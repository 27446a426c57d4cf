#include "base_unit_data.h"

#include "design/table.h"

void BaseUnitData::ParseData(const Row& row) {
    row.Read("id", id);
    row.Read("health", health);
    row.Read("move_speed", moveSpeed);
    row.Read("attack_speed", attackInterval);
    row.Read("armor", armor);
    row.Read("resistance", resistance);
    row.Read("min_damage", minDamage);
    row.Read("max_damage", maxDamage);
    row.Read("min_ranged_damage", minRangedDamage);
    row.Read("max_ranged_damage", maxRangedDamage);
    row.Read("attack_range", attackRange);
    row.Read("crit_chance", critChance);
    row.Read("crit_damage", critDamage);
    row.Read("regen_rate", hpRegen);
    row.Read("damage_type", damageType);
    row.Read("ranged_damage_type", rangedDamageType);
}
