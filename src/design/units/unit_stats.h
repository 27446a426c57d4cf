#pragma once

// What every unit fights with. attackSpeed is the time between two attacks; damage falls between min and max.
struct UnitStats {
    float health = 0, moveSpeed = 0, attackSpeed = 0, attackRange = 0, armor = 0, resistance = 0;
    float maxDamage = 0, minDamage = 0, maxRangedDamage = 0, minRangedDamage = 0;
    float critChance = 0, critDamage = 0;  // percents; fractions for heroes
    float hpRegen = 0;
};
