#include "upgrade_scene.h"

#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "hud/defeat_advice.h"
#include "player/money.h"
#include "player/profile.h"
#include "screens/popups.h"

REGISTER_COMPONENT(UpgradeScene)

static const HubHooks::Button upgradesButton(5, HubHooks::ROOMS, "WorldMap/Upgrades");
static constexpr const UpgradeTree& (*kTrees[])() = {UpgradeTree::Silver, UpgradeTree::Gold, UpgradeTree::Violet};
static bool HasNews(const UpgradeTree& (*tree)()) { return tree().FirstToBuy() >= 0; }
static const HubHooks::Badge upgrades(BadgeType::Upgrade, [] { return int(std::ranges::any_of(kTrees, HasNews)); });

static int StarsToSpend() { return HasNews(UpgradeTree::Silver) ? UpgradeTree::Silver().Stars() : 0; }
static const DefeatAdvice stars(10, {"popup/defeat_stars", "UI/star_silver", "UpgradeScene", StarsToSpend});

// The mark on the way here means the first tab with something to buy, and there the first such step.
void UpgradeScene::OnOpen() {
    const auto* tree = std::ranges::find_if(kTrees, HasNews);
    OnSet({tree == std::end(kTrees) ? 0 : int(tree - kTrees)});
}

void UpgradeScene::OnSet(const UpgradeVisit& visit) {
    for (int i = 0; i < UpgradeTree::LINES * UpgradeTree::STEPS; ++i) {
        Node& cell = Instantiate(*step, &toggleGroup->GetNode());
        cell.name = "Step_" + std::to_string(i);
        m_steps.push_back(cell.Get<UpgradeItemUI>());
    }
    std::ranges::transform(kTrees, m_chosen.begin(), [](auto* tree) { return std::max(tree().FirstToBuy(), 0); });
    SelectTab(0);
    GetNode().Find("Tabs")->Get<ToggleGroup>()->Choose(visit.tab);
}

void UpgradeScene::SelectTab(int tab) {
    m_tab = tab;
    m_tree = &kTrees[size_t(tab)]();
    toggleGroup->Choose(m_chosen[size_t(tab)]);
    Refresh();
}

const std::vector<std::string>& UpgradeScene::Icons() const {
    return m_tab == 0 ? towerIcons : m_tab == 1 ? powerUpIcons : purpleIcons;
}

void UpgradeScene::Refresh() {
    const std::string& star = stars[size_t(m_tab)];
    for (int line = 0; line < UpgradeTree::LINES; ++line) {
        const bool isLocked = m_tree->IsLocked(line);
        heads[size_t(line)]->sprite = (m_tab == 1 ? powerUpHeads : towerHeads)[size_t(line)];
        heads[size_t(line)]->grey = isLocked;
        locks[size_t(line)]->SetActive(isLocked);
        const int level = isLocked ? -1 : m_tree->Level(line);
        for (int i = 0; i < UpgradeTree::STEPS; ++i) {
            const size_t index = size_t(line * UpgradeTree::STEPS + i);
            m_steps[index]->SetData(Icons()[index], star, m_tree->Cost(line, i), i < level,
                                    i == level && m_tree->CanUpgrade(line));
        }
    }
    totalStarIcon->sprite = upgradeStarIcon->sprite = star;
    totalStarLb->Write(std::to_string(m_tree->Stars()) + " / " + std::to_string(m_tree->StarsWon()));
    crystalLb->Write(std::to_string(int(Profile<Money>().Crystal())));
    btnReset->interactable = m_tree->IsStarted();
    ShowStep();
}

void UpgradeScene::SelectStep(int index) {
    if (index < 0) return;
    m_chosen[size_t(m_tab)] = index;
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
    upgradeNameLb->Write(m_tree->Name(m_line, m_step));
    upgradeDetailLb->Write(m_tree->Description(m_line, m_step));
    upgradeStarLb->Write(std::to_string(m_tree->Cost(m_line, m_step)));
    unlockPriceLb->Write(std::to_string(m_tree->UnlockPrice(m_line)));
    btnUpgrade->interactable = canBuy;

    starPanel->SetActive(!isLocked);
    pricePanel->SetActive(!isLocked && m_step >= level);
    btnUpgrade->GetNode().SetActive(!isLocked);
    btnReset->GetNode().SetActive(!isLocked);
    crystalPanel->SetActive(isLocked);
    unlockPanel->SetActive(isLocked);
}

void UpgradeScene::OnClickBtnUpgrade() {
    if (m_step == m_tree->Level(m_line)) m_tree->OnClickUpgrade(m_line);
}

void UpgradeScene::OnClickBtnReset() { m_tree->OnClickReset(); }

void UpgradeScene::OnClickBtnUnlock() {
    if (!m_tree->OnClickUnlock(m_line)) return;
    Popups::Tell(Phrases::GetText("worldmap/unlock") + " " + Phrases::GetText("default/success"));
}

void UpgradeScene::OnClickBtnInfo() { Popups::Explain(Phrases::GetText("upgrade/upgrade_rule")); }
