#include "upgrade_tree.h"

#include "base/types/item_type.h"
#include "design/texts/phrases.h"
#include "player/money.h"
#include "player/profile.h"

struct UpgradeTree::Kind {
    const char* texts;
    int (Money::*stars)() const;
    int (Money::*starsWon)() const;
    std::vector<Upgrade> Progress::*lines;
    const DesignTable<UpgradeItemData>& costs;
    std::string (*fill)(int line, int step, const std::string& plainText);  // with the numbers of this step
    Event<>& bought;
    std::vector<bool> Progress::*unlocked = nullptr;           // none: all lines are open
    const DesignTable<ValueRow<int>>* unlockPrices = nullptr;  // in crystals
    const char* source = "";                                   // in the statistics
};

static std::string FillSilver(int line, int step, const std::string& plainText) {
    const auto row = Tables::upgrades[line];
    return row ? row->GetDescription(step, plainText) : plainText;
}
const UpgradeTree& UpgradeTree::Silver() {
    static const Kind kind{.texts = "upgrade",
                           .stars = &Money::StarUpgrade,
                           .starsWon = &Money::Star,
                           .lines = &Progress::towerUpgrades,
                           .costs = Tables::silverSteps,
                           .fill = FillSilver,
                           .bought = BoughtForSilver};
    static const UpgradeTree tree(kind);
    return tree;
}

static const DesignTable itemUnlockPrices("UpgradeDataLoader/powerUpUpgradeUnlockPrice", Values<int>("price"), 5);
static std::string FillGold(int line, int step, const std::string& plainText) {
    const Rows<PowerUpUpgradeData>& steps = Tables::itemUpgrades[line]->rows;
    return size_t(step) < steps.size() ? steps[size_t(step)]->GetDescription(step, plainText) : plainText;
}
const UpgradeTree& UpgradeTree::Gold() {
    static const Kind kind{.texts = "power_up_upgrade",
                           .stars = &Money::NightmareStarUpgrade,
                           .starsWon = &Money::NightmareStar,
                           .lines = &Progress::powerUpUpgrades,
                           .costs = Tables::goldSteps,
                           .fill = FillGold,
                           .bought = BoughtForGold,
                           .unlocked = &Progress::unlockPowerUpUpgrade,
                           .unlockPrices = &itemUnlockPrices,
                           .source = "upgrade_power_up"};
    static const UpgradeTree tree(kind);
    return tree;
}

static const DesignTable violetUnlockPrices("UpgradeDataLoader/towerUpgradeUnlockPurplePrice", Values<int>("price"), 5);
static std::string FillViolet(int line, int step, const std::string& plainText) {
    const auto row = Tables::violetUpgrades[line];
    return row ? row->GetDescription(step, plainText) : plainText;
}
const UpgradeTree& UpgradeTree::Violet() {
    static const Kind kind{.texts = "tower_upgrade_purple",
                           .stars = &Money::HellStarUpgrade,
                           .starsWon = &Money::HellStar,
                           .lines = &Progress::towerUpgradesStarPurple,
                           .costs = Tables::violetSteps,
                           .fill = FillViolet,
                           .bought = BoughtForViolet,
                           .unlocked = &Progress::unlockTowerUpgradeStarPurple,
                           .unlockPrices = &violetUnlockPrices,
                           .source = "upgrade_purple"};
    static const UpgradeTree tree(kind);
    return tree;
}

int UpgradeTree::Stars() const { return (Profile<Money>().*m_kind.stars)(); }
int UpgradeTree::StarsWon() const { return (Profile<Money>().*m_kind.starsWon)(); }
std::vector<Upgrade>& UpgradeTree::Lines() const { return Profile<Progress>().*m_kind.lines; }
std::vector<bool>* UpgradeTree::Unlocked() const {
    return m_kind.unlocked ? &(Profile<Progress>().*m_kind.unlocked) : nullptr;
}

int UpgradeTree::Level(int line) const {
    const auto& lines = Lines();
    return size_t(line) < lines.size() ? lines[size_t(line)].level : 0;
}

int UpgradeTree::Cost(int line, int step) const {
    const auto row = m_kind.costs[line];
    return row ? row->GetStarFromIndex(step) : -1;
}

bool UpgradeTree::CanUpgrade(int line) const {
    const int cost = Cost(line, Level(line));
    return cost > 0 && cost <= Stars() && !IsLocked(line) && size_t(line) < Lines().size();
}

int UpgradeTree::FirstToBuy() const {
    for (int line = 0; line < LINES; ++line)
        if (CanUpgrade(line) ||
            (IsLocked(line) && Cost(line, 0) <= Stars() && float(UnlockPrice(line)) <= Profile<Money>().Crystal()))
            return line * STEPS + Level(line);
    return -1;
}

bool UpgradeTree::IsStarted() const {
    return std::ranges::any_of(Lines(), [](const Upgrade& line) { return line.level > 0; });
}

bool UpgradeTree::IsLocked(int line) const {
    const std::vector<bool>* open = Unlocked();
    return open && (size_t(line) >= open->size() || !(*open)[size_t(line)]);
}

int UpgradeTree::UnlockPrice(int line) const { return m_kind.unlockPrices ? (*m_kind.unlockPrices)[line]->value : 0; }

static std::string KeyOf(const char* texts, const char* what, int line, int step) {
    return std::string(texts) + what + std::to_string(line) + "_" + std::to_string(step);
}
std::string UpgradeTree::Name(int line, int step) const {
    return Phrases::GetText(KeyOf(m_kind.texts, "/upgrade_name_", line, step));
}
std::string UpgradeTree::Description(int line, int step) const {
    return m_kind.fill(line, step, Ui::Get().texts.Get(KeyOf(m_kind.texts, "/upgrade_description_", line, step)));
}

// The stars that are left follow from the levels.
static void StoreStars() {
    Profile<Money>().RefreshData();
    Profile<Progress>().SaveSoon();
    Profile<Money>().SaveSoon();
}

bool UpgradeTree::OnClickUpgrade(int line) const {
    if (!CanUpgrade(line)) return false;
    ++Lines()[size_t(line)].level;
    StoreStars();
    m_kind.bought.RaiseGuarded();
    return true;
}

void UpgradeTree::OnClickReset() const {
    for (Upgrade& line : Lines()) line.level = 0;
    StoreStars();
}

bool UpgradeTree::OnClickUnlock(int line) const {
    std::vector<bool>* open = Unlocked();
    if (!open || size_t(line) >= open->size() || (*open)[size_t(line)]) return false;
    if (!Profile<Money>().Pay({0, UnlockPrice(line), int(ItemType::Crystal)}, m_kind.source)) return false;
    (*open)[size_t(line)] = true;
    Profile<Progress>().SaveSoon();
    return true;
}
