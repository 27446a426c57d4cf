#pragma once
#include "design/upgrades/upgrade_tables.h"
#include "player/progress.h"

// An upgrade tree for one type of star: five lines of five steps, bought in order. A line may have to be unlocked with
// crystals first. Without enough stars or crystals, a purchase changes nothing.
class UpgradeTree {
public:
    static constexpr int LINES = 5, STEPS = Upgrade::MAX_LEVEL;
    static inline Event<> BoughtForSilver, BoughtForGold, BoughtForViolet;  // raised after each purchased step
    static const UpgradeTree& Silver();                                     // towers and heroes
    static const UpgradeTree& Gold();                                       // power items
    static const UpgradeTree& Violet();                                     // further upgrades for towers and heroes

    int Stars() const;  // left to spend
    int StarsEarned() const;
    int Level(int line) const;
    int Cost(int line, int step) const;  // stars; -1: there is no such step
    bool CanUpgrade(int line) const;     // whether the next step of the line can be bought
    // Finds the first step that the player can pay for. In a locked line, this includes the price of unlocking it.
    // Returns line * STEPS + step, or -1.
    int FindAffordableStep() const;
    bool HasBoughtAny() const;
    bool IsLocked(int line) const;
    int UnlockPrice(int line) const;  // crystals
    std::string Name(int line, int step) const;
    std::string Description(int line, int step) const;

    bool BuyNextStep(int line) const;
    void Reset() const;               // refunds all stars; unlocked lines stay unlocked
    bool UnlockLine(int line) const;  // if there are too few crystals, suggests the shop

private:
    struct Config;
    explicit UpgradeTree(const Config& config) : m_config(config) {}
    std::vector<Upgrade>& Lines() const;
    std::vector<bool>* UnlockedLines() const;  // null: all lines are open
    const Config& m_config;
};
