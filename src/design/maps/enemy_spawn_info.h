#pragma once

// One enemy of a wave.
struct EnemySpawnInfo {
    int wave = 0;
    int no = 0;      // nobody goes by it: enemies come in the order of their rows
    float time = 0;  // seconds after the one before it at the same gate
    int id = 0;
    int gate = 0;
    float healthIncrease = 0, damageIncrease = 0, armorIncrease = 0, resistanceIncrease = 0, moveSpeedIncrease = 0;
    int lane = -1;  // other than 0 to 2: by chance
};
