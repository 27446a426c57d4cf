#pragma once
#include "design/upgrades/upgrade_tables.h"
#include "player/progress.h"

// One of the trees that stars are spent on: five lines of five steps, bought in order. A line may have to be unlocked
// with crystals first. What cannot be paid, or comes out of turn, changes nothing.
class UpgradeTree {
public:
    static constexpr int LINES = 5, STEPS = Upgrade::MAX_LEVEL;
    static inline Event<> BoughtForSilver, BoughtForGold, BoughtForViolet;  // a step, with stars of this kind
    static const UpgradeTree& Silver();                                     // towers and heroes
    static const UpgradeTree& Gold();                                       // power items
    static const UpgradeTree& Violet();                                     // towers and heroes once more

    int Stars() const;  // left to spend
    int StarsEarned() const;
    int Level(int line) const;
    int Cost(int line, int step) const;  // stars; -1 when there is no such step
    bool CanUpgrade(int line) const;     // its next step
    int FindAffordableStep()
        const;                  // the first step that can be had now, also of a line that he can first unlock; -1: none
    bool HasBoughtAny() const;  // there is something to reset
    bool IsLocked(int line) const;
    int UnlockPrice(int line) const;  // crystals
    std::string Name(int line, int step) const;
    std::string Description(int line, int step) const;

    bool BuyNextStep(int line) const;
    void Reset() const;               // every star comes back, unlocked lines stay so
    bool UnlockLine(int line) const;  // the player is asked into the shop when he has too few crystals

private:
    struct Config;
    explicit UpgradeTree(const Config& config) : m_config(config) {}
    std::vector<Upgrade>& Lines() const;
    std::vector<bool>* UnlockedLines() const;  // none: all lines are open
    const Config& m_config;
};
