#include "base_hero_data_module.h"

#include "base/build_settings.h"
#include "base_hero.h"
#include "battle/battle.h"
#include "design/units/hero_tables.h"
#include "design/units/stat_limits.h"
#include "hero_skill_spawner.h"
#include "player/profile.h"
#include "player/progress.h"

static bool IsTrial() { return Battle::Current().setup.mode == GameMode::HERO_TRIAL; }
static bool HasLevelsAndSkills() {
    return Battle::Current().setup.mode != GameMode::HERO_DEFENSE && Battle::Current().setup.mode != GameMode::NONE;
}

void BaseHeroDataModule::LoadBaseData(int id, BaseHero& hero) {
    LoadLevelAndExp(id, hero);
    const auto row = Tables::heroes[id];
    if (!row) return;
    const HeroItem* saved = IsTrial() ? nullptr : Profile<Progress>().GetHeroItem(id);
    if (saved) return InitStats(row, saved->ComputeStats(), hero);
    HeroProgress progress;  // without upgrades, runes, skills and skins
    if (IsTrial()) progress.level = hero.level;
    InitStats(row, row->ComputeStats(progress), hero);
}

void BaseHeroDataModule::CopyFrom(const BaseHeroDataModule& original, BaseHero& hero) {
    InitStats(original.heroData, original.statBreakdown, hero);
}

void BaseHeroDataModule::LoadLevelAndExp(int id, BaseHero& hero) {
    if (IsTrial()) {  // trial heroes always have the highest level
        hero.level = BuildSettings::Instance().limitMaxLevelHero;
        hero.exp = hero.nextLevelExp = 0;
        return;
    }
    const HeroItem* saved = HasLevelsAndSkills() ? Profile<Progress>().GetHeroItem(id) : nullptr;
    if (!saved) return;
    hero.level = saved->level;
    hero.exp = saved->exp;
    hero.nextLevelExp = StatLimits::GetLevelUpExp(hero.level);
}

void BaseHeroDataModule::InitStats(std::shared_ptr<const BaseHeroData> row, const HeroStatBreakdown& breakdown,
                                   BaseHero& hero) {
    if (!row) return;
    heroData = std::move(row);
    statBreakdown = breakdown;
    HeroStats stats = statBreakdown.total;
    for (const auto& buffsFor : buffProviders)
        for (const auto& buff : buffsFor(heroData->id, Battle::Current().setup.mode)) stats = ApplyBuff(stats, *buff);
    m_buffCooldownReduction = stats.cooldownReduction - statBreakdown.total.cooldownReduction;
    SetStats(stats, hero);
}

float BaseHeroDataModule::BuffedValue(const StatBuffData& buff, float current) {
    const bool isInterval = buff.statType == StatType::ATTACK_SPEED;
    const auto invert = [&](float value) { return isInterval && value != 0 ? 1 / value : value; };
    const float number = invert(current), bonus = buff.statType == StatType::TIME_RESPAWN ? -buff.value : buff.value;
    const float raised = number + (buff.isApplyBase && buff.isRatio ? number * bonus : bonus);
    return StatLimits::ClampStat(buff.statType, invert(raised));
}

const std::vector<float HeroStats::*>& BaseHeroDataModule::StatFieldsOf(StatType type) {
    using Stats = HeroStats;
    static const std::vector<float Stats::*> fields[] = {
        // indexed by StatType
        {&Stats::health},
        {&Stats::moveSpeed, &Stats::fastMoveSpeed},
        {&Stats::attackInterval},
        {&Stats::armor},
        {&Stats::resistance},
        {&Stats::minDamage, &Stats::maxDamage, &Stats::minRangedDamage, &Stats::maxRangedDamage},
        {&Stats::critChance},
        {&Stats::critDamage},
        {&Stats::lifeSteal},
        {&Stats::attackRange},
        {&Stats::hpRegen},
        {&Stats::respawnTime},
        {&Stats::cooldownReduction}};
    return fields[size_t(type)];
}

HeroStats BaseHeroDataModule::ApplyBuff(HeroStats stats, const StatBuffData& buff) {
    const StatType type = buff.statType;
    // A buff must not enable shooting or running for a hero that cannot do it.
    const bool mustHave = type == StatType::DAMAGE || type == StatType::MOVE_SPEED || type == StatType::ATTACK_RANGE;
    for (float HeroStats::*stat : StatFieldsOf(type))
        if (stats.*stat > 0 || !mustHave) stats.*stat = BuffedValue(buff, stats.*stat);
    return stats;
}

void BaseHeroDataModule::SetStats(const HeroStats& stats, BaseHero& hero) {
    hero.id = heroData->id;
    hero.BaseUnit::SetStats(stats);
    hero.maxCritChance = int(std::nearbyint(stats.critChance * 100));
    hero.maxCritDamage = stats.critDamage * 100;
    hero.reviveTime = stats.respawnTime;
    hero.restDelay = heroData->restDelay;
    hero.fastMoveSpeed = stats.fastMoveSpeed;
    hero.lifeSteal = hero.maxLifeSteal = stats.lifeSteal;
    hero.SetMyName(heroData->displayName);
    hero.myRange->SetRadius(heroData->detectRange);
    hero.damageType = heroData->damageType;
    hero.rangedDamageType = heroData->rangedDamageType;

    bonusDamageFromArmor = stats.bonusDamageFromArmor;
    bonusDamageFromResistance = stats.bonusDamageFromResistance;
    ignoredArmor = stats.ignoredArmor;
    ignoredResistance = stats.ignoredResistance;
    reviveDamageReduction = stats.reviveDamageReduction;
    reviveProtectionTime = stats.reviveProtectionTime;
    debuffTimeReduction = stats.debuffTimeReduction;
}

void BaseHeroDataModule::LoadSkillData(int id, BaseHero& hero) {
    if (!HasLevelsAndSkills() || !heroData) return;
    HeroItem* saved = Profile<Progress>().GetHeroItem(id);
    int index = 0;
    for (BaseHeroSkill* skill : hero.skillModule.AllSkills()) {
        const Skill* savedSkill = saved ? saved->GetSkill(index) : nullptr;
        int level = savedSkill ? savedSkill->level - 1 : -1;
        if (IsTrial()) level = BuildSettings::Instance().limitMaxSkillHero - 1;
        skill->SetSkillData(heroData->GetSkill(index, statBreakdown, m_buffCooldownReduction));
        skill->SetLevel(level);
        // Creates the skill's map object now, not during the battle.
        HeroSkillSpawner::ReturnSkill(HeroSkillSpawner::GetSkill(skill->id));
        ++index;
    }
}
