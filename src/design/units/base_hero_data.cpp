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
    row.Read("sort_index", sortIndex);
    critChance /= 100;
    critDamage /= 100;
}

BaseHeroCacheData BaseHeroData::TableStats() const {
    BaseHeroCacheData stats;
    stats.health = health;
    stats.armor = armor;
    stats.resistance = resistance;
    stats.moveSpeed = moveSpeed;
    stats.moveSpeedFast = moveSpeedFast;
    stats.minDamage = minDamage;
    stats.maxDamage = maxDamage;
    stats.minRangedDamage = minRangedDamage;
    stats.maxRangedDamage = maxRangedDamage;
    stats.attackSpeed = attackSpeed;
    stats.attackRange = attackRange;
    stats.critChance = critChance;
    stats.critDamage = critDamage;
    stats.respawnTime = respawnTime;
    stats.hpRegen = hpRegen;
    stats.lifeSteal = lifeSteal;
    stats.reduceTimeDebuff = reduceTimeDebuff;
    return stats;
}

void BaseHeroData::SetTotalStats() const { Stats(CacheType::Total) = TableStats(); }

BaseHeroCacheData BaseHeroData::CalculateBaseStats(int heroLevel) const {
    BaseHeroCacheData stats = TableStats();
    if (!levelUpData) return stats;
    BaseHeroCacheData gain = levelUpData->TableStats();
    using Numbers = BaseHeroCacheData;
    for (float Numbers::*stat :
         {&Numbers::health, &Numbers::armor, &Numbers::resistance, &Numbers::moveSpeed, &Numbers::moveSpeedFast,
          &Numbers::minDamage, &Numbers::maxDamage, &Numbers::minRangedDamage, &Numbers::maxRangedDamage,
          &Numbers::attackRange, &Numbers::critChance, &Numbers::critDamage, &Numbers::hpRegen, &Numbers::lifeSteal})
        Numbers::Add(stats.*stat, gain.*stat * float(heroLevel));
    for (float Numbers::*time : {&Numbers::attackSpeed, &Numbers::respawnTime})
        Numbers::Add(stats.*time, -(gain.*time) * float(heroLevel));
    return stats;
}

BaseHeroCacheData BaseHeroData::CalculateUpgradeStats(int heroLevel, int upgradeLevel) const {
    const UpgradeHeroData& upgrade = UpgradePassiveData();
    BaseHeroCacheData stats;
    stats.health = upgrade.GetHealthBonus(heroLevel, upgradeLevel);
    stats.armor = stats.resistance = upgrade.GetArmorResistanceBonus(heroLevel, upgradeLevel);
    stats.AddDamage(upgrade.GetDamageBonus(heroLevel, upgradeLevel));
    stats.respawnTime = upgrade.GetTimeReviveBonus(heroLevel, upgradeLevel);
    stats.lifeSteal = upgrade.GetLifeStealBonus(heroLevel, upgradeLevel);
    return stats;
}

BaseHeroCacheData BaseHeroData::CalculateUpgradePurpleStats(int upgradeLevel) const {
    const UpgradeHeroPurpleData& upgrade = *upgradePurpleData;
    BaseHeroCacheData stats;
    stats.moveSpeed = GetStats(CacheType::Base).moveSpeed * upgrade.GetIncreaseMoveSpeedPercent(upgradeLevel);
    stats.critChance = upgrade.GetIncreaseCritRatePercent(upgradeLevel);
    stats.critDamage = upgrade.GetIncreaseCritDamagePercent(upgradeLevel);
    stats.reduceTimeDebuff = upgrade.GetDecreaseDebuffTime(upgradeLevel);
    stats.damageIgnoreArmor = {upgrade.GetIgnoreArmorPercent(upgradeLevel), 100, StatType::ARMOR};
    stats.damageIgnoreResistance = {upgrade.GetIgnoreResistancePercent(upgradeLevel), 100, StatType::RESISTANCE};
    const float time = upgrade.GetAntiDebuffTime(upgradeLevel);
    stats.bonusReduceTakenDamageWhenRespawn = {upgrade.GetReduceDamageTaken(upgradeLevel), time};
    stats.antiDebuffWhenRespawn = {100, time};
    return stats;
}

BaseHeroCacheData BaseHeroData::CalculateTotalStats(const HeroSkinData* skin) const {
    BaseHeroCacheData total = GetStats(CacheType::Base);
    if (skin) {
        total.health += skin->health;
        total.AddDamage(skin->damage);
        total.armor += skin->armor;
        total.resistance += skin->magicResistance;
        total.attackSpeed /= 1 + skin->attackSpeed;
        total.attackRange *= 1 + skin->range;
        total.critDamage *= 1 + skin->critDamage;
        total.hpRegen += skin->healthRegen;
        total.moveSpeed *= 1 + skin->movementSpeed;
        total.moveSpeedFast *= 1 + skin->movementSpeed;
        BaseHeroCacheData::Add(total.respawnTime, skin->respawnTime);
        total.cooldownReductionPercent += skin->skillCooldown;
    }
    float faster = 0;
    for (size_t i = size_t(CacheType::Upgrade); i < m_stats.size(); ++i) {
        total.AddStats(m_stats[i], attackRange > 0, moveSpeedFast > 0);
        faster += m_stats[i].attackSpeed;
    }
    total.attackSpeed /= 1 + faster;
    if (skin) {
        total.critChance += skin->critRate;
        total.lifeSteal += skin->lifeSteal;
    }
    total.ClampStatsLimit();
    return total;
}

void BaseHeroData::UpdateCacheData(const HeroProgress& progress) const {
    m_stats = {};
    Stats(CacheType::Base) = CalculateBaseStats(progress.level);
    if (id != ConfigStatics::HERO_ID_SKIP) {
        Stats(CacheType::Upgrade) = CalculateUpgradeStats(progress.level, progress.upgrade);
        Stats(CacheType::UpgradePurple) = CalculateUpgradePurpleStats(progress.purple);
        Stats(CacheType::Vip).respawnTime = progress.vipRespawnTime;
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
