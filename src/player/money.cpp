#include "money.h"

#include "analytics_data.h"
#include "base/build_settings.h"
#include "base/kest_analytics.h"
#include "base/settings.h"
#include "base/sound/sound_manager.h"
#include "base/types/item_type.h"
#include "design/goods/vip_service.h"
#include "design/texts/phrases.h"
#include "design/upgrades/upgrade_item_data.h"
#include "design/upgrades/upgrade_tables.h"
#include "dialogue.h"
#include "grant_table.h"
#include "profile.h"
#include "progress.h"
#include "rewards.h"

#include <cmath>

void Money::DescribeSaved(SavedFields& saved) {
    saved("g", m_gem), saved("0", m_crystal), saved("1", m_runeKeyNumber), saved("2", m_isInitRuneKey),
        saved("3", m_vip);
    saved("4", m_vipPoint), saved("5", m_ancientCoin);
    saved.WriteOnly("HellStar", m_hellStar), saved.WriteOnly("AncientCoin", AncientCoin());
}

void Money::InitData() {
    const BuildSettings& build = BuildSettings::Instance();
    m_gem = float(build.initialGem), m_crystal = float(build.initialCrystal),
    m_runeKeyNumber = float(build.initialRuneKey);
}

void Money::InsertData(Record* stored) {
    if (!dynamic_cast<Money*>(stored)) return;
    Section::InsertData(stored);
    constexpr float kMost = 2e9f;  // balances are also told as whole numbers
    for (float* balance : {&m_gem, &m_crystal, &m_vip, &m_vipPoint}) *balance = std::clamp(*balance, 0.0f, kMost);
    for (float* balance : {&m_runeKeyNumber, &m_ancientCoin}) *balance = std::clamp(*balance, -kMost, kMost);
    if (!std::exchange(m_isInitRuneKey, true)) m_runeKeyNumber = float(BuildSettings::Instance().initialRuneKey);
    worldmapVipCurrent = m_vip;
}

// Balances

void Money::SetGem(float value) {
    if (value < m_gem) GemsSpent.RaiseGuarded(int(std::lrint(m_gem - value)));
    m_gem = value;
    Profile<AnalyticsData>().SetGem(value);
    Changed.RaiseGuarded();
}

void Money::SetCrystal(float value) {
    if (value < m_crystal) CrystalsSpent.RaiseGuarded(int(std::lrint(m_crystal - value)));
    m_crystal = value;
    Profile<AnalyticsData>().SetCrystal(value);
    Changed.RaiseGuarded();
}

void Money::SetRuneKeyNumber(float value) {
    m_runeKeyNumber = value;
    m_isInitRuneKey = true;
    Profile<AnalyticsData>().SetKey(value);
    Changed.RaiseGuarded();
}

void Money::AddAncientCoin(int number) {
    m_ancientCoin += float(number);
    Profile<AnalyticsData>().SetAncientCoin(AncientCoin());
    Changed.RaiseGuarded();
}

// Stars

void Money::SetStars(int& member, int value) {
    member = value;
    Changed.RaiseGuarded();
}

static int Spent(const std::vector<Upgrade>& tree, const DesignTable<UpgradeItemData>& prices) {
    int sum = 0;
    for (size_t i = 0; i < tree.size(); ++i)
        if (const auto row = prices[int(i)])
            for (int step = 0; step < tree[i].level; ++step) sum += row->GetStarFromIndex(step);
    return sum;
}
int Money::StarsSpent() const { return Spent(Profile<Progress>().towerUpgrades, Tables::silverSteps); }
int Money::NightmareStarsSpent() const { return Spent(Profile<Progress>().powerUpUpgrades, Tables::goldSteps); }
int Money::HellStarsSpent() const { return Spent(Profile<Progress>().towerUpgradesStarPurple, Tables::violetSteps); }

void Money::UpdateStar() {
    const Progress& info = Profile<Progress>();
    maxStar =
        std::min(BuildSettings::Instance().limitNumberMap, int(info.maps.size())) * ConfigMap::MaxNumberStarNormal;
    SetStar(info.GetNormalStar());
    SetNightmareStar(info.GetNightmareStar());
    SetHellStar(info.GetChallengeStar());
    m_starRemain = m_star - StarsSpent();
    m_nightmareStarRemain = m_nightmareStar - NightmareStarsSpent();
    m_hellStarRemain = m_hellStar - HellStarsSpent();
}

void Money::RefreshData() {
    UpdateStar();
    if (m_starRemain < 0 || m_nightmareStarRemain < 0 || m_hellStarRemain < 0) {
        LogError("[Upgrade] Remaining tower star upgrade: " + std::to_string(m_starRemain) +
                 "\nRemaining power up star upgrade: " + std::to_string(m_nightmareStarRemain) +
                 "\nTotal star normal: " + std::to_string(m_star) +
                 "\nTotal star nightmare: " + std::to_string(m_nightmareStar));
        Profile<Progress>().ResetUpgrade();  // all stars are given back
        UpdateStar();
        Profile<Progress>().SaveSoon();
    }
    for (float* balance : {&m_gem, &m_crystal, &m_runeKeyNumber, &m_vip, &m_vipPoint}) *balance = std::trunc(*balance);
}

