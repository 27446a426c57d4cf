#include "event_manager.h"

void EventManager::ResetDelegate() {
    FinishReadingMapData.Clear();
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
    NewWaveStarted.Clear();
}

void EventManager::OnNewEnemySpawned(BaseEnemy* enemy) { NewEnemySpawned.Raise(enemy); }

void EventManager::OnUnitKillAnEnemy(BaseEnemy* enemy, BaseUnit* ally) { UnitKillAnEnemy.Raise(enemy, ally); }
