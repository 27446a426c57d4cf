#include "upgrade_tree.h"

#include "base/types/item_type.h"
#include "design/texts/phrases.h"
#include "player/base_user.h"
#include "player/money.h"

int UpgradeTree::Level(int line) const {
    const auto& lines = Lines();
    return size_t(line) < lines.size() ? lines[size_t(line)].level : 0;
}

int UpgradeTree::Cost(int line, int step) const {
    const auto row = m_design.costs[line];
    return row ? row->GetStarFromIndex(step) : -1;
}

bool UpgradeTree::CanUpgrade(int line) const {
    const int cost = Cost(line, Level(line));
    return cost > 0 && cost <= Stars() && !IsLocked(line) && size_t(line) < Lines().size();
}

bool UpgradeTree::IsStarted() const {
    return std::ranges::any_of(Lines(), [](const Upgrade& line) { return line.level > 0; });
}

bool UpgradeTree::IsLocked(int line) const {
    const std::vector<bool>* open = Unlocked();
    return open && (size_t(line) >= open->size() || !(*open)[size_t(line)]);
}

int UpgradeTree::UnlockPrice(int line) const {
    return m_design.unlockPrices ? (*m_design.unlockPrices)[line]->value : 0;
}

static std::string KeyOf(const char* texts, const char* what, int line, int step) {
    return std::string(texts) + what + std::to_string(line) + "_" + std::to_string(step);
}
std::string UpgradeTree::Name(int line, int step) const {
    return Phrases::GetText(KeyOf(m_design.texts, "/upgrade_name_", line, step));
}
std::string UpgradeTree::Description(int line, int step) const {
    return Fill(line, step, Ui::Get().texts.Get(KeyOf(m_design.texts, "/upgrade_description_", line, step)));
}

// The stars that are left follow from the levels.
static void StoreStars() {
    Profile<Money>().RefreshData();
    Profile<Progress>().SaveSoon();
    Profile<Money>().SaveSoon();
}

bool UpgradeTree::OnClickUpgrade(int line) {
    if (!CanUpgrade(line)) return false;
    ++Lines()[size_t(line)].level;
    StoreStars();
    m_design.bought.RaiseGuarded();
    return true;
}

void UpgradeTree::OnClickReset() {
    for (Upgrade& line : Lines()) line.level = 0;
    StoreStars();
}

bool UpgradeTree::OnClickUnlock(int line) {
    std::vector<bool>* open = Unlocked();
    if (!open || size_t(line) >= open->size() || (*open)[size_t(line)]) return false;
    if (!Profile<Money>().Pay({0, UnlockPrice(line), int(ItemType::Crystal)}, m_design.source)) return false;
    (*open)[size_t(line)] = true;
    Profile<Progress>().SaveSoon();
    return true;
}

// ---- Towers and heroes, for silver stars
UpgradeTowerPanel::UpgradeTowerPanel() : UpgradeTree({"upgrade", Tables::silverSteps, BoughtForSilver}) {}
int UpgradeTowerPanel::Stars() const { return Profile<Money>().StarUpgrade(); }
int UpgradeTowerPanel::StarsWon() const { return Profile<Money>().Star(); }
std::vector<Upgrade>& UpgradeTowerPanel::Lines() const { return Profile<Progress>().towerUpgrades; }
std::string UpgradeTowerPanel::Fill(int line, int step, const std::string& plainText) const {
    const auto row = Tables::upgrades[line];
    return row ? row->GetDescription(step, plainText) : plainText;
}

// ---- Power items, for gold stars
static const DesignTable itemUnlockPrices("UpgradeDataLoader/powerUpUpgradeUnlockPrice", Values<int>("price"), 5);
UpgradePowerUpPanel::UpgradePowerUpPanel()
    : UpgradeTree({"power_up_upgrade", Tables::goldSteps, BoughtForGold, &itemUnlockPrices, "upgrade_power_up"}) {}
int UpgradePowerUpPanel::Stars() const { return Profile<Money>().NightmareStarUpgrade(); }
int UpgradePowerUpPanel::StarsWon() const { return Profile<Money>().NightmareStar(); }
std::vector<Upgrade>& UpgradePowerUpPanel::Lines() const { return Profile<Progress>().powerUpUpgrades; }
std::vector<bool>* UpgradePowerUpPanel::Unlocked() const { return &Profile<Progress>().unlockPowerUpUpgrade; }
std::string UpgradePowerUpPanel::Fill(int line, int step, const std::string& plainText) const {
    const Rows<PowerUpUpgradeData>& steps = Tables::itemUpgrades[line]->rows;
    return size_t(step) < steps.size() ? steps[size_t(step)]->GetDescription(step, plainText) : plainText;
}

// ---- Towers and heroes once more, for violet stars
static const DesignTable violetUnlockPrices("UpgradeDataLoader/towerUpgradeUnlockPurplePrice", Values<int>("price"), 5);
UpgradeTowerPurplePanel::UpgradeTowerPurplePanel()
    : UpgradeTree(
          {"tower_upgrade_purple", Tables::violetSteps, BoughtForViolet, &violetUnlockPrices, "upgrade_purple"}) {}
int UpgradeTowerPurplePanel::Stars() const { return Profile<Money>().HellStarUpgrade(); }
int UpgradeTowerPurplePanel::StarsWon() const { return Profile<Money>().HellStar(); }
std::vector<Upgrade>& UpgradeTowerPurplePanel::Lines() const { return Profile<Progress>().towerUpgradesStarPurple; }
std::vector<bool>* UpgradeTowerPurplePanel::Unlocked() const {
    return &Profile<Progress>().unlockTowerUpgradeStarPurple;
}
std::string UpgradeTowerPurplePanel::Fill(int line, int step, const std::string& plainText) const {
    const auto row = Tables::violetUpgrades[line];
    return row ? row->GetDescription(step, plainText) : plainText;
}
