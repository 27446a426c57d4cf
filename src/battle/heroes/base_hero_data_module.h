#pragma once
#include "base/types/game_mode.h"
#include "design/units/base_hero_data.h"
#include "design/units/stat_change.h"

class BaseHero;

// Makes a hero of the player out of his table and what the player has trained, for the mode of the battle.
//
// Some battles lend him more: the cup its buff, an event its blessing. Such a feature joins `lenders` and answers with
// the rows that this hero gets in this battle.
class BaseHeroDataModule {
public:
    using Buffs = std::vector<std::shared_ptr<const StatBuffData>>;
    static inline std::vector<std::function<Buffs(int heroId, GameMode mode)>> buffProviders;
    // What a buff makes of a number. Attacks come by the second, and a quicker return is a shorter wait.
    static float BuffedValue(const StatBuffData& buff, float current);
    static const std::vector<float HeroStats::*>& StatFieldsOf(StatType type);

    BonusDamageItem bonusDamageBaseOnArmor, bonusDamageBaseOnResistance, damageIgnoreArmor, damageIgnoreResistance;
    BonusAffectItem bonusReduceTakenDamageWhenRespawn, antiDebuffWhenRespawn;
    float reduceTimeDebuff = 0;  // seconds
    std::shared_ptr<const BaseHeroData> heroData;
    HeroStatBreakdown strength;  // of this battle, without what is lent

    void LoadBaseData(int id, BaseHero& hero);
    void CopyFrom(const BaseHeroDataModule& original, BaseHero& hero);  // without level and experience
    void LoadSkillData(int id, BaseHero& hero);

private:
    void InitStats(std::shared_ptr<const BaseHeroData> row, const HeroStatBreakdown& breakdown, BaseHero& hero);
    void SetStats(const HeroStats& stats, BaseHero& hero);
    static void LoadLevelAndExp(int id, BaseHero& hero);
    static HeroStats ApplyBuff(HeroStats stats, const StatBuffData& buff);
    float m_buffCooldownReduction = 0;  // of his skills, lent: a fraction
};
