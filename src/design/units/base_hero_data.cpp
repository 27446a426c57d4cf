#include "base_hero_data.h"

#include "design/config_statics.h"
#include "design/goods/rune_item_data.h"
#include "design/skills/i_skill_data.h"
#include "design/skills/stat_bonus_skill.h"
#include "design/table.h"

void BaseHeroData::ParseData(const Row& row) {
    BaseUnitData::ParseData(row);
    row.Read("regent_rate", hpRegen);
    row.Read("exp_up_level", expLevelUp);
    row.Read("time_revive", respawnTime);
    row.Read("time_cooldown_regent_rate", restDelay);
    row.Read("detect_range", detectRange);
    row.Read("move_speed_fast", fastMoveSpeed);
    row.Read("life_steal", lifeSteal);
    row.Read("sort_index", sortIndex);
    critChance /= 100;
    critDamage /= 100;
}

HeroStats BaseHeroData::TableStats() const {
    HeroStats stats{*this};
    stats.fastMoveSpeed = fastMoveSpeed;
    stats.respawnTime = respawnTime;
    stats.lifeSteal = lifeSteal;
    stats.debuffTimeReduction = debuffTimeReduction;
    return stats;
}

HeroStats BaseHeroData::StatsAt(int heroLevel) const {
    HeroStats stats = TableStats();
    if (!levelUpData) return stats;
    const HeroStats perLevel = levelUpData->TableStats();
    static constexpr float HeroStats::*growing[] = {
        &HeroStats::health,          &HeroStats::armor,       &HeroStats::resistance, &HeroStats::moveSpeed,
        &HeroStats::fastMoveSpeed,   &HeroStats::minDamage,   &HeroStats::maxDamage,  &HeroStats::minRangedDamage,
        &HeroStats::maxRangedDamage, &HeroStats::attackRange, &HeroStats::critChance, &HeroStats::critDamage,
        &HeroStats::hpRegen,         &HeroStats::lifeSteal};
    static constexpr float HeroStats::*times[] = {&HeroStats::attackInterval, &HeroStats::respawnTime};
    for (const auto stat : growing) HeroStats::Add(stats.*stat, perLevel.*stat * float(heroLevel));
    for (const auto time : times) HeroStats::Add(stats.*time, -(perLevel.*time) * float(heroLevel));
    return stats;
}

HeroStats BaseHeroData::UpgradeBonus(int heroLevel, int upgradeLevel) const {
    const auto& upgrade = UpgradeAs<UpgradeHeroData>();
    HeroStats stats;
    stats.health = upgrade.GetHealthBonus(heroLevel, upgradeLevel);
    stats.armor = stats.resistance = upgrade.GetArmorResistanceBonus(upgradeLevel);
    stats.AddDamage(upgrade.GetDamageBonus(heroLevel, upgradeLevel));
    stats.respawnTime = upgrade.GetRespawnTimeReduction(upgradeLevel);
    stats.lifeSteal = upgrade.GetLifeStealBonus(upgradeLevel);
    return stats;
}

HeroStats BaseHeroData::PurpleUpgradeBonus(const HeroStats& base, int upgradeLevel) const {
    const UpgradeHeroPurpleData& upgrade = *upgradePurpleData;
    HeroStats stats;
    stats.moveSpeed = base.moveSpeed * upgrade.GetMoveSpeedFraction(upgradeLevel);
    stats.critChance = upgrade.GetCritChanceBonus(upgradeLevel);
    stats.critDamage = upgrade.GetCritDamageBonus(upgradeLevel);
    stats.debuffTimeReduction = upgrade.GetDebuffTimeReduction(upgradeLevel);
    stats.ignoredArmor = upgrade.GetIgnoredArmorFraction(upgradeLevel);
    stats.ignoredResistance = upgrade.GetIgnoredResistanceFraction(upgradeLevel);
    stats.reviveDamageReduction = upgrade.GetDamageReductionFraction(upgradeLevel);
    stats.reviveProtectionTime = upgrade.GetReviveProtectionTime(upgradeLevel);
    return stats;
}

