#include "money.h"

#include "analytics_data.h"
#include "base/build_settings.h"
#include "base/kest_analytics.h"
#include "base/local_storage.h"
#include "base/sound/sound_manager.h"
#include "base/types/item_type.h"
#include "design/goods/vip_service.h"
#include "design/texts/phrases.h"
#include "design/upgrades/upgrade_cost_data.h"
#include "design/upgrades/upgrade_tables.h"
#include "grant_handler.h"
#include "player_dialogs.h"
#include "profile.h"
#include "progress.h"
#include "rewards.h"

#include <cmath>

void Money::DescribeSaved(SavedFields& saved) {
    saved("g", m_gem), saved("0", m_crystal), saved("1", m_runeKeyNumber), saved("2", m_isInitRuneKey),
        saved("3", m_vip);
    saved("4", m_vipPoint), saved("5", m_ancientCoin);
    saved.WriteOnly("HellStar", m_hellStar), saved.WriteOnly("AncientCoin", AncientCoins());
}

void Money::InitData() {
    const BuildSettings& build = BuildSettings::Instance();
    m_gem = float(build.initialGem);
    m_crystal = float(build.initialCrystal);
    m_runeKeyNumber = float(build.initialRuneKey);
}

void Money::ApplyStored(Record* stored) {
    if (!dynamic_cast<Money*>(stored)) return;
    Section::ApplyStored(stored);
    constexpr float kMax = 2e9f;  // balances must also fit into an int
    for (float* balance : {&m_gem, &m_crystal, &m_vip, &m_vipPoint}) *balance = std::clamp(*balance, 0.0f, kMax);
    for (float* balance : {&m_runeKeyNumber, &m_ancientCoin}) *balance = std::clamp(*balance, -kMax, kMax);
    if (!m_isInitRuneKey) m_runeKeyNumber = float(BuildSettings::Instance().initialRuneKey);
    m_isInitRuneKey = true;
    lastShownVipLevel = m_vip;
}

// ---- Balances

void Money::SetGems(float value) {
    if (value < m_gem) GemsSpent.RaiseGuarded(int(std::lrint(m_gem - value)));
    m_gem = value;
    Profile<AnalyticsData>().RecordGems(value);
    Changed.RaiseGuarded();
}

void Money::SetCrystals(float value) {
    if (value < m_crystal) CrystalsSpent.RaiseGuarded(int(std::lrint(m_crystal - value)));
    m_crystal = value;
    Profile<AnalyticsData>().RecordCrystals(value);
    Changed.RaiseGuarded();
}

void Money::SetRuneKeys(float value) {
    m_runeKeyNumber = value;
    m_isInitRuneKey = true;
    Profile<AnalyticsData>().RecordRuneKeys(value);
    Changed.RaiseGuarded();
}

void Money::AddAncientCoins(int number) {
    m_ancientCoin += float(number);
    Profile<AnalyticsData>().RecordAncientCoins(AncientCoins());
    Changed.RaiseGuarded();
}

// ---- Stars

void Money::SetStars(int& member, int value) {
    member = value;
    Changed.RaiseGuarded();
}

static int CountSpentStars(const std::vector<Upgrade>& tree, const DesignTable<UpgradeCostData>& prices) {
    int sum = 0;
    for (size_t i = 0; i < tree.size(); ++i)
        if (const auto row = prices[int(i)])
            for (int step = 0; step < tree[i].level; ++step) sum += row->StarCost(step);
    return sum;
}
int Money::SpentNormalStars() const {
    return CountSpentStars(Profile<Progress>().towerUpgrades, Tables::silverUpgradeCosts);
}
int Money::SpentNightmareStars() const {
    return CountSpentStars(Profile<Progress>().powerItemUpgrades, Tables::goldUpgradeCosts);
}
int Money::SpentHellStars() const {
    return CountSpentStars(Profile<Progress>().purpleTowerUpgrades, Tables::purpleUpgradeCosts);
}

void Money::CountStars() {
    const Progress& progress = Profile<Progress>();
    maxStars =
        std::min(BuildSettings::Instance().limitNumberMap, int(progress.maps.size())) * ConfigMap::MaxNormalStars;
    SetNormalStars(progress.CountNormalStars());
    SetNightmareStars(progress.CountNightmareStars());
    SetHellStars(progress.CountHellStars());
    m_starRemain = m_star - SpentNormalStars();
    m_nightmareStarRemain = m_nightmareStar - SpentNightmareStars();
    m_hellStarRemain = m_hellStar - SpentHellStars();
}

void Money::RefreshData() {
    CountStars();
    if (m_starRemain < 0 || m_nightmareStarRemain < 0 || m_hellStarRemain < 0) {
        LogError("[Upgrade] Remaining tower star upgrade: " + std::to_string(m_starRemain) +
                 "\nRemaining power up star upgrade: " + std::to_string(m_nightmareStarRemain) +
                 "\nTotal star normal: " + std::to_string(m_star) +
                 "\nTotal star nightmare: " + std::to_string(m_nightmareStar));
        Profile<Progress>().ResetUpgrades();  // returns all stars to the player
        CountStars();
        Profile<Progress>().SaveSoon();
    }
    for (float* balance : {&m_gem, &m_crystal, &m_runeKeyNumber, &m_vip, &m_vipPoint}) *balance = std::trunc(*balance);
}

