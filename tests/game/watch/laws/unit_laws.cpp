#include "../law.h"
#include "battle/heroes/base_hero.h"
#include "battle/towers/avenge_skill.h"
#include "battle/towers/soldiers/dragoon_soldier.h"

// Rules for units of all kinds.

static bool IsWalkingClip(const UnitAnimation& figure) {
    const std::string& clip = figure.CurrentClip();
    const auto has = [&](const char* word) { return clip.find(word) != std::string::npos; };
    const bool isFlyingEgg = clip == "preborn";
    return figure.IsTag("move") || has("move") || has("fly") || has("run") || has("skill") || isFlyingEgg;
}

LAW(const BaseUnit& unit, "slides without walking", 0.45f) {
    constexpr float kJump = 0.5f;  // a longer step is a leap or a teleport
    const bool isMoving = now.Speed() > 0.3f && now.step.Length() < kJump;
    const bool isSeen = unit.myAnim && unit.myAnim->IsEnabled();  // not replaced by a cursed skeleton
    return isSeen && isMoving && !unit.IsStunned() && !IsWalkingClip(*unit.myAnim);
}

LAW(const BaseUnit& unit, "walks on the spot", 0.6f) {
    const auto* enemy = unit.As<BaseEnemy>();
    if (enemy && !enemy->lane) return false;                      // placed by a test, with nowhere to go
    if (enemy && enemy->aiState == AI_STATE::NONE) return false;  // King Dormund waits at his gate, outside the picture
    // A frightened harpy may throw its stone while it waits at the beginning of its road.
    if (enemy && enemy->isFleeing && enemy->IsType(UnitType::FLY)) return false;
    const auto* melee = unit.As<MeleeUnit>();
    if (melee && melee->moveSpeed < 0.05f * melee->maxMoveSpeed) return false;  // slowed almost to a stop
    // not replaced by a cursed skeleton, nor in the middle of a teleport
    const bool isSeen = unit.myAnim && unit.myAnim->IsEnabled() && unit.myAnim->opacity > 0;
    const bool isTeleporting = isSeen && (unit.myAnim->IsPlaying("vanish") || unit.myAnim->IsPlaying("appear"));
    return isSeen && !isTeleporting && now.Speed() < 0.01f && !unit.IsStunned() && unit.myAnim->IsTag("move");
}

// An enemy walks on whenever Sable hides, up to once a second, and then turns back to her.
LAW(const BaseUnit& unit, "turns to and fro", 0) { return now.turns >= 7; }

// Only death, from which a dragoon rises at once, a stun, a curse, being sent back to the gate, or an order to a hero
// may end it.
LAW(const MeleeUnit& unit, "loses a skill that has begun", 0) {
    const auto* hero = unit.As<BaseHero>();
    const bool hasStoppedAiming = hero && hero->myAnim->IsPlaying("skill0_end");  // Ottoline; perhaps at once
    const bool isOrdered = hero && (!hero->canAttack || hero->myState == HeroState::SKILL || hasStoppedAiming);
    const auto* dragoon = unit.As<DragoonSoldier>();
    const bool isRising = dragoon && dragoon->avengeSkill->IsRising();
    return now.hasLostSkill && !unit.IsStunned() && !now.hasNewPost && !isOrdered && !isRising;
}

// Mother Gloam may begin her storm as soon as she has rested from her meteors.
LAW(const MeleeUnit& unit, "does not get ready for its next attack", 2 * unit.attackInterval + 6) {
    const auto* enemy = unit.As<BaseEnemy>();
    const bool isTeleporting = enemy && enemy->isImmortal;  // King Dormund, perhaps twice in a row
    const bool mayAttack = !unit.IsStunned() && !(enemy && IsEntering(*enemy)) && !isTeleporting;
    return !unit.isReadyToAttack && mayAttack && !OpponentOf(unit) && unit.attackInterval > 0;
}

LAW(const MeleeUnit& unit, "fights hand to hand from too far away", 1) {
    const BaseUnit* target = unit.isInPosition && !unit.IsStunned() ? unit.target.Get() : nullptr;
    const auto* hero = unit.As<BaseHero>();
    if (!target || (hero && hero->isShooting)) return false;
    const float reach = 1.7f * (unit.meleeDistance + target->meleeDistance) + 0.2f;
    return Vec2(target->Position() - unit.Position()).Length() > reach ? target : nullptr;
}

// Some skills adapt the speed to other stats once a second.
LAW(const MeleeUnit& unit, "is slow without a cause", 2.2f) {
    if (unit.moveSpeed <= 0) return false;  // held in place by a test
    constexpr float kRounding = 1.01f;
    const bool isSlow =
        unit.moveSpeed * kRounding < unit.maxMoveSpeed || unit.attackInterval > unit.maxAttackInterval * kRounding;
    return isSlow && unit.myEffects.empty();
}
