#include "../law.h"
#include "battle/battle.h"
#include "battle/map_controller.h"
#include "battle/towers/avenge_skill.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldiers/dragoon_soldier.h"
#include "battle/towers/soldiers/golem_minion.h"
#include "battle/towers/tree_minion.h"

// Moments without any action: a dragoon becomes a soul, or a golem rises and waits for its first order. Until then
// enemies cannot see the golem.
static bool IsRising(const Soldier& soldier) {
    const auto* dragoon = soldier.As<DragoonSoldier>();
    return (dragoon && dragoon->avengeSkill->IsRising()) || (soldier.As<GolemMinion>() && !soldier.IsDetectable());
}
static bool CanStandAt(Vec2 place) { return Battle::Current().map->IsWalkable(place); }
static bool IsInPicture(const BaseUnit& unit) { return Battle::Current().map->IsInPicture(unit.Position()); }
static bool IsWaiting(const Soldier& soldier) {
    return soldier.IsFreeToAttack() && soldier.MyState() == Soldier::AI_STATE::IDLE && !OpponentOf(soldier) &&
           !IsRising(soldier);
}

LAW(const Soldier& soldier, "ignores an enemy in reach", 0.6f) {
    const BaseEnemy* enemy = IsWaiting(soldier) ? now.FindEnemyIn(soldier.myRange) : nullptr;
    // Soldiers stay on the map, and wait for an enemy that has not entered it yet.
    return enemy && IsInPicture(*enemy) ? enemy : nullptr;
}

LAW(const Soldier& soldier, "leaves the picture", 0.3f) { return !IsInPicture(soldier); }

LAW(const RangedSoldier& soldier, "does not shoot at an enemy in range", 0.6f) {
    return IsWaiting(soldier) ? now.FindEnemyIn(soldier.shootingRange) : nullptr;
}

// A helper walks behind a large boss, and then all the way back around it to become its blocker.
LAW(const Soldier& soldier, "does not reach its target", 10) {
    const bool isSlowed = soldier.moveSpeed < soldier.maxMoveSpeed;
    return !soldier.IsStunned() && !isSlowed && !soldier.isInPosition ? soldier.target.Get() : nullptr;
}

// It may use a skill that only heals or protects, and a shot may miss.
LAW(const Soldier& soldier, "fights without hitting", 4 * soldier.attackInterval + 1) {
    const bool isInFight = soldier.IsFreeToAttack() && soldier.isInPosition;
    // Comrades may kill one target after the other while the soldier's arrows fly.
    const bool hasNewTarget = !soldier.target && now.sinceNewTarget <= 0.2f;
    const BaseUnit* enemy = OpponentOf(soldier);
    return enemy && isInFight && !hasNewTarget && now.sinceHit > 0.2f && !IsHardToHit(*enemy) ? enemy : nullptr;
}

// It uses one skill at a time, instead of an attack.
LAW(const Soldier& soldier, "does not use its skill", 3 * soldier.attackInterval + 0.5f) {
    if (!soldier.IsFreeToAttack() || !soldier.isInPosition || soldier.isSilenced || IsRising(soldier)) return false;
    for (int skill = 0; skill < int(soldier.mySkills.size()); ++skill)
        if (soldier.CanPlaySkill(skill)) return OpponentOf(soldier);
    return false;
}

LAW(const Soldier& soldier, "keeps a dead target", 0.2f) {
    const BaseUnit* target = OpponentOf(soldier);
    return target && target->isDead && !IsRising(soldier) && !soldier.IsCasting() ? target : nullptr;
}

LAW(const Soldier& soldier, "does not arrive at its post", 13) {
    return soldier.IsFreeToAttack() && soldier.MyState() == Soldier::AI_STATE::RALLY;
}

LAW(const Soldier& soldier, "rests and detects no enemies", 0.3f) {
    const bool isBlind = soldier.myRange && soldier.myRange->GetNode().Layer() != LayerConstants::ENEMY_ONLY;
    return IsWaiting(soldier) && isBlind;
}

