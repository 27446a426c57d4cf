#include "base_hero_data.h"

#include "design/config_statics.h"
#include "design/goods/rune_item_data.h"
#include "design/skills/i_change_stats.h"
#include "design/skills/i_skill_data.h"
#include "design/table.h"

void BaseHeroData::ParseData(const Row& row) {
    BaseUnitData::ParseData(row);
    row.Read("regent_rate", hpRegen);
    row.Read("exp_up_level", expLevelUp);
    row.Read("time_revive", respawnTime);
    row.Read("time_cooldown_regent_rate", cooldownRegenRate);
    row.Read("detect_range", detectRange);
    row.Read("move_speed_fast", moveSpeedFast);
    row.Read("life_steal", lifeSteal);
    row.Read("sort_index", SortIndex);
    critChance /= 100;
    critDamage /= 100;
}

BaseHeroCacheData BaseHeroData::TableStats() const {
    BaseHeroCacheData stats;
    stats.Health = health;
    stats.Armor = armor;
    stats.Resistance = resistance;
    stats.MoveSpeed = moveSpeed;
    stats.MoveSpeedFast = moveSpeedFast;
    stats.MinDamage = minDamage;
    stats.MaxDamage = maxDamage;
    stats.MinRangedDamage = minRangedDamage;
    stats.MaxRangedDamage = maxRangedDamage;
    stats.AttackSpeed = attackSpeed;
    stats.AttackRange = attackRange;
    stats.CritChance = critChance;
    stats.CritDamage = critDamage;
    stats.RespawnTime = respawnTime;
    stats.HpRegen = hpRegen;
    stats.LifeSteal = lifeSteal;
    stats.ReduceTimeDebuff = reduceTimeDebuff;
    return stats;
}

void BaseHeroData::SetTotalStats() const { Stats(CacheType::Total) = TableStats(); }

BaseHeroCacheData BaseHeroData::CalculateBaseStats(int heroLevel) const {
    BaseHeroCacheData stats = TableStats();
    if (!levelUpData) return stats;
    BaseHeroCacheData gain = levelUpData->TableStats();
    using Numbers = BaseHeroCacheData;
    for (float Numbers::*stat :
         {&Numbers::Health, &Numbers::Armor, &Numbers::Resistance, &Numbers::MoveSpeed, &Numbers::MoveSpeedFast,
          &Numbers::MinDamage, &Numbers::MaxDamage, &Numbers::MinRangedDamage, &Numbers::MaxRangedDamage,
          &Numbers::AttackRange, &Numbers::CritChance, &Numbers::CritDamage, &Numbers::HpRegen, &Numbers::LifeSteal})
        Numbers::Add(stats.*stat, gain.*stat * float(heroLevel));
    for (float Numbers::*time : {&Numbers::AttackSpeed, &Numbers::RespawnTime})
        Numbers::Add(stats.*time, -(gain.*time) * float(heroLevel));
    return stats;
}

BaseHeroCacheData BaseHeroData::CalculateUpgradeStats(int heroLevel, int upgradeLevel) const {
    const UpgradeHeroData& upgrade = UpgradePassiveData();
    BaseHeroCacheData stats;
    stats.Health = upgrade.GetHealthBonus(heroLevel, upgradeLevel);
    stats.Armor = stats.Resistance = upgrade.GetArmorResistanceBonus(heroLevel, upgradeLevel);
    stats.AddDamage(upgrade.GetDamageBonus(heroLevel, upgradeLevel));
    stats.RespawnTime = upgrade.GetTimeReviveBonus(heroLevel, upgradeLevel);
    stats.LifeSteal = upgrade.GetLifeStealBonus(heroLevel, upgradeLevel);
    return stats;
}

