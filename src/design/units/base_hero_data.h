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
    std::shared_ptr<const RuneItemData> kind;  // of Tables::runes
    int star = 0, level = 0;
};

// What the player has made of a hero.
struct HeroProgress {
    int level = 0;
    UpgradeLevels upgrades;                 // of the heroes' line
    std::array<int, kHeroSkills> skills{};  // 0: not learned
    std::vector<HeroRune> equippedRunes;    // worn
    Rows<RuneItemData> setBonuses;          // a kind for each whole set that he wears
    std::shared_ptr<const HeroSkinData> skin;
    float vipRespawnTime = 0;  // seconds less
};

// What a hero fights with.
struct HeroStatBreakdown {
    HeroStats total;
    HeroStats base;                                 // of it: what he has by his level alone
    std::array<HeroStats, kHeroSkills> fromSkills;  // of it: what each has added
};

// A hero: the numbers of his table.
class BaseHeroData : public BaseUnitData {
public:
    float expLevelUp = 0;  // nobody goes by it: see StatLimits::GetLevelUpExp
    float respawnTime = 0, lifeSteal = 0;
    float restDelay = 0;      // idle seconds until he rests, and heals
    float detectRange = 0;    // in which he goes for enemies with his sword; he shoots as far as attackRange
    float fastMoveSpeed = 0;  // when he runs; 0 for heroes who only walk
    float debuffTimeReduction = 0;
    int sortIndex = 0;
    std::shared_ptr<const BaseHeroData> levelUpData;  // what every level adds
    std::shared_ptr<const UpgradeHeroPurpleData> upgradePurpleData = std::make_shared<UpgradeHeroPurpleData>();
    std::vector<std::shared_ptr<const ISkillData>> skills;

    void ParseData(const Row& row) override;
    HeroStatBreakdown ComputeStats(const HeroProgress& progress) const;
    // A copy of a skill for a hero of this strength, with his cooldown reduction and `shorterWaits` more; none outside
    // the list.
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