HeroStats BaseHeroData::SumStats(const HeroStats& base, const HeroSkinData* skin,
                                 std::span<const HeroStats* const> bonuses) const {
    HeroStats total = base;
    if (skin) {
        total.health += skin->health;
        HeroStats damageBonus;
        damageBonus.AddDamage(skin->damage);
        total.AddStats(damageBonus, attackRange > 0, false);  // skins do not give ranged damage to melee heroes
        total.armor += skin->armor;
        total.resistance += skin->magicResistance;
        total.attackInterval /= 1 + skin->attackSpeed;
        total.attackRange *= 1 + skin->range;
        total.critDamage *= 1 + skin->critDamage;
        total.hpRegen += skin->healthRegen;
        total.moveSpeed *= 1 + skin->movementSpeed;
        total.fastMoveSpeed *= 1 + skin->movementSpeed;
        HeroStats::Add(total.respawnTime, skin->respawnTime);
        total.cooldownReduction += skin->skillCooldown;
    }
    float attackSpeedBonus = 0;
    for (const HeroStats* bonus : bonuses) {
        total.AddStats(*bonus, attackRange > 0, fastMoveSpeed > 0);
        attackSpeedBonus += bonus->attackSpeedBonus;
    }
    total.attackInterval /= 1 + attackSpeedBonus;
    if (skin) {
        total.critChance += skin->critRate;
        total.lifeSteal += skin->lifeSteal;
    }
    total.ClampToLimits();
    return total;
}

HeroStatBreakdown BaseHeroData::ComputeStats(const HeroProgress& progress) const {
    HeroStatBreakdown breakdown;
    breakdown.base = StatsAt(progress.level);
    const HeroStats& base = breakdown.base;
    HeroStats upgrades, runes, runeSets, vip, purple;
    if (id != ConfigStatics::SUMMONED_HERO_ID) {
        upgrades = UpgradeBonus(progress.level, progress.upgrades.silver);
        purple = PurpleUpgradeBonus(base, progress.upgrades.purple);
        vip.respawnTime = progress.vipRespawnTime;
        for (const HeroRune& rune : progress.equippedRunes) rune.kind->AddBonus(base, runes, rune.star, rune.level);
        for (const auto& kind : progress.setBonuses) kind->AddSetBonus(base, runeSets);
    }
    std::vector<const HeroStats*> bonuses{&upgrades, &runes, &runeSets, &vip};
    for (const HeroStats& skill : breakdown.fromSkills) bonuses.push_back(&skill);
    bonuses.push_back(&purple);
    // A skill's bonus can depend on the bonuses of the previous skills.
    for (size_t i = 0; i < skills.size(); ++i) {
        const auto skill = skills[i]->Clone();
        const auto* statSkill = dynamic_cast<const StatBonusSkill*>(skill.get());
        if (!statSkill || progress.skills[i] < 1) continue;
        skill->SetLevel(progress.skills[i] - 1);
        breakdown.fromSkills[i] = statSkill->ComputeBonus(SumStats(base, progress.skin.get(), bonuses));
    }
    breakdown.total = SumStats(base, progress.skin.get(), bonuses);
    return breakdown;
}

std::shared_ptr<ISkillData> BaseHeroData::GetSkill(int index, const HeroStatBreakdown& breakdown,
                                                   float extraCooldownReduction) const {
    if (index < 0 || size_t(index) >= skills.size()) return nullptr;
    auto skill = skills[size_t(index)]->Clone();
    if (auto* statSkill = dynamic_cast<StatBonusSkill*>(skill.get()))
        statSkill->SetIncludedBonus(breakdown.fromSkills[size_t(index)]);
    skill->ReduceCooldown(breakdown.total.cooldownReduction + extraCooldownReduction);
    return skill;
}
