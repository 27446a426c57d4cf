#pragma once
#include "base_unit_data.h"
#include "design/upgrades/purple_upgrade_data.h"
#include "design/upgrades/upgrade_levels.h"
#include "hero_skin_data.h"
#include "hero_stats.h"

#include <array>
#include <span>

class ISkillData;
class RuneItemData;

constexpr int kHeroSkills = 4;

struct HeroRune {
    std::shared_ptr<const RuneItemData> kind;  // a row of Tables::runes
    int star = 0, level = 0;
};

// A hero's level, upgrades, skills and equipment, as the player has developed them.
struct HeroProgress {
    int level = 0;
    UpgradeLevels upgrades;                 // the upgrades for all heroes
    std::array<int, kHeroSkills> skills{};  // 0: not learned
    std::vector<HeroRune> equippedRunes;
    Rows<RuneItemData> setBonuses;  // the rune type of each complete set
    std::shared_ptr<const HeroSkinData> skin;
    float vipRespawnTime = 0;  // reduction in seconds
};

// A hero's stats in battle, and where they come from.
struct HeroStatBreakdown {
    HeroStats total;
    HeroStats base;                                 // the part that comes from the level alone
    std::array<HeroStats, kHeroSkills> fromSkills;  // the part that each skill adds
};

class BaseHeroData : public BaseUnitData {
public:
    float expLevelUp = 0;  // unused: StatLimits::GetLevelUpExp applies
    float respawnTime = 0, lifeSteal = 0;
    float restDelay = 0;      // idle seconds before the hero rests and heals
    float detectRange = 0;    // range for melee targets; ranged attacks use attackRange
    float fastMoveSpeed = 0;  // for running; 0 for heroes that only walk
    float debuffTimeReduction = 0;
    int sortIndex = 0;
    std::shared_ptr<const BaseHeroData> levelUpData;  // the gain for each level
    std::shared_ptr<const UpgradeHeroPurpleData> upgradePurpleData = std::make_shared<UpgradeHeroPurpleData>();
    std::vector<std::shared_ptr<const ISkillData>> skills;

    void ParseData(const Row& row) override;
    HeroStatBreakdown ComputeStats(const HeroProgress& progress) const;
    // Returns a copy of the skill for a hero with these stats, or null for an invalid index. The cooldown is shortened
    // by the hero's reduction plus `extraCooldownReduction`.
    std::shared_ptr<ISkillData> GetSkill(int index, const HeroStatBreakdown& breakdown,
                                         float extraCooldownReduction = 0) const;

private:
    HeroStats TableStats() const;
    HeroStats StatsAt(int heroLevel) const;
    HeroStats UpgradeBonus(int heroLevel, int upgradeLevel) const;
    HeroStats PurpleUpgradeBonus(const HeroStats& base, int upgradeLevel) const;
    HeroStats SumStats(const HeroStats& base, const HeroSkinData* skin,
                       std::span<const HeroStats* const> bonuses) const;
};
