/*
 * Fills a hero skin from one table row, ids and flat stats through ReadGiven and rates through
 * ReadPercent.
 */
#include "hero_skin_data.h"

#include "table.h"

void HeroSkinData::ParseData(const Row& row) {
    row.ReadGiven("id", id);
    row.ReadGiven("hero_id", heroId);
    row.ReadGiven("skin_id", skinId);
    row.ReadGiven("health", health);
    row.ReadGiven("damage", damage);
    row.ReadGiven("armor", armor);
    row.ReadGiven("magic_resistance", magicResistance);
    row.ReadGiven("health_regen", healthRegen);
    row.ReadPercent("attack_speed", attackSpeed);
    row.ReadPercent("range", range);
    row.ReadPercent("crit_rate", critRate);
    row.ReadPercent("crit_damage", critDamage);
    row.ReadPercent("life_steal", lifeSteal);
    row.ReadPercent("movement_speed", movementSpeed);
    row.ReadPercent("respawn_time", respawnTime);
    // Stored with the opposite sign: a value read as 0.2 is kept as -0.2, so the flip has to
    // follow the read.
    respawnTime = -respawnTime;
    row.ReadPercent("skill_cooldown", skillCooldown);
}
