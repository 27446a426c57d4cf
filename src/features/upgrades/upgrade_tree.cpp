#include "upgrade_tree.h"

#include "base/types/item_type.h"
#include "design/texts/phrases.h"
#include "player/money.h"
#include "player/profile.h"

struct UpgradeTree::Config {
    const char* texts;
    int (Money::*stars)() const;
    int (Money::*starsEarned)() const;
    std::vector<Upgrade> Progress::*lines;
    const DesignTable<UpgradeCostData>& costs;
    std::string (*formatDescription)(int line, int step,
                                     const std::string& plainText);  // fills in the numbers of the step
    Event<>& bought;
    std::vector<bool> Progress::*unlocked = nullptr;           // null: all lines are open
    const DesignTable<ValueRow<int>>* unlockPrices = nullptr;  // in crystals
    const char* source = "";                                   // for the analytics
};

static std::string FormatSilver(int line, int step, const std::string& plainText) {
    const auto row = Tables::silverUpgrades[line];
    return row ? row->GetDescription(step, plainText) : plainText;
}
const UpgradeTree& UpgradeTree::Silver() {
    static const Config config{.texts = "upgrade",
                               .stars = &Money::RemainingNormalStars,
                               .starsEarned = &Money::NormalStars,
                               .lines = &Progress::towerUpgrades,
                               .costs = Tables::silverUpgradeCosts,
                               .formatDescription = FormatSilver,
                               .bought = BoughtForSilver};
    static const UpgradeTree tree(config);
    return tree;
}

static const DesignTable itemUnlockPrices("UpgradeDataLoader/powerUpUpgradeUnlockPrice", ValueColumn<int>("price"), 5);
static std::string FormatGold(int line, int step, const std::string& plainText) {
    const Rows<PowerItemUpgradeData>& steps = Tables::powerItemUpgrades[line]->rows;
    return size_t(step) < steps.size() ? steps[size_t(step)]->GetDescription(plainText) : plainText;
}
const UpgradeTree& UpgradeTree::Gold() {
    static const Config config{.texts = "power_up_upgrade",
                               .stars = &Money::RemainingNightmareStars,
                               .starsEarned = &Money::NightmareStars,
                               .lines = &Progress::powerItemUpgrades,
                               .costs = Tables::goldUpgradeCosts,
                               .formatDescription = FormatGold,
                               .bought = BoughtForGold,
                               .unlocked = &Progress::unlockedPowerItemUpgrades,
                               .unlockPrices = &itemUnlockPrices,
                               .source = "upgrade_power_up"};
    static const UpgradeTree tree(config);
    return tree;
}

static const DesignTable violetUnlockPrices("UpgradeDataLoader/towerUpgradeUnlockPurplePrice",
                                            ValueColumn<int>("price"), 5);
static std::string FormatViolet(int line, int step, const std::string& plainText) {
    const auto row = Tables::purpleUpgrades[line];
    return row ? row->GetDescription(step, plainText) : plainText;
}
const UpgradeTree& UpgradeTree::Violet() {
    static const Config config{.texts = "tower_upgrade_purple",
                               .stars = &Money::RemainingHellStars,
                               .starsEarned = &Money::HellStars,
                               .lines = &Progress::purpleTowerUpgrades,
                               .costs = Tables::purpleUpgradeCosts,
                               .formatDescription = FormatViolet,
                               .bought = BoughtForViolet,
                               .unlocked = &Progress::unlockedPurpleTowerUpgrades,
                               .unlockPrices = &violetUnlockPrices,
                               .source = "upgrade_purple"};
    static const UpgradeTree tree(config);
    return tree;
}

int UpgradeTree::Stars() const { return (Profile<Money>().*m_config.stars)(); }
int UpgradeTree::StarsEarned() const { return (Profile<Money>().*m_config.starsEarned)(); }
std::vector<Upgrade>& UpgradeTree::Lines() const { return Profile<Progress>().*m_config.lines; }
std::vector<bool>* UpgradeTree::UnlockedLines() const {
    return m_config.unlocked ? &(Profile<Progress>().*m_config.unlocked) : nullptr;
}

int UpgradeTree::Level(int line) const {
    const auto& lines = Lines();
    return size_t(line) < lines.size() ? lines[size_t(line)].level : 0;
}

int UpgradeTree::Cost(int line, int step) const {
    const auto row = m_config.costs[line];
    return row ? row->StarCost(step) : -1;
}

bool UpgradeTree::CanUpgrade(int line) const {
    const int cost = Cost(line, Level(line));
    return cost > 0 && cost <= Stars() && !IsLocked(line) && size_t(line) < Lines().size();
}

int UpgradeTree::FindAffordableStep() const {
    for (int line = 0; line < LINES; ++line)
        if (CanUpgrade(line) ||
            (IsLocked(line) && Cost(line, 0) <= Stars() && float(UnlockPrice(line)) <= Profile<Money>().Crystals()))
            return line * STEPS + Level(line);
    return -1;
}

bool UpgradeTree::HasBoughtAny() const {
    return std::ranges::any_of(Lines(), [](const Upgrade& line) { return line.level > 0; });
}

bool UpgradeTree::IsLocked(int line) const {
    const std::vector<bool>* unlocked = UnlockedLines();
    return unlocked && (size_t(line) >= unlocked->size() || !(*unlocked)[size_t(line)]);
}

int UpgradeTree::UnlockPrice(int line) const {
    return m_config.unlockPrices ? (*m_config.unlockPrices)[line]->value : 0;
}

static std::string KeyOf(const char* texts, const char* what, int line, int step) {
    return std::string(texts) + what + std::to_string(line) + "_" + std::to_string(step);
}
std::string UpgradeTree::Name(int line, int step) const {
    return Phrases::GetText(KeyOf(m_config.texts, "/upgrade_name_", line, step));
}
std::string UpgradeTree::Description(int line, int step) const {
    return m_config.formatDescription(line, step,
                                      Ui::Get().texts.Get(KeyOf(m_config.texts, "/upgrade_description_", line, step)));
}

// RefreshData calculates the remaining stars from the levels.
static void SaveStars() {
    Profile<Money>().RefreshData();
    Profile<Progress>().SaveSoon();
    Profile<Money>().SaveSoon();
}

bool UpgradeTree::BuyNextStep(int line) const {
    if (!CanUpgrade(line)) return false;
    ++Lines()[size_t(line)].level;
    SaveStars();
    m_config.bought.RaiseGuarded();
    return true;
}

void UpgradeTree::Reset() const {
    for (Upgrade& line : Lines()) line.level = 0;
    SaveStars();
}

bool UpgradeTree::UnlockLine(int line) const {
    std::vector<bool>* unlocked = UnlockedLines();
    if (!unlocked || size_t(line) >= unlocked->size() || (*unlocked)[size_t(line)]) return false;
    if (!Profile<Money>().Pay({0, UnlockPrice(line), int(ItemType::Crystal)}, m_config.source)) return false;
    (*unlocked)[size_t(line)] = true;
    Profile<Progress>().SaveSoon();
    return true;
}
