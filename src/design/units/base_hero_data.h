#pragma once
#include "base_unit_data.h"
#include "design/upgrades/upgrade_purple_data.h"
#include "hero_skin_data.h"
#include "hero_stats.h"

#include <array>

class ISkillData;
class RuneItemData;

// Where a hero's numbers come from.
enum class CacheType { Total, Base, Upgrade, Rune, RuneSet, Vip, Skill, Skill1, Skill2, Skill3, UpgradePurple };
constexpr int kHeroSkills = 4;

struct HeroRune {
    std::shared_ptr<const RuneItemData> kind;  // from the table RuneItem
    int star = 0, level = 0;
};

// What the player has made of a hero.
struct HeroProgress {
    int level = 0;
    int upgrade = 0, purple = 0;            // of the heroes' line in the two upgrade trees
    std::array<int, kHeroSkills> skills{};  // 0: not learned
    std::vector<HeroRune> runes;            // worn
    Rows<RuneItemData> runeSets;            // a kind for each whole set that he wears
    std::shared_ptr<const HeroSkinData> skin;
    float vipRespawnTime = 0;  // seconds less
};

// A hero: the numbers of his table, which never change, and the totals he fights with, which UpdateCacheData works out
// whenever the player's progress has changed. Getters without a CacheType tell the total.
class BaseHeroData : public BaseUnitData {
public:
    float expLevelUp = 0, respawnTime = 0, lifeSteal = 0, cooldownRegenRate = 0, detectRange = 0;
    float moveSpeedFast = 0;  // when he runs; 0 for heroes who only walk
    float reduceTimeDebuff = 0;
    int sortIndex = 0;
    std::shared_ptr<const BaseHeroData> levelUpData;  // what every level adds
    std::shared_ptr<const UpgradeHeroPurpleData> upgradePurpleData = std::make_shared<UpgradeHeroPurpleData>();
    std::vector<std::shared_ptr<const ISkillData>> skills;

    void ParseData(const Row& row) override;
    void UpdateCacheData(const HeroProgress& progress) const;
    void SetTotalStats() const;  // the bare numbers of the table: for a unit that nobody trains

    float GetTotalHealth(int = 0, int = 0, int = 0) const override { return Total().health; }
    float GetTotalMoveSpeed(int = 0, int = 0, int = 0) const override { return Total().moveSpeed; }
    float GetTotalAttackSpeed(int = 0, int = 0, int = 0) const override { return Total().attackSpeed; }
    float GetTotalArmor(int = 0, int = 0, int = 0) const override { return Total().armor; }
    float GetTotalResistance(int = 0, int = 0, int = 0) const override { return Total().resistance; }
    float GetTotalMaxDamage(int = 0, int = 0, int = 0) const override { return Total().maxDamage; }
    float GetTotalMinDamage(int = 0, int = 0, int = 0) const override { return Total().minDamage; }
    float GetTotalMaxRangeDamage(int = 0, int = 0, int = 0) const override { return Total().maxRangedDamage; }
    float GetTotalMinRangeDamage(int = 0, int = 0, int = 0) const override { return Total().minRangedDamage; }
    float GetTotalAttackRange(int = 0, int = 0, int = 0) const override { return Total().attackRange; }
    float GetTotalCritChance(int = 0, int = 0, int = 0) const override { return Total().critChance; }
    float GetTotalCritDamage(int = 0, int = 0, int = 0) const override { return Total().critDamage; }
    float GetTotalRegenRate(int = 0, int = 0, int = 0) const override { return Total().hpRegen; }
    float GetTotalTimeRevive(int = 0, int = 0, int = 0) const { return Total().respawnTime; }
    float GetTotalMoveSpeedFast(int = 0, int = 0, int = 0) const { return Total().moveSpeedFast; }
    float GetTotalLifeSteal(int = 0, int = 0, int = 0) const { return Total().lifeSteal; }
    float GetTotalCooldownReduction() const { return Total().cooldownReductionPercent; }
    // All numbers of one source at once: GetStats(CacheType::Base).Health
    const BaseHeroCacheData& GetStats(CacheType type) const { return m_stats[size_t(type)]; }

    // The hero's own copy of a skill, with his cooldown reduction and `cooldownBonus` more; none outside the list.
    std::shared_ptr<ISkillData> GetSkill(int index, float cooldownBonus = 0) const;
    std::shared_ptr<ISkillData> GetSkillTrial(int index) const;  // with the cooldowns of the table

    const UpgradeHeroData& UpgradePassiveData() const { return UpgradeAs<UpgradeHeroData>(); }

private:
    const BaseHeroCacheData& Total() const { return m_stats[size_t(CacheType::Total)]; }
    BaseHeroCacheData& Stats(CacheType type) const { return m_stats[size_t(type)]; }
    BaseHeroCacheData TableStats() const;
    BaseHeroCacheData CalculateBaseStats(int heroLevel) const;
    BaseHeroCacheData CalculateUpgradeStats(int heroLevel, int upgradeLevel) const;
    BaseHeroCacheData CalculateUpgradePurpleStats(int upgradeLevel) const;
    BaseHeroCacheData CalculateTotalStats(const HeroSkinData* skin) const;
    mutable std::array<BaseHeroCacheData, 11> m_stats;
};
