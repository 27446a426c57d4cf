#include "../law.h"
#include "battle/battle.h"
#include "battle/bosses/cursed_skeleton.h"
#include "battle/heroes/flying_movement_module.h"
#include "battle/heroes/sable.h"
#include "battle/map_controller.h"
#include "design/skills/sable_skills.h"

// Ottoline channels as long as the player aims.
static bool IsChannelling(const BaseHero& hero) { return hero.myAnim->CurrentClip() == "channel"; }
static bool IsCasting(const BaseHero& hero) {
    return hero.myState == HeroState::SKILL || !hero.skillModule.isSkillFinished || hero.myAnim->IsTag("skill");
}
// Neither stunned nor busy with a skill or an order of the player.
static bool IsFree(const BaseHero& hero) {
    const BaseHeroMovementModule& movement = *hero.movementModule;
    return !hero.IsStunned() && hero.canFight && !IsCasting(hero) && !hero.skillModule.hasPendingSkill &&
           !movement.hasPendingMove && movement.allowsMoves;
}
static bool IsResting(const BaseHero& hero) {
    return hero.myState == HeroState::IDLE || hero.myState == HeroState::RALLY;
}
static bool IsWaiting(const BaseHero& hero) { return IsFree(hero) && !hero.target && IsResting(hero); }

static float ShadowSeconds(const Sable& sable) {
    const auto* skill = dynamic_cast<const SableSkillData0*>(sable.skillModule.PlayerSkill()->skillData.get());
    return skill ? skill->shadowTime : 0;
}
static bool IsIdle(const BaseHero& hero) { return IsWaiting(hero) && hero.myAnim->IsTag("idle"); }

// Heroes stay on the map, and cannot reach an enemy that has not entered it yet.
static const BaseEnemy* FindMeleeTarget(const BaseHero& hero, const Observation& now) {
    const BaseEnemy* enemy = now.FindEnemyIn(hero.myRange, false);
    return enemy && !hero.movementModule->IsOutside(enemy->Position()) ? enemy : nullptr;
}
static const BaseEnemy* FindRangedTarget(const BaseHero& hero, const Observation& now) {
    const DetectionRange* range = hero.shootingRange;
    return range && range->IsActive() ? now.FindEnemyIn(range) : nullptr;
}

LAW(const BaseHero& hero, "ignores an enemy in reach", 0.35f) {
    return IsIdle(hero) ? FindMeleeTarget(hero, now) : nullptr;
}

LAW(const BaseHero& hero, "does not shoot at an enemy in range", 0.35f) {
    return IsIdle(hero) ? FindRangedTarget(hero, now) : nullptr;
}

// Attacks last up to a second, and the targets of three in a row may vanish just after the hero has begun.
LAW(const BaseHero& hero, "lets enemies wait, for the end of an attack or a walk", 3.3f) {
    constexpr float kRiseTime = 1;  // after a revival
    if (!IsWaiting(hero) || now.age < kRiseTime) return false;
    const BaseEnemy* enemy = FindMeleeTarget(hero, now);
    return enemy ? enemy : FindRangedTarget(hero, now);
}

LAW(const BaseHero& hero, "breaks off its attack for an enemy that it cannot reach", 0.35f) {
    const bool isStillSwinging = IsWaiting(hero) && hero.myAnim->CurrentClip().starts_with("attack");
    const bool isInRange = hero.shootingRange && hero.shootingRange->Contains(now.lastOpponent);
    const bool isMisled = now.FindEnemyIn(hero.myRange, false) && !FindMeleeTarget(hero, now);
    return isStillSwinging && isInRange && isMisled ? now.lastOpponent : nullptr;
}

LAW(const BaseHero& hero, "rests while an enemy shoots at it", 3.2f) {
    if (!IsWaiting(hero) || hero.myState != HeroState::RALLY) return false;
    for (const BaseEnemy* enemy : now.attackers) {
        const bool isInReach = !enemy->IsType(UnitType::FLY) && !hero.movementModule->IsOutside(enemy->Position());
        const bool isShooting = OpponentOf(*enemy) == &hero && !enemy->IsCasting() && !enemy->IsStunned();
        if (isInReach && isShooting && enemy->CanBeTargeted()) return enemy;
    }
    return false;
}

// Garrick may become a wolf, rise and howl without a pause.
LAW(const BaseHero& hero, "does no harm to an enemy in reach, whatever the cause", hero.attackInterval + 4) {
    if (hero.As<CursedSkeleton>() || IsChannelling(hero) || !hero.movementModule->allowsMoves) return false;
    return !hero.IsStunned() && !hero.movementModule->isMoving && now.sinceHit > 0.2f ? FindMeleeTarget(hero, now)
                                                                                      : nullptr;
}

LAW(const BaseHero& hero, "has a target and does not go to it", 0.5f) {
    const bool isOnWay = hero.movementModule->isMoving || hero.myState == HeroState::MOVE;  // or teleports
    return IsFree(hero) && !hero.isInPosition && !isOnWay ? hero.target.Get() : nullptr;
}

// Across its range and behind the enemy. If the first blocker leaves then, back to the enemy's front.
static float LongestApproach(const BaseHero& hero) {
    const float distance = hero.meleeDistance + (hero.target ? hero.target->meleeDistance : 0);
    return (4.5f + 2 * distance) / hero.moveSpeed;
}
LAW(const BaseHero& hero, "does not reach its target", 1 + LongestApproach(hero)) {
    const bool isSameTarget = now.sinceNewTarget > 0;  // otherwise the way begins anew
    return IsFree(hero) && !hero.isInPosition && isSameTarget ? hero.target.Get() : nullptr;
}

