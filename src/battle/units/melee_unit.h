#pragma once
#include "base_unit.h"

// Base class of units that fight in melee: heroes, soldiers and enemies. Three rules decide who fights whom.
//
// 1. The first unit that engages an enemy blocks it: the enemy stops and waits. Once the blocker has arrived, both
//    attack.
// 2. An enemy fights only its latest blocker, its `target`. Other units may help: they stand behind the enemy, which
//    does not attack them. When the enemy has no blocker any more, the next helper blocks it.
// 3. When one side leaves, the other does not wait: the enemy walks on, the hero or soldier returns to the rally point.
//    It does not matter why: a unit may die, be stunned on its way, follow an order or lose its tower.
class MeleeUnit : public BaseUnit {
public:
    bool isBlocking = false;    // blocks `target`; false for units that help or shoot
    bool isInPosition = false;  // has arrived beside the enemy

    // ---- Heroes and soldiers
    // They follow no enemy beyond this distance: a spell may have sent it back to its gate.
    static constexpr float kPursuitRadius = 5;  // scene units
    bool IsNear(const BaseUnit& enemy) const { return Vec2(enemy.Position() - Position()).Length() < kPursuitRadius; }
    void Engage(MeleeUnit& enemy);               // blocks the enemy, or helps its blocker
    void Block(MeleeUnit& enemy);                // even if another unit blocks the enemy
    void TakeOverFight(const MeleeUnit& other);  // takes the other unit's part in its fight
    void StartMelee();                           // on arrival beside the enemy; both may attack now
    bool IsBlockerNeeded() const;                // this unit only helps, and the enemy has no blocker any more
    void LeaveFight();                           // a blocked enemy walks on, unless another unit blocks it
    // Returns a place about this far from the enemy: usually in front, or behind if another unit blocks the enemy.
    Vec3 PositionBeside(const BaseUnit& enemy, float distance) const;
    MeleeUnit* Opponent() const { return target ? target->As<MeleeUnit>() : nullptr; }

    // ---- Enemies
    void BreakFree();       // makes the blocker leave, and walks on
    void ReleaseBlocker();  // the blocker only helps the next unit that engages this enemy

protected:
    bool IsBlockedByOther(const BaseUnit& enemy) const { return enemy.target && enemy.target.Get() != this; }
    virtual void OnBlocked() {}  // stops the enemy
};
