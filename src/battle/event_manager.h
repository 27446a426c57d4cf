#pragma once
#include "engine/engine.h"

class BaseEnemy;
class BaseSkill;
class BaseTower;
class BaseUnit;
namespace Data {
class RuneItem;
}
class Soldier;

// Tells the whole game what happens in a battle. Each event has the operation that raises it. Those of the first group
// lose their listeners when a battle ends; who listens to the others stays, and removes itself.
class EventManager {
public:
    static inline Event<const Vec3&, bool> RallyDone, TargetDone;  // a tap that chose a place; was it allowed?
    static inline Event<> UIStateChanged;
    static inline Event<BaseEnemy*> NewEnemySpawned, EnemyPassGate;
    static inline Event<BaseTower*> NewTowerBuilt;  // also the next level, once it stands
    static inline Event<BaseTower*> UpgradeTower;   // the tower before its upgrade
    static inline Event<BaseTower*> SellTower;
    static inline Event<BaseSkill*, int> UpgradeSkill;  // of a tower, with the new level
    static inline Event<> FinishLoadHeroData;
    static inline Event<BaseUnit*> NewHeroSpawned, KillAnHero, SelectUnit, DeselectUnit;
    static inline Event<> UnitWatched;        // until the next tap
    static inline Event<> PlaceWanted;        // the next tap says where: TargetDone
    static inline Event<int> NewWaveStarted;  // from 0
    static void ResetDelegate();

    static inline Event<const Vec3&, bool> Rally2Done;
    static inline Event<BaseEnemy*, BaseUnit*> UnitKillAnEnemy;  // the killer may be absent; once for each life
    static inline Event<BaseTower*> TowerObjectCreated;
    static inline Event<Soldier*> SoldierObjectCreated;
    static inline Event<int> IsNextWaveCalledEarly;  // whole seconds that were left
    static inline Event<> StartGame;
    static inline Event<bool> FinishGame;       // victory?
    static inline Event<int> HeroSkill;         // the hero's id
    static inline Event<int, int> UseItem;      // id, quantity
    static inline Event<int, int> CompleteMap;  // id, stars

    static void OnRallyDone(const Vec3& position, bool isSuccess) { RallyDone.Raise(position, isSuccess); }
    static void OnTargetDone(const Vec3& position, bool isSuccess) { TargetDone.Raise(position, isSuccess); }
    static void OnUIStateChanged() { UIStateChanged.Raise(); }
    static void OnRally2Done(const Vec3& position, bool isSuccess) { Rally2Done.Raise(position, isSuccess); }
    static void OnNewEnemySpawned(BaseEnemy* enemy);
    static void OnEnemyPassGate(BaseEnemy* enemy) { EnemyPassGate.Raise(enemy); }
    static void OnUnitKillAnEnemy(BaseEnemy* enemy, BaseUnit* ally);
    static void OnTowerObjectCreated(BaseTower* tower) { TowerObjectCreated.Raise(tower); }
    static void OnNewTowerBuilt(BaseTower* tower) { NewTowerBuilt.Raise(tower); }
    static void OnUpgradeTower(BaseTower* tower) { UpgradeTower.Raise(tower); }
    static void OnTowerSold(BaseTower* tower) { SellTower.Raise(tower); }
    static void OnUpgradeSkill(BaseSkill* skill, int level) { UpgradeSkill.Raise(skill, level); }
    static void OnSoldierObjectCreated(Soldier* soldier) { SoldierObjectCreated.Raise(soldier); }
    static void OnFinishLoadHeroData() { FinishLoadHeroData.Raise(); }
    static void OnNewHeroSpawned(BaseUnit* hero) { NewHeroSpawned.Raise(hero); }
    static void OnKillAnHero(BaseUnit* hero) { KillAnHero.Raise(hero); }
    static void OnSelectUnit(BaseUnit* unit) { SelectUnit.Raise(unit); }
    static void OnDeselectUnit(BaseUnit* unit) { DeselectUnit.Raise(unit); }
    static void OnNewWaveStarted(int wave) { NewWaveStarted.Raise(wave); }
    static void OnIsNextWaveCalledEarly(int early) { IsNextWaveCalledEarly.Raise(early); }
    static void OnStartGame() { StartGame.Raise(); }
    static void OnFinishGame(bool isVictory) { FinishGame.Raise(isVictory); }
    static void OnHeroSkill(int id) { HeroSkill.Raise(id); }
    static void OnUseItem(int id, int quantity) { UseItem.Raise(id, quantity); }
    static void OnCompleteMap(int idMap, int star) { CompleteMap.Raise(idMap, star); }
};