// ---- VIP

float Money::VipLevel() const { return std::clamp(m_vip, 0.0f, float(BuildSettings::Instance().limitNumberVip)); }
bool Money::IsVip() const { return std::nearbyint(VipLevel()) > 0; }

void Money::AlignVipLevelAndPoints() {
    const float reached = float(VipService::LevelAt(m_vipPoint));
    if (reached < m_vip) m_vipPoint = VipService::PointsForLevel(m_vip);
    else m_vip = reached;
}

void Money::SetVipPoints(float points) {
    const float before = VipLevel();
    m_vipPoint = points;
    AlignVipLevelAndPoints();
    NotifyVipChange(before);
    Changed.RaiseGuarded();
}

void Money::SetVipLevel(float level) {
    const float before = VipLevel();
    m_vip = level;
    m_vipPoint = 0;
    AlignVipLevelAndPoints();
    NotifyVipChange(before);
    Changed.RaiseGuarded();
    KestAnalytics::LogVipProperty(int(VipLevel()));
}

void Money::NotifyVipChange(float before) {
    if (VipLevel() == before) return;
    SetVipReported(false);
    VipChanged.RaiseGuarded();
}

void Money::SetVipFromServer(float level) {
    m_vip = level;
    AlignVipLevelAndPoints();
    VipChanged.RaiseGuarded();
    Changed.RaiseGuarded();
    KestAnalytics::LogVipProperty(int(VipLevel()));
}

bool Money::HasVipBadge() const {
    return lastShownVipLevel != VipLevel() ||
           (BuildSettings::Instance().isBuy && !Profile<Progress>().hasSeenVipNotice);
}

static constexpr const char* kVipUnreportedKey = "check_force_update_vip";
bool Money::IsVipUnreported() { return LocalStorage::Get().GetInt(kVipUnreportedKey) > 0; }
void Money::SetVipReported(bool isReported) { LocalStorage::Get().SetInt(kVipUnreportedKey, !isReported); }

// ---- Payments

static std::map<int, float (*)()>& Balances() {
    static std::map<int, float (*)()> balances;
    return balances;
}
bool Money::RegisterBalance(ItemType type, float (*balance)()) {
    Balances()[int(type)] = balance;
    return true;
}

static const bool registered[] = {
    Money::RegisterBalance(ItemType::Gem, [] { return Profile<Money>().Gems(); }),
    Money::RegisterBalance(ItemType::Crystal, [] { return Profile<Money>().Crystals(); }),
    Money::RegisterBalance(ItemType::RuneKeyOpen, [] { return Profile<Money>().RuneKeys(); }),
    Money::RegisterBalance(ItemType::StarHell, [] { return float(Profile<Money>().HellStars()); }),
    Money::RegisterBalance(ItemType::ANCIENT_COIN, [] { return float(Profile<Money>().AncientCoins()); }),
};

float Money::Balance(ItemType currency) {
    const auto balance = Balances().find(int(currency));
    return balance == Balances().end() ? 0 : balance->second();
}

bool Money::RequireBalance(const BaseItem& item, bool showMessage, const ShopCallback& shopCallback,
                           const std::string& source) const {
    const auto balance = Balances().find(item.type);
    if (balance == Balances().end()) LogError("[Money] Check can buy not implement: " + NameOf(item.ItemType()));
    else if (balance->second() >= std::abs(float(item.quantity))) return true;

    if (!source.empty()) KestAnalytics::LogNotEnough(source, item.id);
    if (!showMessage) return false;
    const bool isGem = item.ItemType() == ItemType::Gem;
    if ((isGem || item.ItemType() == ItemType::Crystal) && (shopCallback || PlayerDialogs::Get().IsShopUnlocked())) {
        const char* question = isGem ? "popup/require_buy_gem" : "popup/require_buy_crystal";
        PlayerDialogs::Get().AskYesNo(Phrases::GetText(question), [shopCallback, tab = isGem ? 0 : 1](bool answer) {
            if (shopCallback) shopCallback(answer, tab);
            else if (answer) PlayerDialogs::Get().OpenShop(tab);
        });
    } else {
        const BaseItem needed(item.id, std::abs(item.quantity), item.type);
        PlayerDialogs::Get().ShowMessage(
            Phrases::GetText("popup/not_enough_item", {Phrases::GetItemName(needed, true)}));
    }
    return false;
}

bool Money::Pay(const BaseItem& cost, const std::string& source, const std::string& sourceId) {
    if (!GrantHandler::Find(cost.ItemType()) || !RequireBalance(cost, true, {}, source)) return false;
    Rewards::Deduct({cost.id, std::abs(cost.quantity), cost.type}, true, source, sourceId);
    SoundManager::PlayUISound(UiSound::BUY);
    return true;
}

REGISTER_SECTION(Money, .cloud = "mo", .load = 80, .refresh = 10)
[[maybe_unused]] static const bool isLevelKnown = (
    VipService::getPlayerLevel = [] { return Profile<Money>().VipLevel(); }, true);
