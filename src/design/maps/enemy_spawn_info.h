#pragma once

// What a wave adds to an enemy's row, as fractions.
struct EnemyIncrease {
    float health = 0, damage = 0, armor = 0, resistance = 0, moveSpeed = 0;
};

// One enemy of a wave.
struct EnemySpawnInfo {
    int wave = 0;
    int no = 0;      // nobody goes by it: enemies come in the order of their rows
    float time = 0;  // seconds after the one before it at the same gate
    int id = 0;
    int gate = 0;
    EnemyIncrease increase;
    int lane = -1;  // other than 0 to 2: by chance
};
