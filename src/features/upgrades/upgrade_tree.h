#pragma once
#include "design/upgrades/upgrade_tables.h"
#include "player/progress.h"

// One of the trees that stars are spent on: five lines of five steps, bought in order. A line may have to be unlocked
// with crystals first. What cannot be paid, or comes out of turn, changes nothing.
class UpgradeTree {
public:
    static constexpr int LINES = 5, STEPS = Upgrade::MAX_LEVEL;
    static inline Event<> BoughtForSilver, BoughtForGold, BoughtForViolet;  // a step, with stars of this kind
    virtual ~UpgradeTree() = default;

    virtual int Stars() const = 0;  // left to spend
    virtual int StarsWon() const = 0;
    int Level(int line) const;
    int Cost(int line, int step) const;  // stars; -1 when there is no such step
    bool CanUpgrade(int line) const;     // its next step
    bool IsStarted() const;              // there is something to reset
    bool IsLocked(int line) const;
    int UnlockPrice(int line) const;  // crystals
    std::string Name(int line, int step) const;
    std::string Description(int line, int step) const;

    bool OnClickUpgrade(int line);
    void OnClickReset();           // every star comes back, unlocked lines stay so
    bool OnClickUnlock(int line);  // the player is asked into the shop when he has too few crystals

protected:
    struct Design {
        const char* texts;
        const DesignTable<UpgradeItemData>& costs;
        Event<>& bought;
        const DesignTable<ValueRow<int>>* unlockPrices = nullptr;  // none: all lines are open
        const char* source = "";                                   // in reports of what was too dear
    };
    explicit UpgradeTree(const Design& design) : m_design(design) {}
    virtual std::vector<Upgrade>& Lines() const = 0;
    virtual std::vector<bool>* Unlocked() const { return nullptr; }  // none: all lines are open
    virtual std::string Fill(int line, int step, const std::string& plainText) const = 0;

private:
    Design m_design;
};

class UpgradeTowerPanel : public UpgradeTree {
public:
    UpgradeTowerPanel();
    int Stars() const override;
    int StarsWon() const override;

protected:
    std::vector<Upgrade>& Lines() const override;
    std::string Fill(int line, int step, const std::string& plainText) const override;
};

class UpgradePowerUpPanel : public UpgradeTree {
public:
    UpgradePowerUpPanel();
    int Stars() const override;
    int StarsWon() const override;

protected:
    std::vector<Upgrade>& Lines() const override;
    std::vector<bool>* Unlocked() const override;
    std::string Fill(int line, int step, const std::string& plainText) const override;
};

class UpgradeTowerPurplePanel : public UpgradeTree {
public:
    UpgradeTowerPurplePanel();
    int Stars() const override;
    int StarsWon() const override;

protected:
    std::vector<Upgrade>& Lines() const override;
    std::vector<bool>* Unlocked() const override;
    std::string Fill(int line, int step, const std::string& plainText) const override;
};
