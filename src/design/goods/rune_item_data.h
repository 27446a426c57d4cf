#pragma once
#include "base/types/rune_type.h"
#include "design/units/hero_stats.h"
#include "design/units/stat_change.h"

// Prices for runes with the same number of stars.
class RunePrice : public BaseItemData {
public:
    RewardItemData compose, unequip, sell;  // compose: to make a rune with this many stars
    void ParseData(const Row& row) override;
    RewardItemData GetSellReward(int level) const { return {0, sell.quantity + level, sell.Type()}; }
};

// An enhancement step of runes.
class RuneEnhanceItemData : public BaseItemData {
public:
    int level = 0;
    float chance = 0;                           // percent
    std::vector<int> gemsPrice, crystalsPrice;  // by star
    void ParseData(const Row& row) override;
    int GetGemPrice(int star) const { return At(gemsPrice, star); }
    int GetCrystalPrice(int star) const { return At(crystalsPrice, star); }
    std::vector<RewardItemData> GetPrices(int star) const;

private:
    static int At(const std::vector<int>& prices, int star) {
        return star >= 0 && size_t(star) < prices.size() ? prices[size_t(star)] : 0;
    }
};

struct RuneStat;

// A type of rune: the bonuses for its hero by star and level, and the bonus of a complete set.
class RuneItemData : public BaseItemData {
public:
    // isRatio: the bonus is in percent. With isApplyBase it multiplies the hero's stat, otherwise it is added.
    bool isRatio = false, isApplyBase = false;
    float bonusGrowth = 0;              // growth of the bonus for each level, as a fraction
    int setSize = 0;                    // runes in a set
    Rows<RunePrice> price;              // by star
    Rows<RuneEnhanceItemData> enhance;  // by level

    void ParseData(const Row& row) override;

    std::vector<StatChange> GetBonus(int star, int level) const;  // for texts on screens
    std::vector<StatChange> GetSetBonus() const;
    // Add the bonus to `runes`, the sum for all runes of a hero. `base` are the hero's stats without runes.
    void AddBonus(const HeroStats& base, HeroStats& runes, int star, int level) const;
    void AddSetBonus(const HeroStats& base, HeroStats& runes) const;

    std::shared_ptr<const RunePrice> FindPrices(int star) const;  // or null
    std::shared_ptr<const RuneEnhanceItemData> FindEnhancement(int level) const;
    float GetEnhanceChance(int level) const;

private:
    struct StatBonus {  // most types have only one
        const RuneStat* stat;
        std::vector<float> byStar;
        float set = 0;  // of a complete set
    };
    float Value(const StatBonus& statBonus, int star, int level) const;
    std::vector<StatBonus> m_bonuses;
    float m_bonusDamageChance = 0;  // only for runes that add damage from the target's armor or resistance
};
