#pragma once
#include "base/types/game_mode.h"
#include "base_enemy_data.h"
#include "design/design_table.h"

// LoadEnemies sets the rows.
namespace Tables {
inline const DesignTable<BaseEnemyData> enemies("EnemyDataLoader/enemy", nullptr);  // by enemy id
inline const DesignTable<BaseEnemyData> hardEnemies("EnemyDataLoader/enemyHard", nullptr);
inline const DesignTable<BaseEnemyData> hellEnemies("EnemyDataLoader/enemyChallenge", nullptr);
inline const DesignTable<BaseEnemyData> cupEnemies("EnemyDataLoader/enemyTournament", nullptr);

inline const DesignTable<BaseEnemyData>& EnemiesOn(DifficultyType difficulty) {
    if (difficulty == DifficultyType::HELL) return hellEnemies;
    return difficulty == DifficultyType::NIGHTMARE ? hardEnemies : enemies;
}
}  // namespace Tables
