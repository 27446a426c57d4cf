#include "battle_news.h"

#include "battle/enemies/base_enemy.h"

void BattleNews::EnemyCame(BaseEnemy* enemy) {
    if (enemy) enemy->hadCallEventDead = false;
    NewEnemySpawned.Raise(enemy);
}

void BattleNews::EnemyKilled(BaseEnemy* enemy, BaseUnit* killer) {
    if (enemy && std::exchange(enemy->hadCallEventDead, true)) return;
    UnitKillAnEnemy.Raise(enemy, killer);
}
