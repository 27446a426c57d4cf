#pragma once
#include "base_unit.h"

// Who fights hand to hand: heroes, soldiers and enemies. Who stands against whom goes by three rules.
//
// 1. Whom nobody blocks yet is blocked: it stops where it is and waits. When its blocker has come close, both strike.
// 2. An enemy heeds one blocker, the latest: its `target`. Others may help him. They stand behind it, it does not
//    strike at them, and as soon as nobody blocks it any more the next of them does.
// 3. Each may leave at any time, and nobody waits for him then: the enemy walks on, the fighter goes back to his post.
//    So it is whatever the reason: a death, a stun on the way, an order, a sold tower, a leap out of sight.
class MeleeUnit : public BaseUnit {
public:
    bool isBlocking = false;    // his enemy; he may also only help, or shoot at it
    bool isInPosition = false;  // he stands where he fights

    // ---- Heroes and soldiers
    void Engage(MeleeUnit& enemy);               // blocks it, or helps whoever does
    void Block(MeleeUnit& enemy);                // in any case
    void TakeOverFight(const MeleeUnit& other);  // his part in his fight
    void StartMelee();
    bool IsBlockerNeeded() const;  // he only helps, and nobody blocks it any more
    void LeaveFight();             // whom he blocks walks on; whom he helped against stays with its blocker
    // So far in front of an enemy, on its level; behind it when somebody else holds it. Its front is where it looks,
    // also while it climbs.
    Vec3 PositionBeside(const BaseUnit& enemy, float distance) const;
    MeleeUnit* Opponent() const { return target ? target->As<MeleeUnit>() : nullptr; }

    // ---- Enemies
    void BreakFree();  // sends its blocker away, and walks on

protected:
    bool IsBlockedByOther(const BaseUnit& enemy) const { return enemy.target && enemy.target.Get() != this; }
    virtual void OnBlocked() {}  // it stops
};
