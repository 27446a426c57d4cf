#include "hero_stats.h"

#include "stat_limits.h"

void BonusDamageItem::AddStat(const BonusDamageItem& bonus, bool isSelectHighRatio) {
    if (bonus.statType != statType) return;
    percent += bonus.percent;
    ratio = isSelectHighRatio ? std::max(ratio, bonus.ratio) : ratio + bonus.ratio;
}

void BonusAffectItem::AddStat(const BonusAffectItem& bonus, bool isSelectHighPercent, bool isSelectHighTime) {
    percent = isSelectHighPercent ? std::max(percent, bonus.percent) : percent + bonus.percent;
    time = isSelectHighTime ? std::max(time, bonus.time) : time + bonus.time;
}

void HeroStats::AddDamage(float change) {
    for (float* damage : {&minDamage, &maxDamage, &minRangedDamage, &maxRangedDamage}) Add(*damage, change);
}

void HeroStats::AddStats(const HeroStats& other, bool isRangedUnit, bool hasDifferentMoveSpeed) {
    Add(health, other.health);
    Add(armor, other.armor);
    Add(resistance, other.resistance);
    Add(moveSpeed, other.moveSpeed);
    if (hasDifferentMoveSpeed) Add(moveSpeedFast, other.moveSpeedFast);
    Add(minDamage, other.minDamage);
    Add(maxDamage, other.maxDamage);
    if (isRangedUnit) {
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
    reduceTimeDebuff += other.reduceTimeDebuff;
    bonusDamageBaseOnArmor.AddStat(other.bonusDamageBaseOnArmor, true);
    bonusDamageBaseOnResistance.AddStat(other.bonusDamageBaseOnResistance, true);
    damageIgnoreArmor.AddStat(other.damageIgnoreArmor, true);
    damageIgnoreResistance.AddStat(other.damageIgnoreResistance, true);
    bonusReduceTakenDamageWhenRespawn.AddStat(other.bonusReduceTakenDamageWhenRespawn, true, true);
    antiDebuffWhenRespawn.AddStat(other.antiDebuffWhenRespawn, true, true);
}

void HeroStats::ClampStatsLimit() {
    respawnTime = StatLimits::ClampRespawnTime(respawnTime);
    cooldownReductionPercent = StatLimits::ClampSkillCooldownReductionPercent(cooldownReductionPercent);
    attackSpeed = StatLimits::ClampAttackSpeed(attackSpeed);
}
