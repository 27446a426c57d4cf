#pragma once
#include "screens/screen.h"
#include "ui/button.h"
#include "ui/toggle_group.h"
#include "upgrade_item_ui.h"
#include "upgrade_tree.h"

struct UpgradeVisit {
    int tab;  // the kind of stars
    static constexpr const char* scene = "UpgradeScene";
};

// Where the player spends his stars: a tab for each kind of star, its tree, and what the chosen step does.
class UpgradeScene : public ScreenOf<UpgradeVisit> {
public:
    Ref<ToggleGroup> toggleGroup;  // the steps
    Ref<Node> step;                // their template
    std::vector<Ref<Image>> heads;
    std::vector<Ref<Node>> locks;  // both by line
    std::vector<std::string> stars;
    std::vector<std::string> towerHeads, powerUpHeads;
    std::vector<std::string> towerIcons, powerUpIcons, purpleIcons;  // by line and step
    Ref<Image> upgradeIcon, upgradeStarIcon, totalStarIcon;
    Ref<Text> upgradeNameLb, upgradeDetailLb, upgradeStarLb, totalStarLb, crystalLb, unlockPriceLb;
    Ref<Node> starPanel, pricePanel, crystalPanel, unlockPanel;
    Ref<Button> btnUpgrade, btnReset;
    FIELDS(Screen, toggleGroup, step, heads, locks, stars, towerHeads, powerUpHeads, towerIcons, powerUpIcons,
           purpleIcons, upgradeIcon, upgradeStarIcon, totalStarIcon, upgradeNameLb, upgradeDetailLb, upgradeStarLb,
           totalStarLb, crystalLb, unlockPriceLb, starPanel, pricePanel, crystalPanel, unlockPanel, btnUpgrade,
           btnReset)
    OPERATIONS(Screen, SelectTab, SelectStep, OnClickBtnUpgrade, OnClickBtnReset, OnClickBtnUnlock, OnClickBtnInfo)

    void OnOpen() override;
    void OnSet(const UpgradeVisit& visit) override;
    void Refresh() override;
    void SelectTab(int tab);
    void SelectStep(int index);  // line by line
    void OnClickBtnUpgrade();
    void OnClickBtnReset();
    void OnClickBtnUnlock();
    void OnClickBtnInfo();

private:
    void ShowStep();
    const std::vector<std::string>& Icons() const;
    const UpgradeTree* m_tree = nullptr;
    std::vector<Ref<UpgradeItemUI>> m_steps;
    std::array<int, 3> m_chosen{};  // the step, by tab
    int m_tab = 0, m_line = 0, m_step = 0;
};
