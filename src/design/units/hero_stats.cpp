#include "hero_stats.h"

#include "stat_limits.h"

void BonusDamage::Add(const BonusDamage& bonus) {
    fraction += bonus.fraction;
    chance = std::max(chance, bonus.chance);
}

void HeroStats::AddDamage(float change) {
    for (float* damage : {&minDamage, &maxDamage, &minRangedDamage, &maxRangedDamage}) Add(*damage, change);
}

void HeroStats::AddStats(const HeroStats& other, bool hasRangedAttack, bool canRun) {
    Add(health, other.health);
    Add(armor, other.armor);
    Add(resistance, other.resistance);
    Add(moveSpeed, other.moveSpeed);
    if (canRun) Add(fastMoveSpeed, other.fastMoveSpeed);
    Add(minDamage, other.minDamage);
    Add(maxDamage, other.maxDamage);
    if (hasRangedAttack) {
        Add(minRangedDamage, other.minRangedDamage);
        Add(maxRangedDamage, other.maxRangedDamage);
        Add(attackRange, other.attackRange);
    }
    Add(critChance, other.critChance);
    Add(critDamage, other.critDamage);
    Add(respawnTime, -other.respawnTime);
    Add(hpRegen, other.hpRegen);
    Add(lifeSteal, other.lifeSteal);
    Add(cooldownReduction, other.cooldownReduction);
    debuffTimeReduction += other.debuffTimeReduction;
    bonusDamageFromArmor.Add(other.bonusDamageFromArmor);
    bonusDamageFromResistance.Add(other.bonusDamageFromResistance);
    ignoredArmor += other.ignoredArmor;
    ignoredResistance += other.ignoredResistance;
    reviveDamageReduction = std::max(reviveDamageReduction, other.reviveDamageReduction);
    reviveProtectionTime = std::max(reviveProtectionTime, other.reviveProtectionTime);
}

void HeroStats::ClampToLimits() {
    respawnTime = StatLimits::ClampRespawnTime(respawnTime);
    cooldownReduction = StatLimits::ClampCooldownReduction(cooldownReduction);
    attackInterval = StatLimits::ClampAttackInterval(attackInterval);
}
