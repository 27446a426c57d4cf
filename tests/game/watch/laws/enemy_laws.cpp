#include "../law.h"
#include "battle/battle.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/lane_geometry.h"
#include "battle/heroes/base_hero.h"
#include "battle/heroes/percy.h"
#include "battle/map_controller.h"
#include "battle/towers/avenge_skill.h"
#include "battle/towers/soldiers/dragoon_soldier.h"
#include "ids/enemy_id.h"

static bool IsFree(const BaseEnemy& enemy) { return !enemy.IsStunned() && !enemy.IsCasting(); }
// The unit that the enemy shoots at, or null.
static const BaseUnit* ShotAt(const BaseEnemy& enemy) { return enemy.target ? nullptr : OpponentOf(enemy); }
static bool IsInView(const BaseEnemy& enemy) {
    const MapController* map = Battle::Current().map;
    return map && !map->IsHidden(enemy.Position()) && !map->IsInTunnel(enemy.Position());
}

LAW(const BaseEnemy& enemy, "stands without an opponent",
    std::max<float>(enemy.attackInterval, enemy.maxAttackInterval) + 0.8f) {
    const bool hasReason = !enemy.CanBeTargeted() || IsEntering(enemy);  // the throne, or a boss before its speech
    return enemy.aiState == AI_STATE::ATTACK && !OpponentOf(enemy) && IsFree(enemy) && !hasReason;
}

LAW(const BaseEnemy& enemy, "should walk and does not", 2) {
    const bool stands = now.Speed() < std::min(0.01f, 0.5f * enemy.moveSpeed);  // Celandine can slow it by 99 %
    // A frightened enemy waits at the beginning of its road.
    return stands && enemy.aiState == AI_STATE::MOVE && enemy.lane && IsFree(enemy) && !enemy.isFleeing;
}

static const BaseUnit* AwaitedBlocker(const BaseEnemy& enemy) {
    const BaseUnit* blocker = enemy.target;
    return !enemy.canAttack && !enemy.IsStunned() && blocker && !blocker->IsStunned() ? blocker : nullptr;
}
// A blocker comes from up to 5 units away, and may have to walk around the enemy.
static float ApproachSeconds(const BaseEnemy& enemy) {
    const BaseUnit* blocker = enemy.target;
    return blocker ? 1.5f + (5 + enemy.meleeDistance) / blocker->moveSpeed : 0;
}

LAW(const BaseEnemy& enemy, "waits too long for its blocker", ApproachSeconds(enemy)) {
    const bool isNew = now.sinceNewTarget <= 0;  // the one before was stunned or sent away
    return isNew ? nullptr : AwaitedBlocker(enemy);
}

LAW(const BaseEnemy& enemy, "waits for a blocker that does not come", 2.5f) {
    const BaseUnit* blocker = AwaitedBlocker(enemy);
    const auto* hero = blocker ? blocker->As<BaseHero>() : nullptr;
    // By the player's order, before it arrives, or a skill of its own on the way.
    const bool isCasting = hero && (hero->myState == HeroState::SKILL || hero->myAnim->IsTag("skill"));
    return blocker && !blocker->myAnim->IsTag("move") && !isCasting ? blocker : nullptr;
}

LAW(const BaseEnemy& enemy, "waits for a stunned unit that is still on its way", 0.3f) {
    const MeleeUnit* blocker = enemy.target ? enemy.target->As<MeleeUnit>() : nullptr;
    return !enemy.canAttack && blocker && blocker->IsStunned() && !blocker->isInPosition ? blocker : nullptr;
}

LAW(const BaseEnemy& enemy, "is held by a unit that fights another one", 0.6f) {
    const BaseUnit* blocker = enemy.target;
    return blocker && (blocker->isDead || blocker->target != &enemy) ? blocker : nullptr;
}

LAW(const BaseEnemy& enemy, "fights without hitting", 3 * enemy.attackInterval + 2) {
    const BaseUnit* opponent = OpponentOf(enemy);
    if (!opponent || opponent->isDead || opponent->isImmortal) return false;
    if (opponent->myAnim->IsTag("move")) return false;  // missiles can miss it
    const auto* hero = opponent->As<BaseHero>();
    if (hero && !hero->skillModule.isSkillFinished) return false;  // may dodge all hits, and longer while frozen
    if (const auto* percy = opponent->As<Percy>(); percy && percy->damageReduction >= 1) return false;  // in a crowd
    const auto* dragoon = opponent->As<DragoonSoldier>();
    const bool isHarmless = enemy.maxDamage <= 0 || IsEntering(enemy);  // such as a pocket goblin
    if (isHarmless || (dragoon && dragoon->avengeSkill->IsSoul())) return false;
    const bool isInFight = IsFree(enemy) && enemy.canAttack && enemy.aiState == AI_STATE::ATTACK;
    return isInFight && std::min(now.sinceHit, now.sinceNewTarget) > 0.2f ? opponent : nullptr;
}

