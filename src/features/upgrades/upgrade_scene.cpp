#include "upgrade_scene.h"

#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "hud/defeat_advice.h"
#include "player/money.h"
#include "player/profile.h"
#include "screens/popups.h"

REGISTER_COMPONENT(UpgradeScene)

static const HubHooks::Button upgradesButton(5, HubHooks::BOTTOM, "WorldMap/Upgrades");
static constexpr const UpgradeTree& (*kTrees[])() = {UpgradeTree::Silver, UpgradeTree::Gold, UpgradeTree::Violet};
static bool CanBuyAny(const UpgradeTree& (*tree)()) { return tree().FindAffordableStep() >= 0; }
static const HubHooks::Badge upgrades(BadgeType::Upgrade, [] { return int(std::ranges::any_of(kTrees, CanBuyAny)); });

static int StarsToSpend() { return CanBuyAny(UpgradeTree::Silver) ? UpgradeTree::Silver().Stars() : 0; }
static const DefeatAdvice stars(10, {"popup/defeat_stars", "UI/star_silver", "UpgradeScene", StarsToSpend});

// Opens the first tab with a step that can be bought, since the badge on the world map has announced one.
void UpgradeScene::OnOpen() {
    const auto* tree = std::ranges::find_if(kTrees, CanBuyAny);
    OnOpenWith({tree == std::end(kTrees) ? 0 : int(tree - kTrees)});
}

void UpgradeScene::OnOpenWith(const UpgradeSceneParams& params) {
    for (int i = 0; i < UpgradeTree::LINES * UpgradeTree::STEPS; ++i) {
        Node& cell = Instantiate(*stepTemplate, &toggleGroup->GetNode());
        cell.name = "Step_" + std::to_string(i);
        m_steps.push_back(cell.Get<UpgradeItemUI>());
    }
    std::ranges::transform(kTrees, m_selectedSteps.begin(),
                           [](auto* tree) { return std::max(tree().FindAffordableStep(), 0); });
    SelectTab(0);
    GetNode().Find("Tabs")->Get<ToggleGroup>()->Select(params.tab);
}

void UpgradeScene::SelectTab(int tab) {
    m_tab = tab;
    m_tree = &kTrees[size_t(tab)]();
    toggleGroup->Select(m_selectedSteps[size_t(tab)]);
    Refresh();
}

const std::vector<std::string>& UpgradeScene::Icons() const {
    return m_tab == 0 ? towerIcons : m_tab == 1 ? powerUpIcons : purpleIcons;
}

void UpgradeScene::Refresh() {
    const std::string& star = starSprites[size_t(m_tab)];
    for (int line = 0; line < UpgradeTree::LINES; ++line) {
        const bool isLocked = m_tree->IsLocked(line);
        lineIcons[size_t(line)]->sprite = (m_tab == 1 ? powerUpLineSprites : towerLineSprites)[size_t(line)];
        lineIcons[size_t(line)]->grey = isLocked;
        locks[size_t(line)]->SetActive(isLocked);
        const int level = isLocked ? -1 : m_tree->Level(line);
        for (int i = 0; i < UpgradeTree::STEPS; ++i) {
            const size_t index = size_t(line * UpgradeTree::STEPS + i);
            m_steps[index]->SetData(Icons()[index], star, m_tree->Cost(line, i), i < level,
                                    i == level && m_tree->CanUpgrade(line));
        }
    }
    totalStarIcon->sprite = upgradeStarIcon->sprite = star;
    totalStarLb->SetText(std::to_string(m_tree->Stars()) + " / " + std::to_string(m_tree->StarsEarned()));
    crystalLb->SetText(std::to_string(int(Profile<Money>().Crystals())));
    btnReset->interactable = m_tree->HasBoughtAny();
    ShowStep();
}

void UpgradeScene::SelectStep(int index) {
    if (index < 0) return;
    m_selectedSteps[size_t(m_tab)] = index;
    m_line = index / UpgradeTree::STEPS;
    m_step = index % UpgradeTree::STEPS;
    ShowStep();
}

void UpgradeScene::ShowStep() {
    const bool isLocked = m_tree->IsLocked(m_line);
    const int level = isLocked ? -1 : m_tree->Level(m_line);
    const bool canBuy = m_step == level && m_tree->CanUpgrade(m_line);
    upgradeIcon->sprite = Icons()[size_t(m_line * UpgradeTree::STEPS + m_step)];
    upgradeIcon->grey = m_step >= level && !canBuy;
    upgradeNameLb->SetText(m_tree->Name(m_line, m_step));
    upgradeDetailLb->SetText(m_tree->Description(m_line, m_step));
    upgradeStarLb->SetText(std::to_string(m_tree->Cost(m_line, m_step)));
    unlockPriceLb->SetText(std::to_string(m_tree->UnlockPrice(m_line)));
    btnUpgrade->interactable = canBuy;

    starPanel->SetActive(!isLocked);
    pricePanel->SetActive(!isLocked && m_step >= level);
    btnUpgrade->GetNode().SetActive(!isLocked);
    btnReset->GetNode().SetActive(!isLocked);
    crystalPanel->SetActive(isLocked);
    unlockPanel->SetActive(isLocked);
}

void UpgradeScene::OnClickBtnUpgrade() {
    if (m_step == m_tree->Level(m_line)) m_tree->BuyNextStep(m_line);
}

void UpgradeScene::OnClickBtnReset() { m_tree->Reset(); }

void UpgradeScene::OnClickBtnUnlock() {
    if (!m_tree->UnlockLine(m_line)) return;
    Popups::Notify(Phrases::GetText("worldmap/unlock") + " " + Phrases::GetText("default/success"));
}

void UpgradeScene::OnClickBtnInfo() { Popups::ShowMessage(Phrases::GetText("upgrade/upgrade_rule")); }
