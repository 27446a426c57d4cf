#pragma once

// The combat stats of all units. attackSpeed is the time between two attacks. Damage is random between min and max.
struct UnitStats {
    float health = 0, moveSpeed = 0, attackSpeed = 0, attackRange = 0, armor = 0, resistance = 0;
    float maxDamage = 0, minDamage = 0, maxRangedDamage = 0, minRangedDamage = 0;
    float critChance = 0, critDamage = 0;  // percents; fractions for heroes
    float hpRegen = 0;
};
