#include "../law.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/missiles/areas/armor_reduction.h"
#include "battle/statuses/armor_reduce_effect.h"
#include "battle/statuses/death_mark_effect.h"
#include "battle/statuses/frozen_effect.h"
#include "battle/statuses/immortal_effect.h"
#include "battle/statuses/silence_effect.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle/units/base_aura.h"
#include "ids/effect_id.h"
#include "ids/enemy_id.h"

// Status effects end, and leave nothing behind.

static bool Differs(const Stat& stat) { return std::abs(stat - stat.Base()) > 1e-4f; }
// The longest time for which the enemy's own skills may change its stats.
static float RageTime(const BaseEnemy& enemy) {
    float longest = 0;
    for (const BaseEnemySkill* skill : enemy.skills) longest = std::max(longest, skill->data.time);
    return longest;
}

LAW(const BaseUnit& unit, "is stunned without a cause", 0.15f) {
    return unit.IsStunned() != unit.HasEffect<StunEffect>();
}

LAW(const BaseUnit& unit, "is silenced without a cause", 0.15f) {
    return unit.isSilenced != unit.HasEffect<SilenceEffect>();
}

LAW(const MeleeUnit& unit, "looks frozen without a cause", 0.15f) {
    const UnitAnimation* figure = unit.myAnim;
    return figure && !unit.HasEffect<FrozenEffect>() && (figure->speed == 0 || figure->material == Material::FROZEN);
}

// King Dormund teleports for 7.3 s, once without a pause after the last teleport, and may then begin a blow during
// which nothing hurts him for 1.2 s.
LAW(const BaseUnit& unit, "is immortal without a cause", 2 * 7.3f + 1.4f) {
    return unit.isImmortal && !unit.HasEffect<ImmortalEffect>();
}

LAW(const BaseUnit& unit, "keeps an effect without an end", 20) {
    return std::ranges::any_of(unit.myEffects, [](const StatusEffect* effect) {
        const bool lastsUntilDeath = effect->As<DeathMarkEffect>() || effect->As<ArmorReduceEffect>();
        return effect->duration <= 0 && !lastsUntilDeath && !effect->As<AuraEffect>();
    });
}

// Frost and Rory lower the armor of all units in an area, without an effect on each of them.
static bool IsAreaWeakened() {
    std::vector<ArmorReduction*> areas;
    World::Get().Root().GetAll(areas);
    return std::ranges::any_of(areas, [](const ArmorReduction* area) { return area->IsActive(); });
}
LAW(const BaseUnit& unit, "keeps a change of its armor", 0.15f) {
    return unit.myEffects.empty() && (Differs(unit.armor) || Differs(unit.resistance)) && !IsAreaWeakened();
}

LAW(const BaseEnemy& enemy, "keeps a change of its speed", RageTime(enemy) + 1) {
    const bool isFasterForever = enemy.id == EnemyId::HARPY;  // without its stone
    return enemy.myEffects.empty() && Differs(enemy.moveSpeed) && !isFasterForever;
}

LAW(const BaseEnemy& enemy, "keeps a change of its attacks", RageTime(enemy) + 1) {
    return enemy.myEffects.empty() && (Differs(enemy.attackInterval) || Differs(enemy.minDamage) ||
                                       Differs(enemy.maxDamage) || Differs(enemy.maxRangedDamage));
}

LAW(const Soldier& soldier, "keeps a change of its speed", 0.3f) {
    return soldier.myEffects.empty() && Differs(soldier.moveSpeed);
}

LAW(const BaseEnemy& enemy, "keeps a colour", RageTime(enemy) + 1) {
    return enemy.myEffects.empty() && enemy.myAnim->tint != Tint();
}