// VIP

float Money::VipCurrent() const { return std::clamp(m_vip, 0.0f, float(BuildSettings::Instance().limitNumberVip)); }
bool Money::IsVip() const { return std::nearbyint(VipCurrent()) > 0; }

void Money::CalculatePointFromVip() {
    const float reached = float(VipService::GetVip(m_vipPoint));
    if (reached < m_vip) m_vipPoint = VipService::GetVipPoint(m_vip);
    else m_vip = reached;
}

void Money::SetVipPoint(float points) {
    const float before = VipCurrent();
    m_vipPoint = points;
    CalculatePointFromVip();
    TellNewVip(before);
    Changed.RaiseGuarded();
}

void Money::SetVip(float level) {
    const float before = VipCurrent();
    m_vip = level, m_vipPoint = 0;
    CalculatePointFromVip();
    TellNewVip(before);
    Changed.RaiseGuarded();
    KestAnalytics::LogVipProperty(int(VipCurrent()));
}

void Money::TellNewVip(float before) {
    if (VipCurrent() == before) return;
    SetVipTold(false);
    VipChanged.RaiseGuarded();
}

void Money::SetVipFromServer(float level) {
    m_vip = level;
    CalculatePointFromVip();
    VipChanged.RaiseGuarded();
    Changed.RaiseGuarded();
    KestAnalytics::LogVipProperty(int(VipCurrent()));
}

bool Money::GetBadgeVip() const {
    return worldmapVipCurrent != VipCurrent() ||
           (BuildSettings::Instance().isBuy && !Profile<Progress>().hasViewVipNotice);
}

static constexpr const char* kUntold = "check_force_update_vip";
bool Money::CheckCanUpdateVipServer() { return Settings::Get().GetInt(kUntold) > 0; }
void Money::SetVipTold(bool isTold) { Settings::Get().SetInt(kUntold, !isTold); }

// Buying

static std::map<int, float (*)()>& Balances() {
    static std::map<int, float (*)()> balances;
    return balances;
}
bool Money::RegisterBalance(ItemType type, float (*balance)()) {
    Balances()[int(type)] = balance;
    return true;
}

static const bool own[] = {
    Money::RegisterBalance(ItemType::Gem, [] { return Profile<Money>().Gem(); }),
    Money::RegisterBalance(ItemType::Crystal, [] { return Profile<Money>().Crystal(); }),
    Money::RegisterBalance(ItemType::RuneKeyOpen, [] { return Profile<Money>().RuneKeyNumber(); }),
    Money::RegisterBalance(ItemType::StarHell, [] { return float(Profile<Money>().HellStar()); }),
    Money::RegisterBalance(ItemType::ANCIENT_COIN, [] { return float(Profile<Money>().AncientCoin()); }),
};

bool Money::CheckCanBuyItem(const BaseItem& item, bool isShowNotifyPopup, const GoToShop& callbackGoToShop,
                            const std::string& source) const {
    const auto balance = Balances().find(item.type);
    if (balance == Balances().end()) LogError("[Money] Check can buy not implement: " + NameOf(item.ItemType()));
    else if (balance->second() >= std::abs(float(item.quantity))) return true;

    if (!source.empty()) KestAnalytics::LogCustomNotEnoughSource(source, item.id);
    if (!isShowNotifyPopup) return false;
    const bool isGem = item.ItemType() == ItemType::Gem;
    if ((isGem || item.ItemType() == ItemType::Crystal) && (callbackGoToShop || Dialogue::Now().IsShopOpen())) {
        const char* question = isGem ? "popup/require_buy_gem" : "popup/require_buy_crystal";
        Dialogue::Now().Ask(Phrases::GetText(question), [callbackGoToShop, tab = isGem ? 0 : 1](bool answer) {
            if (callbackGoToShop) callbackGoToShop(answer, tab);
            else if (answer) Dialogue::Now().GoToShop(tab);
        });
    } else {
        const BaseItem needed(item.id, std::abs(item.quantity), item.type);
        Dialogue::Now().Tell(Phrases::GetText("popup/not_enough_item", {Phrases::GetItemName(needed, true)}));
    }
    return false;
}

bool Money::Pay(const BaseItem& cost, const std::string& source, const std::string& sourceId) {
    if (!GrantTable::Find(cost.ItemType()) || !CheckCanBuyItem(cost, true, {}, source)) return false;
    Rewards::AddSpentData({cost.id, std::abs(cost.quantity), cost.type}, true, source, sourceId);
    SoundManager::PlayUISound(UiSound::BUY);
    return true;
}

REGISTER_SECTION(Money, .cloud = "mo", .load = 80, .refresh = 10)
[[maybe_unused]] static const bool isLevelKnown = (
    VipService::playersLevel = [] { return Profile<Money>().VipCurrent(); }, true);
