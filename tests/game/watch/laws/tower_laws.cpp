#include "../law.h"
#include "battle/statuses/debuff_immunity.h"
#include "battle/towers/ancient_of_fire_data.h"
#include "battle/towers/ancient_of_fire_golem_tower.h"
#include "battle/towers/ancient_of_fire_skill0.h"
#include "battle/towers/archer.h"
#include "battle/towers/druid_temple.h"
#include "battle/towers/elf_sentinel_tower.h"
#include "battle/towers/fire_master_temple.h"
#include "battle/towers/high_elf_tower.h"
#include "battle/towers/mage_dragon.h"
#include "battle/towers/magnetic_golem_tower.h"
#include "battle/towers/temple_druid.h"
#include "battle/towers/tree_golem_tower.h"

static bool IsFree(const BaseTower& tower) { return tower.IsBuilt() && !tower.IsStunned(); }
// A skill may cut off a shot.
static bool IsCasting(const BaseTower& tower) {
    const auto* mages = tower.As<MageTower>();
    const UnitAnimation* figure = mages ? mages->myMage->myAnim : tower.myAnim;
    return figure && figure->IsTag("skill");
}
static const BaseUnit* LivingTarget(const BaseUnit& unit) {
    return unit.target && !unit.target->isDead ? unit.target.Get() : nullptr;
}
static const BaseUnit* TargetBeyondRange(const BaseUnit& unit) {
    constexpr float kMargin = 0.1f;  // contacts end up to one step of the physics later
    const BaseUnit* enemy = LivingTarget(unit);
    const Collider* body = enemy ? enemy->Get<Collider>() : nullptr;
    const float reach = unit.myRange ? unit.myRange->Radius() + kMargin : 0;
    return body && body->Distance(unit.myRange->Get<Collider>()->Centre()) > reach ? enemy : nullptr;
}
static const BaseUnit* HiddenTarget(const BaseUnit& unit) {
    const BaseUnit* enemy = LivingTarget(unit);
    return enemy && !enemy->IsDetectable() ? enemy : nullptr;
}

constexpr float kReaction = 0.25f;  // two frames: a dead target leaves the range one frame later

// In a crowd, one target after the other may die, or hide in a tunnel.
static bool HasNewTarget(const Observation& now) { return now.sinceNewTarget <= 0; }

LAW(const ShootingTower& tower, "ignores an enemy in range", kReaction) {
    return IsFree(tower) && !LivingTarget(tower) && !HasNewTarget(now) ? now.FindEnemyIn(tower.myRange) : nullptr;
}

// Shots may miss when the enemy is stunned or slowed, when that ends, and when it turns.
LAW(const ShootingTower& tower, "shoots without hitting", 4 * tower.attackInterval + 1) {
    const bool isHitting = std::min(now.sinceHit, now.sinceNewTarget) <= 0.2f;
    const BaseUnit* enemy = LivingTarget(tower);
    return enemy && IsFree(tower) && !IsCasting(tower) && !isHitting && !IsHardToHit(*enemy) ? enemy : nullptr;
}

LAW(const ShootingTower& tower, "shoots beyond its range", kReaction) { return TargetBeyondRange(tower); }

LAW(const ShootingTower& tower, "shoots at an enemy that nobody can see", kReaction) {
    return HasNewTarget(now) ? nullptr : HiddenTarget(tower);
}

LAW(const ElfSentinelTower& tower, "ignores an enemy in range", kReaction) {
    return tower.IsBuilt() && !LivingTarget(tower) && !HasNewTarget(now) ? now.FindEnemyIn(tower.myRange) : nullptr;
}

LAW(const ElfSentinelTower& tower, "shoots beyond its range", kReaction) { return TargetBeyondRange(tower); }

// ---- Skills that the player has bought

static bool CanCast(const BaseTower& tower, size_t skill) {
    return IsFree(tower) && !tower.isSilenced && tower.mySkills[skill].IsUnlocked() && tower.mySkills[skill].isReady;
}

LAW(const HighElfTower& tower, "does not shoot its burst", 0.3f) {
    return CanCast(tower, 1) ? LivingTarget(tower) : nullptr;
}

LAW(const HighElfTower& tower, "wastes its burst", 0.2f) {
    const Archer& archer = *tower.myArchers[size_t(tower.currentArcher)];
    return archer.myAnim->IsTag("skill") && (tower.IsStunned() || !LivingTarget(archer));
}

