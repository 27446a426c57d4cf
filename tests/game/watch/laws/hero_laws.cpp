#include "../law.h"
#include "battle/bosses/cursed_skeleton.h"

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

LAW(const BaseHero& hero, "ignores an enemy in reach", 0.6f) {
    const BaseEnemy* enemy = IsWaiting(hero) ? now.FindEnemyIn(hero.myRange, false) : nullptr;
    // Heroes stay on the map, and cannot reach an enemy that has not entered it yet.
    return enemy && !hero.movementModule->IsOutside(enemy->Position()) ? enemy : nullptr;
}

LAW(const BaseHero& hero, "does not shoot at an enemy in range", 0.8f) {
    const DetectionRange* range = hero.shootingRange;
    return IsWaiting(hero) && range && range->IsActive() ? now.FindEnemyIn(range) : nullptr;
}

LAW(const BaseHero& hero, "has a target and does not go to it", 2) {
    return IsFree(hero) && !hero.isInPosition && hero.myState != HeroState::MOVE ? hero.target.Get() : nullptr;
}

LAW(const BaseHero& hero, "does not reach its target", 5) {
    return IsFree(hero) && !hero.isInPosition ? hero.target.Get() : nullptr;
}

LAW(const BaseHero& hero, "fights without hitting", 3 * hero.attackInterval + 3) {
    return IsFree(hero) && hero.isInPosition && now.sinceHit > 0.2f ? hero.target.Get() : nullptr;
}

LAW(const BaseHero& hero, "keeps a dead target", 1) {
    return IsFree(hero) && hero.target && hero.target->isDead ? hero.target.Get() : nullptr;
}

LAW(const BaseHero& hero, "does not finish a skill", 8) { return IsCasting(hero); }

LAW(const BaseHero& hero, "rests away from its rally point", 6) {
    return IsWaiting(hero) && Vec2(hero.Position() - hero.movementModule->rallyPoint).Length() > 0.35f;
}

LAW(const BaseHero& hero, "does not carry out an order", 3) {
    const bool hasOrder = hero.movementModule->hasPendingMove || hero.skillModule.hasPendingSkill;
    return hasOrder && IsResting(hero) && !hero.IsStunned() && !hero.isSilenced;
}

LAW(const BaseHero& hero, "rests and detects no enemies", 3) {
    const bool isBlind = hero.myRange && hero.myRange->GetNode().Layer() != LayerConstants::ENEMY_ONLY;
    return IsWaiting(hero) && (isBlind || !hero.canAttack);
}

LAW(const BaseHero& hero, "may not fight, without a cause", 3) {
    const bool isCursed = hero.As<CursedSkeleton>() || !hero.movementModule->allowsMoves;
    return !hero.canFight && hero.myState == HeroState::RALLY && !isCursed;
}

LAW(const BaseHero& hero, "cannot be seen by enemies", 8) {
    return hero.GetNode().Layer() != LayerConstants::ALLY && hero.movementModule->allowsMoves;
}
