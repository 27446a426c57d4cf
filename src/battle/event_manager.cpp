#include "event_manager.h"

#include "battle/enemies/base_enemy.h"

void EventManager::ResetDelegate() {
    RallyDone.Clear();
    TargetDone.Clear();
    UIStateChanged.Clear();
    NewEnemySpawned.Clear();
    EnemyPassGate.Clear();
    NewTowerBuilt.Clear();
    UpgradeTower.Clear();
    SellTower.Clear();
    UpgradeSkill.Clear();
    FinishLoadHeroData.Clear();
    NewHeroSpawned.Clear();
    KillAnHero.Clear();
    SelectUnit.Clear();
    DeselectUnit.Clear();
    UnitWatched.Clear();
    PlaceWanted.Clear();
    NewWaveStarted.Clear();
}

void EventManager::OnNewEnemySpawned(BaseEnemy* enemy) {
    if (enemy) enemy->HadCallEventDead = false;
    NewEnemySpawned.Raise(enemy);
}

void EventManager::OnUnitKillAnEnemy(BaseEnemy* enemy, BaseUnit* ally) {
    if (enemy && std::exchange(enemy->HadCallEventDead, true)) return;
    UnitKillAnEnemy.Raise(enemy, ally);
}
