#pragma once

// The bonuses that a wave adds to an enemy's stats, as fractions.
struct EnemyIncrease {
    float health = 0, damage = 0, armor = 0, resistance = 0, moveSpeed = 0;
};

// One enemy of a wave.
struct EnemySpawnInfo {
    int wave = 0;
    int no = 0;      // unused: enemies appear in the order of their rows
    float time = 0;  // seconds after the previous enemy at the same gate
    int id = 0;
    int gate = 0;
    EnemyIncrease increase;
    int lane = -1;  // 0 to 2; other values pick a random lane
};
