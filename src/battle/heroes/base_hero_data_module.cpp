#include "base_hero_data_module.h"

#include "base/build_settings.h"
#include "base_hero.h"
#include "battle/start_game_data.h"
#include "design/base_data.h"
#include "design/units/stat_limits.h"
#include "player/base_user.h"
#include "player/progress.h"
#include "skill_hero_spawner.h"

static bool IsTrial() { return StartGameData::selectedMode == GameMode::HERO_TRIAL; }
static bool HasOwnSkills() {
    return StartGameData::selectedMode != GameMode::HERO_DEFENSE && StartGameData::selectedMode != GameMode::NONE;
}

void BaseHeroDataModule::LoadBaseData(int id, BaseHero& hero) {
    SetLevelExp(id, hero);
    LoadBaseData(BaseData::Instance().GetLocalData<BaseHeroData>(LocalDataType::Hero, id), hero);
}

void BaseHeroDataModule::SetLevelExp(int id, BaseHero& hero) {
    if (IsTrial()) {  // borrowed for one battle, at his best
        hero.level = BuildSettings::Instance().LimitMaxLevelHero;
        hero.exp = hero.exp_up_level = 0;
        return;
    }
    const HeroItem* saved = HasOwnSkills() ? Profile<Progress>().GetHeroItem(id) : nullptr;
    if (!saved) return;
    hero.level = saved->Level;
    hero.exp = saved->Exp;
    hero.exp_up_level = StatLimits::GetExpHeroUpLevel(hero.level);
}

void BaseHeroDataModule::LoadBaseData(std::shared_ptr<const BaseHeroData> data, BaseHero& hero) {
    if (!data) return;
    HeroData = std::move(data);
    if (IsTrial()) {
        HeroProgress best;
        best.level = hero.level;
        auto own = std::make_shared<BaseHeroData>(*HeroData);  // the player's own numbers stay as they are
        own->UpdateCacheData(best);
        HeroData = own;
    }
    BaseHeroCacheData stats = HeroData->GetStats(CacheType::Total);
    const float reduction = stats.CooldownReductionPercent;
    for (const auto& lender : lenders)
        for (const auto& buff : lender(HeroData->Id, StartGameData::selectedMode)) stats = Lend(stats, *buff);
    m_shorterWaits = stats.CooldownReductionPercent - reduction;
    SetStats(stats, hero);
}

float BaseHeroDataModule::GetStatBonusValue(const StatItemLocalData& buff, float current) {
    const bool isInterval = buff.StatType == StatType::ATTACK_SPEED;
    const auto turn = [&](float value) { return isInterval && value != 0 ? 1 / value : value; };
    const float number = turn(current), bonus = buff.StatType == StatType::TIME_RESPAWN ? -buff.Value : buff.Value;
    const float raised = number + (buff.IsApplyBase && buff.IsRatio ? number * bonus : bonus);
    return StatLimits::ClampStat(buff.StatType, turn(raised));
}

BaseHeroCacheData BaseHeroDataModule::Lend(BaseHeroCacheData stats, const StatItemLocalData& buff) {
    using All = BaseHeroCacheData;
    static const std::vector<float All::*> numbers[] = {
        // by StatType
        {&All::Health},
        {&All::MoveSpeed, &All::MoveSpeedFast},
        {&All::AttackSpeed},
        {&All::Armor},
        {&All::Resistance},
        {&All::MinDamage, &All::MaxDamage, &All::MinRangedDamage, &All::MaxRangedDamage},
        {&All::CritChance},
        {&All::CritDamage},
        {&All::LifeSteal},
        {&All::AttackRange},
        {&All::HpRegen},
        {&All::RespawnTime},
        {&All::CooldownReductionPercent}};
    const StatType type = buff.StatType;
    // Nobody learns to shoot by it, or to fly.
    const bool mustHave = type == StatType::DAMAGE || type == StatType::MOVE_SPEED || type == StatType::ATTACK_RANGE;
    for (float All::*number : numbers[size_t(type)])
        if (stats.*number > 0 || !mustHave) stats.*number = GetStatBonusValue(buff, stats.*number);
    return stats;
}

void BaseHeroDataModule::SetStats(const BaseHeroCacheData& stats, BaseHero& hero) {
    hero.id = HeroData->Id;
    hero.maxHealth = stats.Health;
    hero.maxMoveSpeed = stats.MoveSpeed;
    hero.maxAttackSpeed = stats.AttackSpeed;
    hero.maxArmor = stats.Armor;
    hero.maxRegenRate = stats.HpRegen;
    hero.maxResistance = stats.Resistance;
    hero.minDamage = stats.MinDamage;
    hero.maxDamage = stats.MaxDamage;
    hero.minRangedDamage = stats.MinRangedDamage;
    hero.maxRangedDamage = stats.MaxRangedDamage;
    hero.maxAttackRange = stats.AttackRange;
    hero.maxCritChance = int(std::nearbyint(stats.CritChance * 100));
    hero.maxCritDamage = stats.CritDamage * 100;
    hero.timeRevive = stats.RespawnTime;
    hero.timeCooldownRally = HeroData->cooldownRegenRate;
    hero.moveSpeedFast = stats.MoveSpeedFast;
    hero.lifeSteal = hero.MaxLifeSteal = stats.LifeSteal;
    hero.SetMyName(HeroData->MyName);
    hero.attackModule->myDetectAttack->SetRange(HeroData->detectRange);
    hero.damageType = HeroData->damageType;
    hero.damageRangeType = HeroData->rangedDamageType;

    BonusDamageBaseOnArmor = stats.BonusDamageBaseOnArmor;
    BonusDamageBaseOnResistance = stats.BonusDamageBaseOnResistance;
    DamageIgnoreArmor = stats.DamageIgnoreArmor;
    DamageIgnoreResistance = stats.DamageIgnoreResistance;
    BonusReduceTakenDamageWhenRespawn = stats.BonusReduceTakenDamageWhenRespawn;
    AntiDebuffWhenRespawn = stats.AntiDebuffWhenRespawn;
    ReduceTimeDebuff = stats.ReduceTimeDebuff;
}

void BaseHeroDataModule::LoadSkillData(int id, BaseHero& hero) {
    if (!HasOwnSkills() || !HeroData) return;
    HeroItem* saved = Profile<Progress>().GetHeroItem(id);
    int index = 0;
    for (BaseSkillHero* skill : hero.skillModule.AllSkills()) {
        const Skill* learnt = saved ? saved->GetSkill(index) : nullptr;
        const int level = IsTrial() ? BuildSettings::Instance().LimitMaxSkillHero - 1 : learnt ? learnt->level - 1 : -1;
        skill->SetDataAllLevel(IsTrial() ? HeroData->GetSkillTrial(index) : HeroData->GetSkill(index, m_shorterWaits));
        skill->SetData(level);
        SkillHeroSpawner::PushSkill(SkillHeroSpawner::GetSkill(skill->id));  // it is loaded before it is needed
        ++index;
    }
}
