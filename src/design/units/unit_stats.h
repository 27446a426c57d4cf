#pragma once

// The combat stats of all units. attackInterval is in seconds. Damage is random between min and max.
struct UnitStats {
    float health = 0, moveSpeed = 0, attackInterval = 0, attackRange = 0, armor = 0, resistance = 0;
    float maxDamage = 0, minDamage = 0, maxRangedDamage = 0, minRangedDamage = 0;
    float critChance = 0, critDamage = 0;  // percents; fractions for heroes
    float hpRegen = 0;
};
