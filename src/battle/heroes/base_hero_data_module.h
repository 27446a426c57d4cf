#pragma once
#include "base/types/game_mode.h"
#include "design/units/base_hero_data.h"
#include "design/units/stat_change.h"

#include <functional>

class BaseHero;

// Sets a hero's stats from the design tables and the player's progress, as the battle's mode requires.
//
// Features such as the cup or an event can add temporary buffs: they register a function in `buffProviders` that
// returns the buffs of a hero in a mode.
class BaseHeroDataModule {
public:
    using Buffs = std::vector<std::shared_ptr<const StatBuffData>>;
    static inline std::vector<std::function<Buffs(int heroId, GameMode mode)>> buffProviders;
    // Returns the value with the buff applied. Attack speed buffs raise the attacks per second, and respawn buffs
    // shorten the wait.
    static float BuffedValue(const StatBuffData& buff, float current);
    static const std::vector<float HeroStats::*>& StatFieldsOf(StatType type);

    BonusDamage bonusDamageFromArmor, bonusDamageFromResistance;
    float ignoredArmor = 0, ignoredResistance = 0, reviveDamageReduction = 0;  // fractions
    float reviveProtectionTime = 0, debuffTimeReduction = 0;                   // seconds
    std::shared_ptr<const BaseHeroData> heroData;
    HeroStatBreakdown statBreakdown;  // without the buffs of `buffProviders`

    void LoadBaseData(int id, BaseHero& hero);
    void CopyFrom(const BaseHeroDataModule& original, BaseHero& hero);  // without level and experience
    void LoadSkillData(int id, BaseHero& hero);

private:
    void InitStats(std::shared_ptr<const BaseHeroData> row, const HeroStatBreakdown& breakdown, BaseHero& hero);
    void SetStats(const HeroStats& stats, BaseHero& hero);
    static void LoadLevelAndExp(int id, BaseHero& hero);
    static HeroStats ApplyBuff(HeroStats stats, const StatBuffData& buff);
    float m_buffCooldownReduction = 0;  // from buffs, as a fraction
};
