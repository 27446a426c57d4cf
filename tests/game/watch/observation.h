#pragma once
#include "battle/enemies/base_enemy.h"
#include "battle/units/detection_range.h"

// The unit that this one fights, hand to hand or from afar, or null.
const BaseUnit* OpponentOf(const BaseUnit& unit);

// Where a hero, soldier or dragon goes when there is no enemy; the position of all other units.
Vec2 PostOf(const BaseUnit& unit);

// Bosses cannot fight before they have spoken near their gate.
inline bool IsEntering(const BaseEnemy& enemy) { return enemy.IsType(UnitType::BOSS) && enemy.LaneProgress() <= 0.1f; }

// Whether hits may fail to show: immortal units lose no health, and at the end of its road an enemy may be gone before
// the throw.
inline bool IsHardToHit(const BaseUnit& unit) {
    const auto* enemy = unit.As<BaseEnemy>();
    return unit.isImmortal || (enemy && enemy->LaneProgress() > 0.95f);
}

// What the watcher knows about one unit at one moment, so that a law need not remember anything by itself.
struct Observation {
    Observation(const std::vector<BaseEnemy*>& living, const std::vector<BaseEnemy*>& attacking)
        : enemies(living), attackers(attacking) {}
    const std::vector<BaseEnemy*>& enemies;    // all living ones
    const std::vector<BaseEnemy*>& attackers;  // those that attack again and again, not those that rest from a skill
    float delta = 0;                           // game seconds since the previous look
    float age = 0;                             // seconds since the first look in the unit's present life
    Vec2 step;                                 // movement since the previous look
    float sinceHit = 1e9f;  // seconds since the unit, its crew or its missiles last hurt anyone; the battle: any unit
    float sinceNewTarget = 0;                 // seconds with the present target, or without one
    const BaseEnemy* lastOpponent = nullptr;  // the latest target, if it lives
    int turns = 0;                            // between left and right, in the last three seconds
    bool hasNewPost = false;                  // since the previous look
    bool hasLostSkill = false;                // a skill's clip has ended since the previous look, before its last event

    float Speed() const { return delta > 0 ? step.Length() / delta : 0; }

    // An enemy that the range must have detected by now, or null. It looks at places, not at the range's own list.
    const BaseEnemy* FindEnemyIn(const DetectionRange* range, bool canHitFlyers = true) const {
        constexpr float kMargin = 0.06f;  // contacts begin up to one step of the physics later
        if (!range) return nullptr;
        const Vec2 centre = range->Get<Collider>()->Centre();
        for (const BaseEnemy* enemy : enemies) {
            if ((!range->seesFlyers || !canHitFlyers) && enemy->IsType(UnitType::FLY)) continue;
            if (!enemy->IsDetectable()) continue;  // hidden, for example in a tunnel
            const Collider* body = enemy->Get<Collider>();
            if (body && body->Distance(centre) < range->Radius() - kMargin) return enemy;
        }
        return nullptr;
    }
};