LAW(const FireMasterTemple& tower, "does not throw its ball of fire", tower.attackInterval + 0.5f) {
    const BaseUnit* enemy = LivingTarget(tower);
    return CanCast(tower, FireMasterTemple::kBigFireBall) && enemy && !enemy->IsType(UnitType::FLY) ? enemy : nullptr;
}

// The mage first ends a throw of the large fireball, and the attack after it.
LAW(const FireMasterTemple& tower, "does not silence a caster", 2 * tower.attackInterval + 1.5f) {
    if (!CanCast(tower, FireMasterTemple::kSilence)) return false;
    for (const BaseUnit* enemy : tower.myRange->units)
        if (enemy && !enemy->isDead && !enemy->isSilenced && enemy->IsType(UnitType::CASTER) &&
            !enemy->Get<DebuffImmunity>())
            return enemy;
    return false;
}

LAW(const MagneticGolemTower& tower, "does not knock on the ground", 2) {
    return CanCast(tower, 1) ? LivingTarget(tower) : nullptr;
}

LAW(const TreeGolemTower& tower, "does not throw a seed", 2.5f) {
    return CanCast(tower, 0) && int(tower.activeMinions.size()) < tower.maxMinions;
}

// A throw is lost if its target vanishes before, and the tower may throw a seed first.
LAW(const TreeGolemTower& tower, "does not throw its poison", 2 * tower.attackInterval + 3) {
    const BaseUnit* enemy = LivingTarget(tower);
    return enemy && CanCast(tower, 1) && !IsHardToHit(*enemy) ? enemy : nullptr;
}

LAW(const AncientOfFireGolemTower& tower, "does not summon a golem", 3.5f) {
    const auto* skill = tower.mySkills[0].FindUnlocked<AncientOfFireSkill0Data>();
    return CanCast(tower, 0) && skill &&
           int(tower.Get<AncientOfFireSkill0>()->activeMinions.size()) <
               skill->maxMinions[size_t(tower.mySkills[0].level)];
}

// Between two attacks, the tower may also summon a golem, and then begins to wait anew.
LAW(const AncientOfFireGolemTower& tower, "does not drop its meteors", 2 * tower.attackInterval + 1) {
    return CanCast(tower, 1) ? LivingTarget(tower) : nullptr;
}

LAW(const DruidTemple& tower, "does not hatch its dragon", 3.5f) {
    const MageDragon* dragon = tower.myMage->As<TempleDruid>()->myDragon;
    return CanCast(tower, TempleDruid::kDragonSkill) && (!dragon || !dragon->IsActive() || dragon->isDead);
}

LAW(const DruidTemple& tower, "has no dragon", tower.mySkills[TempleDruid::kDragonSkill].skill->cooldown[0] + 4) {
    const MageDragon* dragon = tower.myMage->As<TempleDruid>()->myDragon;
    return tower.mySkills[TempleDruid::kDragonSkill].IsUnlocked() && (!dragon || !dragon->IsActive() || dragon->isDead);
}

// ---- Dragons

LAW(const MageDragon& dragon, "ignores an enemy in range", 0.3f) {
    const MageDragon::AI_STATE state = dragon.MyState();
    const bool isFree = state == MageDragon::AI_STATE::IDLE || state == MageDragon::AI_STATE::ATTACK;
    return isFree && !LivingTarget(dragon) && !HasNewTarget(now) ? now.FindEnemyIn(dragon.myRange) : nullptr;
}

LAW(const MageDragon& dragon, "shoots without hitting", dragon.attackInterval + 2) {
    const bool isHitting = std::min(now.sinceHit, now.sinceNewTarget) <= 0.2f;
    const BaseUnit* enemy = LivingTarget(dragon);
    return enemy && !dragon.IsStunned() && !isHitting && !IsHardToHit(*enemy) ? enemy : nullptr;
}

LAW(const MageDragon& dragon, "shoots beyond its range", kReaction) { return TargetBeyondRange(dragon); }

LAW(const MageDragon& dragon, "does not fly to its flag", 0.3f) {
    return dragon.MyState() == MageDragon::AI_STATE::MOVE && !dragon.IsStunned() && now.Speed() < 0.1f;
}

LAW(const MageDragon& dragon, "does not hatch", 1.6f) {
    return dragon.MyState() == MageDragon::AI_STATE::EGG && now.Speed() < 0.1f;
}

LAW(const MageDragon& dragon, "breathes without end", 4.5f) {
    return dragon.MyState() == MageDragon::AI_STATE::SKILL && !dragon.IsStunned();
}