LAW(const Soldier& soldier, "cannot be seen by enemies", 4) { return !soldier.IsDetectable() && soldier.canAttack; }

LAW(const Soldier& soldier, "rests away from its post", 0.3f) {
    return IsWaiting(soldier) && Vec2(soldier.Position() - soldier.soldierRallyModule.post).Length() > 0.05f;
}

LAW(const Soldier& soldier, "rests where it cannot stand", 0.3f) {
    return IsWaiting(soldier) && !CanStandAt(soldier.Position());
}

LAW(const Soldier& soldier, "lets a comrade fight alone", 0.6f) {
    constexpr float kReach = 1.9f;
    if (!IsWaiting(soldier) || !soldier.myBarracks || soldier.As<RangedSoldier>()) return false;
    for (const Soldier* comrade : soldier.myBarracks->troops) {
        const BaseUnit* enemy = comrade->isBlocking && comrade->isInPosition ? comrade->target.Get() : nullptr;
        if (enemy && Vec2(enemy->Position() - soldier.Position()).Length() < kReach) return enemy;
    }
    return false;
}

LAW(const Soldier& soldier, "fights where it cannot stand", 0.5f) {
    // An enemy in a tunnel or gate can be reached only there.
    const BaseUnit* enemy = soldier.isInPosition && !CanStandAt(soldier.Position()) ? OpponentOf(soldier) : nullptr;
    return enemy && enemy->IsDetectable() ? enemy : nullptr;
}

LAW(const Soldier& soldier, "helps a comrade and lets an enemy pass", 0.6f) {
    if (!soldier.IsFreeToAttack() || !soldier.target || soldier.isBlocking || soldier.As<RangedSoldier>()) return false;
    for (BaseUnit* unit : soldier.myRange->units)
        if (unit && !unit->isDead && !unit->target && unit->As<BaseEnemy>()->IsMoving() && IsInPicture(*unit))
            return unit;
    return false;
}

LAW(const Soldier& soldier, "belongs to no troop", 0) {
    return soldier.myBarracks && !std::ranges::count(soldier.myBarracks->troops, &soldier);
}

LAW(const Soldier& soldier, "has the post of a comrade", 0) {
    if (!soldier.myBarracks) return false;
    for (const Soldier* comrade : soldier.myBarracks->troops)
        if (comrade != &soldier && comrade->soldierRallyModule.index == soldier.soldierRallyModule.index)
            return comrade;
    return false;
}

LAW(const Soldier& soldier, "has not learnt what its barracks has bought", 0) {
    if (!soldier.myBarracks) return false;
    const std::vector<UnitSkill>& sold = soldier.myBarracks->mySkills;
    return !std::ranges::all_of(soldier.mySkills, [&](const UnitSkill& learnt) {
        return std::ranges::any_of(
            sold, [&](const UnitSkill& one) { return one.skill == learnt.skill && one.level == learnt.level; });
    });
}

LAW(const BarrackTower& barracks, "has too many soldiers", 0) {
    return int(barracks.troops.size()) > barracks.soldierCount;
}

// ---- The helpers of golem towers

static bool IsWaiting(const TreeMinion& acorn) { return acorn.MyState() == TreeMinion::AI_STATE::IDLE; }

LAW(const TreeMinion& acorn, "ignores an enemy in reach", 0.3f) {
    return IsWaiting(acorn) ? now.FindEnemyIn(acorn.myRange) : nullptr;
}

LAW(const TreeMinion& acorn, "does not reach its target", 4) {
    return acorn.MyState() == TreeMinion::AI_STATE::CHASE ? acorn.target.Get() : nullptr;
}

LAW(const TreeMinion& acorn, "rests where it cannot stand", 0.3f) {
    return IsWaiting(acorn) && !CanStandAt(acorn.Position());
}
