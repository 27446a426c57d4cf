#pragma once
#include "design_data/base_hero_data.h"

class BaseHero;

// Makes a hero of the player out of his table and what the player has trained, for the mode of the battle.
class BaseHeroDataModule {
public:
    BonusDamageItem BonusDamageBaseOnArmor, BonusDamageBaseOnResistance, DamageIgnoreArmor, DamageIgnoreResistance;
    BonusAffectItem BonusReduceTakenDamageWhenRespawn, AntiDebuffWhenRespawn;
    float ReduceTimeDebuff = 0;  // seconds
    std::shared_ptr<const BaseHeroData> HeroData;

    void LoadBaseData(int id, BaseHero& hero);
    void LoadBaseData(std::shared_ptr<const BaseHeroData> data, BaseHero& hero);  // without level and experience
    void LoadSkillData(int id, BaseHero& hero);

private:
    void SetStats(const BaseHeroCacheData& stats, BaseHero& hero);
    static void SetLevelExp(int id, BaseHero& hero);
};
