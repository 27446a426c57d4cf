#pragma once
#include "engine/engine.h"

class BaseEnemy;
class BaseSkill;
class BaseTower;
class BaseUnit;
class Soldier;

// The events of a battle. A handler also receives the events of later battles, until it is removed or its object is
// destroyed.
class BattleEvents {
public:
    static inline Event<> StartGame;            // before anything is loaded
    static inline Event<bool> FinishGame;       // true for a victory; one frame after Battle::Decided
    static inline Event<int, int> CompleteMap;  // map id, stars; after a victory, but not in the cup

    static inline Event<int> NewWaveStarted;  // index of the wave, from 0
    static inline Event<int> WaveCalled;      // how many seconds early the player called it, or 0; not for boss waves
    static inline Event<BaseEnemy*> NewEnemySpawned;
    static inline Event<BaseEnemy*> EnemyEscaped;            // the enemy has reached the exit
    static inline Event<BaseEnemy*, BaseUnit*> EnemyKilled;  // the enemy and its killer, which may be null
    static inline Event<int, Vec2> GoldEarned, GemsEarned;   // amount, and the place on the map where it appears

    static inline Event<BaseTower*> TowerObjectCreated;  // a new object, which the pool reuses for later towers
    static inline Event<BaseTower*> NewTowerBuilt;       // also after an upgrade, with the new tower
    static inline Event<BaseTower*> UpgradeTower;        // the tower before its upgrade
    static inline Event<BaseTower*> SellTower;           // before the tower is removed
    static inline Event<BaseSkill*, int> UpgradeSkill;   // a tower's skill and its new level
    static inline Event<Soldier*> SoldierObjectCreated;  // a new object, reused for later soldiers

    static inline Event<> HeroesLoaded;
    static inline Event<BaseUnit*> NewHeroSpawned, HeroKilled;
    static inline Event<int> HeroSkillCast;  // the hero's id; only for the skill that the player casts
    static inline Event<int, int> UseItem;   // id, quantity

    static inline Event<BaseUnit*> SelectUnit, DeselectUnit;
    static inline Event<> UnitInspected;  // after SelectUnit, if the unit takes no orders: the next tap deselects it
    static inline Event<> PositionRequested;  // the next tap on the map chooses a place and raises TargetChosen
    static inline Event<const Vec3&, bool> TargetChosen, RallyPointChosen,
        SecondRallyPointChosen;            // the chosen place, and whether it is allowed
    static inline Event<> UIStateChanged;  // BattleHud::UIState has changed; ends a pending choice of a place
};
