#include "hero_stats.h"

#include "stat_limits.h"

void BonusDamageItem::AddStat(const BonusDamageItem& bonus, bool keepsHigherRatio) {
    if (bonus.statType != statType) return;
    percent += bonus.percent;
    ratio = keepsHigherRatio ? std::max(ratio, bonus.ratio) : ratio + bonus.ratio;
}

void ReviveProtection::AddStat(const ReviveProtection& bonus, bool keepsHigherPercent, bool keepsLongerTime) {
    percent = keepsHigherPercent ? std::max(percent, bonus.percent) : percent + bonus.percent;
    time = keepsLongerTime ? std::max(time, bonus.time) : time + bonus.time;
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
    Add(cooldownReductionPercent, other.cooldownReductionPercent);
    debuffTimeReduction += other.debuffTimeReduction;
    bonusDamageFromArmor.AddStat(other.bonusDamageFromArmor, true);
    bonusDamageFromResistance.AddStat(other.bonusDamageFromResistance, true);
    ignoredArmor.AddStat(other.ignoredArmor, true);
    ignoredResistance.AddStat(other.ignoredResistance, true);
    respawnDamageReduction.AddStat(other.respawnDamageReduction, true, true);
    respawnDebuffImmunity.AddStat(other.respawnDebuffImmunity, true, true);
}

void HeroStats::ClampToLimits() {
    respawnTime = StatLimits::ClampRespawnTime(respawnTime);
    cooldownReductionPercent = StatLimits::ClampSkillCooldownReductionPercent(cooldownReductionPercent);
    attackSpeed = StatLimits::ClampAttackInterval(attackSpeed);
}
