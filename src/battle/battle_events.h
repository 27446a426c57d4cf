#pragma once
#include "engine/engine.h"

class BaseEnemy;
class BaseSkill;
class BaseTower;
class BaseUnit;
class Soldier;

// The events of all battles. Handlers stay for later battles, until they are removed or their object is destroyed.
class BattleEvents {
public:
    static inline Event<> StartGame;            // before anything is loaded
    static inline Event<bool> FinishGame;       // true for a victory
    static inline Event<int, int> CompleteMap;  // map id, stars; raised for every victory except in the cup

    static inline Event<int> NewWaveStarted;  // index of the wave, from 0
    static inline Event<int> WaveCalled;      // for every wave: how many seconds early the player called it, or 0
    static inline Event<BaseEnemy*> NewEnemySpawned;
    static inline Event<BaseEnemy*> EnemyEscaped;            // the enemy has reached the exit
    static inline Event<BaseEnemy*, BaseUnit*> EnemyKilled;  // the enemy and its killer, which may be null
    static inline Event<int, Vec2> GoldEarned, GemsEarned;   // amount, and the place on the map where it appears

    static inline Event<BaseTower*> TowerObjectCreated;
    static inline Event<BaseTower*> NewTowerBuilt;      // also after an upgrade, with the new tower
    static inline Event<BaseTower*> UpgradeTower;       // the tower before its upgrade
    static inline Event<BaseTower*> SellTower;          // before the tower is removed
    static inline Event<BaseSkill*, int> UpgradeSkill;  // a tower's skill and its new level
    static inline Event<Soldier*> SoldierObjectCreated;

    static inline Event<> HeroesLoaded;
    static inline Event<BaseUnit*> NewHeroSpawned, HeroKilled;
    static inline Event<int> HeroSkillCast;  // the hero's id; only for the skill that the player casts
    static inline Event<int, int> UseItem;   // id, quantity

    static inline Event<BaseUnit*> SelectUnit, DeselectUnit;
    static inline Event<> UnitInspected;      // the selected unit awaits no order: the next tap deselects it
    static inline Event<> PositionRequested;  // the next tap chooses a place and raises TargetChosen
    static inline Event<const Vec3&, bool> TargetChosen, RallyPointChosen,
        SecondRallyPointChosen;  // the chosen place, and whether it is allowed
    static inline Event<> UIStateChanged;
};
