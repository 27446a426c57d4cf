#pragma once
#include "base/types/rune_type.h"
#include "design/units/hero_stats.h"
#include "design/units/stat_change.h"

// What happens to runes of one star: prices and what selling brings.
class RunePrice : public BaseItemData {
public:
    RewardItemData compose, unequip, sell;  // compose: what it costs to get one of this star
    void ParseData(const Row& row) override;
    RewardItemData GetSellReward(int level) const { return {0, sell.quantity + level, sell.Type()}; }
};

// One step of making runes stronger.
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

// A kind of rune: what it gives to its hero by star and level, and what a set of them gives.
class RuneItemData : public BaseItemData {
public:
    bool isRatio = false, isApplyBase = false;  // both: a part of the hero's base number
    float upgradeChance = 0;                    // growth a level
    int setSize = 0;                            // runes in a set
    Rows<RunePrice> price;                      // by star
    Rows<RuneEnhanceItemData> enhance;          // by level

    void ParseData(const Row& row) override;

    std::vector<StatChange> GetBonus(int star, int level) const;  // as screens show it
    std::vector<StatChange> GetSetBonus() const;
    // Add to what the hero's runes give; `base` are his own numbers.
    void AddBonus(const HeroStats& base, HeroStats& runes, int star, int level) const;
    void AddSetBonus(const HeroStats& base, HeroStats& runes) const;

    std::shared_ptr<const RunePrice> GetRuneCompose(int star) const;  // or none
    std::shared_ptr<const RuneEnhanceItemData> GetRuneEnhance(int level) const;
    float GetEnhanceChance(int level) const;

private:
    struct StatBonus {  // most kinds have one
        const RuneStat* stat;
        std::vector<float> byStar;
        float set = 0;
    };
    float Value(const StatBonus& line, int star, int level) const;
    std::vector<StatBonus> m_bonuses;
    float m_ratio = 0;  // the chance, of runes that turn the target's armor or resistance into damage
};
