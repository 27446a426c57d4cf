#pragma once

// One enemy of a wave.
struct EnemySpawnInfo {
    int Wave = 0;
    int no = 0;      // its place in the wave's table
    float time = 0;  // seconds after the one before it at the same gate
    int id = 0;
    int gate = 0;
    float HealthIncrease = 0, DamageIncrease = 0, ArmorIncrease = 0, ResistanceIncrease = 0, MoveSpeedIncrease = 0;
    int Lane = -1;  // other than 0 to 2: by chance
};