// An order may interrupt one attack, and two of Isolde's blades in a row may miss a fast enemy that crosses their way.
LAW(const BaseHero& hero, "fights without hitting", 2 * hero.attackInterval + 1.5f) {
    const bool isSameTarget = now.sinceNewTarget > 0;  // others may kill one after the other before the arrow comes
    const bool canHurt = hero.target && !hero.target->isImmortal;
    return IsFree(hero) && hero.isInPosition && isSameTarget && canHurt && now.sinceHit > 0.2f ? hero.target.Get()
                                                                                               : nullptr;
}

LAW(const BaseHero& hero, "keeps a dead target", 0.3f) {
    return IsFree(hero) && hero.target && hero.target->isDead ? hero.target.Get() : nullptr;
}

LAW(const BaseHero& hero, "does not finish a skill", 8) {
    const bool isClipStopped = !hero.movementModule->allowsMoves || hero.IsStunned();  // by a curse or frost
    const bool isHitting = now.sinceHit <= 0.2f;  // Tavish may throw one spear after the other
    return IsCasting(hero) && !IsChannelling(hero) && !isClipStopped && !isHitting;
}

// A magic hole may swallow one enemy after the other, just when each has come into the hero's reach.
static bool IsEnemyHiddenNear(const BaseHero& hero, const Observation& now) {
    return std::ranges::any_of(now.enemies, [&](const BaseEnemy* enemy) {
        return !enemy->IsDetectable() && Vec2(enemy->Position() - hero.Position()).Length() < 1.5f;
    });
}
// It also ends its attacks before it returns.
LAW(const BaseHero& hero, "rests away from its rally point", 3.3f) {
    const bool isAway = Vec2(hero.Position() - hero.movementModule->rallyPoint).Length() > 0.35f;
    return isAway && IsWaiting(hero) && !IsEnemyHiddenNear(hero, now);
}

// It returns to the road after a second. An enemy that passes may begin that second anew.
LAW(const BaseHero& hero, "rests where it cannot stand", 2.5f) {
    const MapController& map = *Battle::Current().map;
    const bool isAtRallyPoint = !hero.movementModule->ShouldReturnToRallyPoint();
    return IsWaiting(hero) && !map.IsWalkable(isAtRallyPoint ? hero.movementModule->rallyPoint : hero.Position());
}

LAW(const BaseHero& hero, "is summoned to a place where it cannot stand", 0) {
    const bool isNew = now.age < 0.15f && !hero.IsRealHero() && !hero.As<CursedSkeleton>();
    return isNew && !Battle::Current().map->IsWalkable(hero.movementModule->rallyPoint);  // where it has appeared
}

LAW(const BaseHero& hero, "is outside the map", 0.2f) {
    const BaseHeroMovementModule& movement = *hero.movementModule;
    constexpr float kMargin = 0.1f;
    return std::abs(hero.Position().x) > movement.limitX + kMargin ||
           std::abs(hero.Position().y) > movement.limitY + kMargin;
}

LAW(const BaseHero& hero, "does not carry out an order", 0.5f) {
    const bool hasOrder = hero.movementModule->hasPendingMove || hero.skillModule.hasPendingSkill;
    const bool isAble = !hero.IsStunned() && !hero.isSilenced && hero.movementModule->allowsMoves;
    return hasOrder && isAble && IsResting(hero);
}

LAW(const BaseHero& hero, "rests and detects no enemies", 0.5f) {
    const bool isBlind = hero.myRange && hero.myRange->GetNode().Layer() != LayerConstants::ENEMY_ONLY;
    return IsWaiting(hero) && (isBlind || !hero.canAttack);
}

LAW(const BaseHero& hero, "may not fight, without a cause", 0.5f) {
    const bool isCursed = hero.As<CursedSkeleton>() || !hero.movementModule->allowsMoves;
    return !hero.canFight && !isCursed && hero.myState == HeroState::RALLY;
}

LAW(const BaseHero& hero, "cannot be seen by enemies", 1.5f) {
    const bool isHidden = !hero.IsDetectable();
    return isHidden && !IsCasting(hero) && hero.movementModule->allowsMoves;  // Sable hides during a skill
}

LAW(const BaseHero& hero, "has more health than it can have", 0.2f) { return hero.health > hero.maxHealth * 1.001f; }

LAW(const Sable& sable, "remains a shadow", ShadowSeconds(sable) + 0.3f) { return sable.IsShadow(); }

LAW(const BaseHero& hero, "cannot be seen by the player", 0.5f) {
    const bool isShown = hero.myAnim->IsEnabled() && hero.myAnim->opacity > 0.5f && hero.healthBar->IsActive();
    // Curses, webs and throws hide their victims.
    return !isShown && !IsCasting(hero) && !hero.IsStunned() && hero.movementModule->allowsMoves;
}

LAW(const BaseHero& hero, "walks through water", 1) {  // it may have to leave it after a fight
    const auto* movement = hero.movementModule->As<FlyingMovementModule>();
    const bool isFlying = movement && (movement->alwaysFlies || movement->IsFlying());
    const bool isSoldier = !hero.movementModule->allowsMoves;  // in truth, below the skeleton of a curse
    const bool isWalking = hero.myState == HeroState::MOVE && !hero.target && !isFlying && !isSoldier;
    return isWalking && !Battle::Current().map->IsLand(hero.Position());
}
