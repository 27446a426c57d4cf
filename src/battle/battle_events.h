#pragma once
#include "engine/engine.h"

class BaseEnemy;
class BaseSkill;
class BaseTower;
class BaseUnit;
class Soldier;

// What happens in a battle, for everybody who wants to know. Who listens hears of every battle until he is gone or
// removes himself.
class BattleEvents {
public:
    static inline Event<> StartGame;            // before anything is loaded
    static inline Event<bool> FinishGame;       // victory?
    static inline Event<int, int> CompleteMap;  // id, stars; a trial's victory, too, but none of the cup

    static inline Event<int> NewWaveStarted;                        // from 0
    static inline Event<int> WaveCalled;                            // each wave, called or not: whole seconds left
    static inline Event<BaseEnemy*> NewEnemySpawned, EnemyEscaped;  // each, not only new kinds; the second at the exit
    static inline Event<BaseEnemy*, BaseUnit*> EnemyKilled;         // the killer may be absent; once for each life
    static inline Event<int, Vec2> GoldEarned, GemsEarned;          // how many, and where that is seen

    static inline Event<BaseTower*> TowerObjectCreated;
    static inline Event<BaseTower*> NewTowerBuilt;      // also the next level, once it stands
    static inline Event<BaseTower*> UpgradeTower;       // the tower before its upgrade
    static inline Event<BaseTower*> SellTower;          // while it still stands
    static inline Event<BaseSkill*, int> UpgradeSkill;  // of a tower, with the new level
    static inline Event<Soldier*> SoldierObjectCreated;

    static inline Event<> HeroesLoaded;
    static inline Event<BaseUnit*> NewHeroSpawned, HeroKilled;
    static inline Event<int> HeroSkillCast;  // the hero's id; only for the skill that the player casts
    static inline Event<int, int> UseItem;   // id, quantity

    static inline Event<BaseUnit*> SelectUnit, DeselectUnit;
    static inline Event<> UnitWatched;        // until the next tap
    static inline Event<> PositionRequested;  // the next tap says where: TargetChosen
    static inline Event<const Vec3&, bool> TargetChosen, RallyPointChosen,
        SecondRallyPointChosen;  // a tap that chose a place; may he?
    static inline Event<> UIStateChanged;
};
