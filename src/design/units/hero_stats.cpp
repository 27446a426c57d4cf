#include "hero_stats.h"

#include "stat_limits.h"

void BonusDamageItem::AddStat(const BonusDamageItem& bonus, bool isSelectHighRatio) {
    if (bonus.StatType != StatType) return;
    Percent += bonus.Percent;
    Ratio = isSelectHighRatio ? std::max(Ratio, bonus.Ratio) : Ratio + bonus.Ratio;
}

void BonusAffectItem::AddStat(const BonusAffectItem& bonus, bool isSelectHighPercent, bool isSelectHighTime) {
    Percent = isSelectHighPercent ? std::max(Percent, bonus.Percent) : Percent + bonus.Percent;
    Time = isSelectHighTime ? std::max(Time, bonus.Time) : Time + bonus.Time;
}

void BaseHeroCacheData::AddDamage(float change) {
    for (float* damage : {&MinDamage, &MaxDamage, &MinRangedDamage, &MaxRangedDamage}) Add(*damage, change);
}

void BaseHeroCacheData::Compose(const BaseHeroCacheData& other) {
    using Stats = BaseHeroCacheData;
    for (float Stats::*stat :
         {&Stats::Health, &Stats::Armor, &Stats::Resistance, &Stats::MoveSpeed, &Stats::MoveSpeedFast,
          &Stats::MinDamage, &Stats::MaxDamage, &Stats::MinRangedDamage, &Stats::MaxRangedDamage, &Stats::AttackSpeed,
          &Stats::AttackRange, &Stats::CritChance, &Stats::CritDamage, &Stats::HpRegen, &Stats::RespawnTime,
          &Stats::LifeSteal, &Stats::CooldownReductionPercent})
        Add(this->*stat, other.*stat);
    BonusDamageBaseOnArmor.AddStat(other.BonusDamageBaseOnArmor, true);
    BonusDamageBaseOnResistance.AddStat(other.BonusDamageBaseOnResistance, true);
}

void BaseHeroCacheData::AddStats(const BaseHeroCacheData& other, bool isRangedUnit, bool hasDifferentMoveSpeed) {
    Add(Health, other.Health);
    Add(Armor, other.Armor);
    Add(Resistance, other.Resistance);
    Add(MoveSpeed, other.MoveSpeed);
    if (hasDifferentMoveSpeed) Add(MoveSpeedFast, other.MoveSpeedFast);
    Add(MinDamage, other.MinDamage);
    Add(MaxDamage, other.MaxDamage);
    if (isRangedUnit) {
        Add(MinRangedDamage, other.MinRangedDamage);
        Add(MaxRangedDamage, other.MaxRangedDamage);
        Add(AttackRange, other.AttackRange);
    }
    Add(CritChance, other.CritChance);
    Add(CritDamage, other.CritDamage);
    Add(RespawnTime, -other.RespawnTime);
    Add(HpRegen, other.HpRegen);
    Add(LifeSteal, other.LifeSteal);
    Add(CooldownReductionPercent, other.CooldownReductionPercent);
    ReduceTimeDebuff += other.ReduceTimeDebuff;
    BonusDamageBaseOnArmor.AddStat(other.BonusDamageBaseOnArmor, true);
    BonusDamageBaseOnResistance.AddStat(other.BonusDamageBaseOnResistance, true);
    DamageIgnoreArmor.AddStat(other.DamageIgnoreArmor, true);
    DamageIgnoreResistance.AddStat(other.DamageIgnoreResistance, true);
    BonusReduceTakenDamageWhenRespawn.AddStat(other.BonusReduceTakenDamageWhenRespawn, true, true);
    AntiDebuffWhenRespawn.AddStat(other.AntiDebuffWhenRespawn, true, true);
}

void BaseHeroCacheData::ClampStatsLimit() {
    RespawnTime = StatLimits::ClampRespawnTime(RespawnTime);
    CooldownReductionPercent = StatLimits::ClampSkillCooldownReductionPercent(CooldownReductionPercent);
    AttackSpeed = StatLimits::ClampAttackSpeed(AttackSpeed);
}
