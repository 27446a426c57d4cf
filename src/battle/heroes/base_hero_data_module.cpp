#include "base_hero_data_module.h"

#include "base/build_settings.h"
#include "base_hero.h"
#include "battle/battle.h"
#include "design/units/hero_tables.h"
#include "design/units/stat_limits.h"
#include "hero_skill_spawner.h"
#include "player/profile.h"
#include "player/progress.h"

static bool IsTrial() { return Battle::Now().setup.mode == GameMode::HERO_TRIAL; }
static bool HasOwnSkills() {
    return Battle::Now().setup.mode != GameMode::HERO_DEFENSE && Battle::Now().setup.mode != GameMode::NONE;
}

void BaseHeroDataModule::LoadBaseData(int id, BaseHero& hero) {
    SetLevelExp(id, hero);
    const auto row = Tables::heroes[id];
    if (!row) return;
    HeroProgress lent;  // of him only the level: no numbers from upgrades, runes, skills or the clothes he wears
    lent.level = hero.level;
    const HeroItem* saved = Profile<Progress>().GetHeroItem(id);
    Begin(row, IsTrial() ? row->StrengthWith(lent) : saved ? saved->Strength() : row->StrengthWith({}), hero);
}

void BaseHeroDataModule::BeImageOf(const BaseHeroDataModule& original, BaseHero& hero) {
    Begin(original.heroData, original.strength, hero);
}

void BaseHeroDataModule::SetLevelExp(int id, BaseHero& hero) {
    if (IsTrial()) {  // lent for one battle, at the highest level
        hero.level = BuildSettings::Instance().limitMaxLevelHero;
        hero.exp = hero.expUpLevel = 0;
        return;
    }
    const HeroItem* saved = HasOwnSkills() ? Profile<Progress>().GetHeroItem(id) : nullptr;
    if (!saved) return;
    hero.level = saved->level;
    hero.exp = saved->exp;
    hero.expUpLevel = StatLimits::GetExpHeroUpLevel(hero.level);
}

void BaseHeroDataModule::Begin(std::shared_ptr<const BaseHeroData> row, const HeroStrength& own, BaseHero& hero) {
    if (!row) return;
    heroData = std::move(row);
    strength = own;
    HeroStats stats = strength.total;
    for (const auto& lender : lenders)
        for (const auto& buff : lender(heroData->id, Battle::Now().setup.mode)) stats = Lend(stats, *buff);
    m_shorterWaits = stats.cooldownReductionPercent - strength.total.cooldownReductionPercent;
    SetStats(stats, hero);
}

float BaseHeroDataModule::GetStatBonusValue(const StatItemLocalData& buff, float current) {
    const bool isInterval = buff.statType == StatType::ATTACK_SPEED;
    const auto turn = [&](float value) { return isInterval && value != 0 ? 1 / value : value; };
    const float number = turn(current), bonus = buff.statType == StatType::TIME_RESPAWN ? -buff.value : buff.value;
    const float raised = number + (buff.isApplyBase && buff.isRatio ? number * bonus : bonus);
    return StatLimits::ClampStat(buff.statType, turn(raised));
}

const std::vector<float HeroStats::*>& BaseHeroDataModule::NumbersOf(StatType type) {
    using All = HeroStats;
    static const std::vector<float All::*> numbers[] = {
        // by StatType
        {&All::health},
        {&All::moveSpeed, &All::moveSpeedFast},
        {&All::attackSpeed},
        {&All::armor},
        {&All::resistance},
        {&All::minDamage, &All::maxDamage, &All::minRangedDamage, &All::maxRangedDamage},
        {&All::critChance},
        {&All::critDamage},
        {&All::lifeSteal},
        {&All::attackRange},
        {&All::hpRegen},
        {&All::respawnTime},
        {&All::cooldownReductionPercent}};
    return numbers[size_t(type)];
}

HeroStats BaseHeroDataModule::Lend(HeroStats stats, const StatItemLocalData& buff) {
    const StatType type = buff.statType;
    // Nobody learns to shoot by it, or to fly.
    const bool mustHave = type == StatType::DAMAGE || type == StatType::MOVE_SPEED || type == StatType::ATTACK_RANGE;
    for (float HeroStats::*number : NumbersOf(type))
        if (stats.*number > 0 || !mustHave) stats.*number = GetStatBonusValue(buff, stats.*number);
    return stats;
}

void BaseHeroDataModule::SetStats(const HeroStats& stats, BaseHero& hero) {
    hero.id = heroData->id;
    hero.BaseUnit::SetStats(stats);
    hero.maxCritChance = int(std::nearbyint(stats.critChance * 100));
    hero.maxCritDamage = stats.critDamage * 100;
    hero.timeRevive = stats.respawnTime;
    hero.timeCooldownRally = heroData->cooldownRegenRate;
    hero.moveSpeedFast = stats.moveSpeedFast;
    hero.lifeSteal = hero.maxLifeSteal = stats.lifeSteal;
    hero.SetMyName(heroData->myName);
    hero.myRange->SetRadius(heroData->detectRange);
    hero.damageType = heroData->damageType;
    hero.damageRangeType = heroData->rangedDamageType;

    bonusDamageBaseOnArmor = stats.bonusDamageBaseOnArmor;
    bonusDamageBaseOnResistance = stats.bonusDamageBaseOnResistance;
    damageIgnoreArmor = stats.damageIgnoreArmor;
    damageIgnoreResistance = stats.damageIgnoreResistance;
    bonusReduceTakenDamageWhenRespawn = stats.bonusReduceTakenDamageWhenRespawn;
    antiDebuffWhenRespawn = stats.antiDebuffWhenRespawn;
    reduceTimeDebuff = stats.reduceTimeDebuff;
}

void BaseHeroDataModule::LoadSkillData(int id, BaseHero& hero) {
    if (!HasOwnSkills() || !heroData) return;
    HeroItem* saved = Profile<Progress>().GetHeroItem(id);
    int index = 0;
    for (BaseHeroSkill* skill : hero.skillModule.AllSkills()) {
        const Skill* learnt = saved ? saved->GetSkill(index) : nullptr;
        const int level = IsTrial() ? BuildSettings::Instance().limitMaxSkillHero - 1 : learnt ? learnt->level - 1 : -1;
        skill->SetAllLevels(heroData->GetSkill(index, strength, m_shorterWaits));
        skill->SetData(level);
        HeroSkillSpawner::PushSkill(HeroSkillSpawner::GetSkill(skill->id));  // it is loaded before it is needed
        ++index;
    }
}