BaseHeroCacheData BaseHeroData::CalculateUpgradePurpleStats(int upgradeLevel) const {
    const UpgradeHeroPurpleData& upgrade = *upgradePurpleData;
    BaseHeroCacheData stats;
    stats.MoveSpeed = GetStats(CacheType::Base).MoveSpeed * upgrade.GetIncreaseMoveSpeedPercent(upgradeLevel);
    stats.CritChance = upgrade.GetIncreaseCritRatePercent(upgradeLevel);
    stats.CritDamage = upgrade.GetIncreaseCritDamagePercent(upgradeLevel);
    stats.ReduceTimeDebuff = upgrade.GetDecreaseDebuffTime(upgradeLevel);
    stats.DamageIgnoreArmor = {upgrade.GetIgnoreArmorPercent(upgradeLevel), 100, StatType::ARMOR};
    stats.DamageIgnoreResistance = {upgrade.GetIgnoreResistancePercent(upgradeLevel), 100, StatType::RESISTANCE};
    const float time = upgrade.GetAntiDebuffTime(upgradeLevel);
    stats.BonusReduceTakenDamageWhenRespawn = {upgrade.GetReduceDamageTaken(upgradeLevel), time};
    stats.AntiDebuffWhenRespawn = {100, time};
    return stats;
}

BaseHeroCacheData BaseHeroData::CalculateTotalStats(const HeroSkinData* skin) const {
    BaseHeroCacheData total = GetStats(CacheType::Base);
    if (skin) {
        total.Health += skin->health;
        total.AddDamage(skin->damage);
        total.Armor += skin->armor;
        total.Resistance += skin->magicResistance;
        total.AttackSpeed /= 1 + skin->attackSpeed;
        total.AttackRange *= 1 + skin->range;
        total.CritDamage *= 1 + skin->critDamage;
        total.HpRegen += skin->healthRegen;
        total.MoveSpeed *= 1 + skin->movementSpeed;
        total.MoveSpeedFast *= 1 + skin->movementSpeed;
        BaseHeroCacheData::Add(total.RespawnTime, skin->respawnTime);
        total.CooldownReductionPercent += skin->skillCooldown;
    }
    float faster = 0;
    for (size_t i = size_t(CacheType::Upgrade); i < m_stats.size(); ++i) {
        total.AddStats(m_stats[i], attackRange > 0, moveSpeedFast > 0);
        faster += m_stats[i].AttackSpeed;
    }
    total.AttackSpeed /= 1 + faster;
    if (skin) {
        total.CritChance += skin->critRate;
        total.LifeSteal += skin->lifeSteal;
    }
    total.ClampStatsLimit();
    return total;
}

void BaseHeroData::UpdateCacheData(const HeroProgress& progress) const {
    m_stats = {};
    Stats(CacheType::Base) = CalculateBaseStats(progress.level);
    if (Id != ConfigStatics::HERO_ID_SKIP) {
        Stats(CacheType::Upgrade) = CalculateUpgradeStats(progress.level, progress.upgrade);
        Stats(CacheType::UpgradePurple) = CalculateUpgradePurpleStats(progress.purple);
        Stats(CacheType::Vip).RespawnTime = progress.vipRespawnTime;
        const BaseHeroCacheData& base = GetStats(CacheType::Base);
        for (const HeroRune& rune : progress.runes)
            rune.kind->Equip(base, Stats(CacheType::Rune), rune.star, rune.level);
        for (const auto& kind : progress.runeSets) kind->AddSetBonus(base, Stats(CacheType::RuneSet));
    }
    // A skill may look at what the ones before it have given.
    for (size_t i = 0; i < skills.size(); ++i) {
        const auto skill = skills[i]->Clone();
        const auto* changer = dynamic_cast<const IChangeStats*>(skill.get());
        if (!changer || progress.skills[i] < 1) continue;
        skill->SetLevel(progress.skills[i] - 1);
        Stats(CacheType(size_t(CacheType::Skill) + i)) = changer->Bonus(CalculateTotalStats(progress.skin.get()));
    }
    Stats(CacheType::Total) = CalculateTotalStats(progress.skin.get());
}

std::shared_ptr<ISkillData> BaseHeroData::GetSkillTrial(int index) const {
    if (index < 0 || size_t(index) >= skills.size()) return nullptr;
    auto skill = skills[size_t(index)]->Clone();
    if (auto* changer = dynamic_cast<IChangeStats*>(skill.get()))
        changer->ResetChange(m_stats[size_t(CacheType::Skill) + size_t(index)]);
    return skill;
}

std::shared_ptr<ISkillData> BaseHeroData::GetSkill(int index, float cooldownBonus) const {
    auto skill = GetSkillTrial(index);
    if (skill) skill->ReduceCooldown(GetTotalCooldownReduction() + cooldownBonus);
    return skill;
}
