#pragma once
#include "screens/screen.h"
#include "ui/button.h"
#include "ui/toggle_group.h"
#include "upgrade_item_ui.h"
#include "upgrade_tree.h"

struct UpgradeSceneParams {
    int tab;  // 0: silver, 1: gold, 2: violet stars
    static constexpr const char* scene = "UpgradeScene";
};

// Where the player spends stars: a tab for each type of star with its upgrade tree, and the details of the selected
// step.
class UpgradeScene : public ScreenWithData<UpgradeSceneParams> {
public:
    Ref<ToggleGroup> toggleGroup;  // the steps
    Ref<Node> stepTemplate;
    std::vector<Ref<Image>> lineIcons;
    std::vector<Ref<Node>> locks;  // by line, like lineIcons
    std::vector<std::string> starSprites;
    std::vector<std::string> towerLineSprites, powerUpLineSprites;
    std::vector<std::string> towerIcons, powerUpIcons, purpleIcons;  // by line and step
    Ref<Image> upgradeIcon, upgradeStarIcon, totalStarIcon;
    Ref<Text> upgradeNameLb, upgradeDetailLb, upgradeStarLb, totalStarLb, crystalLb, unlockPriceLb;
    Ref<Node> starPanel, pricePanel, crystalPanel, unlockPanel;
    Ref<Button> btnUpgrade, btnReset;
    FIELDS(Screen, toggleGroup, stepTemplate, lineIcons, locks, starSprites, towerLineSprites, powerUpLineSprites,
           towerIcons, powerUpIcons, purpleIcons, upgradeIcon, upgradeStarIcon, totalStarIcon, upgradeNameLb,
           upgradeDetailLb, upgradeStarLb, totalStarLb, crystalLb, unlockPriceLb, starPanel, pricePanel, crystalPanel,
           unlockPanel, btnUpgrade, btnReset)
    OPERATIONS(Screen, SelectTab, SelectStep, OnClickBtnUpgrade, OnClickBtnReset, OnClickBtnUnlock, OnClickBtnInfo)

    void OnOpen() override;
    void OnOpenWith(const UpgradeSceneParams& params) override;
    void Refresh() override;
    void SelectTab(int tab);
    void SelectStep(int index);  // index: line * STEPS + step
    void OnClickBtnUpgrade();
    void OnClickBtnReset();
    void OnClickBtnUnlock();
    void OnClickBtnInfo();

private:
    void ShowStep();
    const std::vector<std::string>& Icons() const;
    const UpgradeTree* m_tree = nullptr;
    std::vector<Ref<UpgradeItemUI>> m_steps;
    std::array<int, 3> m_selectedSteps{};  // by tab
    int m_tab = 0, m_line = 0, m_step = 0;
};