LAW(const BaseEnemy& enemy, "shoots beyond its range", 0.5f) {
    constexpr float kMargin = 0.7f;  // the random part of the range, and the target's body
    const BaseUnit* target = ShotAt(enemy);
    const bool isFar = target && Vec2(target->Position() - enemy.Position()).Length() > enemy.attackRange + kMargin;
    return isFar ? target : nullptr;
}

LAW(const BaseEnemy& enemy, "shoots at the dead", 0.6f) {
    const BaseUnit* target = ShotAt(enemy);
    return target && target->isDead ? target : nullptr;
}

LAW(const BaseEnemy& enemy, "walks on although it is blocked", 0.5f) {
    return enemy.aiState == AI_STATE::MOVE ? enemy.target.Get() : nullptr;
}

LAW(const BaseEnemy& enemy, "cannot be hit where the player sees it", 2) {
    if (!enemy.lane || enemy.IsCasting() || IsEntering(enemy)) return false;  // bosses also rise for up to 1.8 s
    constexpr float kReturnDistance = 2;  // a gate there catches the enemies that it sends back again and again
    const bool isCaught = enemy.LaneProgress() * enemy.lane->length < kReturnDistance;
    return enemy.aiState != AI_STATE::NONE && IsInView(enemy) && !isCaught && !enemy.IsDetectable();
}

LAW(const BaseEnemy& enemy, "can be hit inside a tunnel", 0.5f) {
    const bool isInside = Battle::Current().map->IsInTunnel(enemy.Position()) && !enemy.IsType(UnitType::FLY);
    return isInside && enemy.lane && enemy.IsDetectable();
}

LAW(const BaseEnemy& enemy, "fights from inside a tunnel, where nobody can hit back", 0.5f) {
    const bool isInside = Battle::Current().map->IsInTunnel(enemy.Position()) && !enemy.IsType(UnitType::FLY);
    return isInside && enemy.aiState == AI_STATE::ATTACK && !enemy.IsStunned();
}

LAW(const BaseEnemy& enemy, "is invisible in the middle of its road", 1.2f) {
    const float progress = enemy.LaneProgress();
    return enemy.myAnim->opacity < 0.5f && IsInView(enemy) && progress > 0.15f && progress < 0.9f;
}

// An enemy flees for 3 s, and again if another boss dies just then. Each time may take three more of the sweeps' long
// frames. A griffin's prey has no lane any more, and nobody ends its flight.
LAW(const BaseEnemy& enemy, "flees without end", 2 * 3.35f) { return enemy.isFleeing && enemy.lane; }

static float LongestRest(const BaseEnemy& enemy) {
    float longest = 2 * enemy.attackInterval;
    for (const BaseEnemySkill* skill : enemy.skills) longest = std::max(longest, skill->rest);
    return longest;
}

LAW(const BaseEnemy& enemy, "does not use its skill", LongestRest(enemy) + 1.5f) {
    if (!IsFree(enemy) || !enemy.canAttack || enemy.isSilenced) return false;
    const bool stops = enemy.stopsToCast && enemy.aiState == AI_STATE::MOVE && enemy.LaneProgress() > 0.1f;
    const bool isHobnail = enemy.id == EnemyId::WARCHIEF_HOBNAIL;  // the question alone would start a cooldown
    return (stops || enemy.aiState == AI_STATE::ATTACK) && !isHobnail && IsInView(enemy) && enemy.FindReadySkill();
}

LAW(const BaseEnemy& enemy, "stops for an enemy that it cannot hit", 1) {
    const BaseUnit* target = ShotAt(enemy);
    return target && !target->IsDetectable() ? target : nullptr;
}

LAW(const BaseEnemy& enemy, "is thrown forward along its road", 0) {
    constexpr float kJump = 1, kMargin = 0.02f;
    const bool canLeap = enemy.IsType(UnitType::BOSS);
    if (!enemy.lane || canLeap || now.step.Length() < kJump) return false;
    const Vec3 before = enemy.Position() - now.step;
    const int point = LaneGeometry::NextPointNear(*enemy.lane, before) - 1;
    return enemy.LaneProgress() > LaneGeometry::Progress(*enemy.lane, point, before) + kMargin;
}

// Those that rise where a unit died first have to walk to the road's next bend.
LAW(const BaseEnemy& enemy, "does not keep to its road", 9) {
    constexpr float kWidth = 0.35f;  // of a lane
    if (!enemy.lane || enemy.aiState != AI_STATE::MOVE || now.Speed() <= 0) return false;
    for (const GateLanes& gate : Battle::Current().map->AllLanes())
        for (const auto& lane : gate.lanes)  // summoned enemies cross the road to their own lane
            for (size_t i = 1; i < lane->points.size(); ++i)
                if (LaneMaker::DistanceToSegment(enemy.Position(), lane->points[i - 1], lane->points[i]) < kWidth)
                    return false;
    return true;
}
