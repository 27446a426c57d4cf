#include "money.h"

#include "analytics_data.h"
#include "base/build_settings.h"
#include "base/kest_analytics.h"
#include "base/settings.h"
#include "base/types/item_type.h"
#include "base_user.h"
#include "design/base_data.h"
#include "design/goods/vip_service.h"
#include "design/texts/phrases.h"
#include "design/upgrades/upgrade_item_data.h"
#include "dialogue.h"
#include "grant_table.h"
#include "progress.h"
#include "rewards.h"

#include <cmath>

void Money::DescribeSaved(SavedFields& saved) {
    saved("g", gem), saved("0", crystal), saved("1", runeKeyNumber), saved("2", isInitRuneKey), saved("3", vip);
    saved("4", vipPoint), saved("5", ancientCoin);
    saved.WriteOnly("HellStar", hell_star), saved.WriteOnly("AncientCoin", AncientCoin());
}

void Money::InitData() {
    const BuildSettings& build = BuildSettings::Instance();
    gem = float(build.InitialGem), crystal = float(build.InitialCrystal), runeKeyNumber = float(build.InitialRuneKey);
}

void Money::InsertData(Record* stored) {
    if (!dynamic_cast<Money*>(stored)) return;
    Section::InsertData(stored);
    constexpr float kMost = 2e9f;  // balances are also told as whole numbers
    for (float* balance : {&gem, &crystal, &vip, &vipPoint}) *balance = std::clamp(*balance, 0.0f, kMost);
    for (float* balance : {&runeKeyNumber, &ancientCoin}) *balance = std::clamp(*balance, -kMost, kMost);
    if (!std::exchange(isInitRuneKey, true)) runeKeyNumber = float(BuildSettings::Instance().InitialRuneKey);
    WorldmapVipCurrent = vip;
}

// Balances

void Money::SetGem(float value) {
    if (value < gem) GemsSpent.RaiseGuarded(int(std::lrint(gem - value)));
    gem = value;
    Profile<AnalyticsData>().SetGem(value);
    Changed.RaiseGuarded();
}

void Money::SetCrystal(float value) {
    if (value < crystal) CrystalsSpent.RaiseGuarded(int(std::lrint(crystal - value)));
    crystal = value;
    Profile<AnalyticsData>().SetCrystal(value);
    Changed.RaiseGuarded();
}

void Money::SetRuneKeyNumber(float value) {
    runeKeyNumber = value;
    isInitRuneKey = true;
    Profile<AnalyticsData>().SetKey(value);
    Changed.RaiseGuarded();
}

void Money::AddAncientCoin(int number) {
    ancientCoin += float(number);
    Profile<AnalyticsData>().SetAncientCoin(AncientCoin());
    Changed.RaiseGuarded();
}

// Stars

void Money::SetStars(int& member, int value) {
    member = value;
    Changed.RaiseGuarded();
}

static int Spent(const std::vector<Upgrade>& tree, LocalDataType prices) {
    int sum = 0;
    for (size_t i = 0; i < tree.size(); ++i)
        if (const auto row = BaseData::Instance().GetLocalData<UpgradeItemData>(prices, int(i)))
            for (int step = 0; step < tree[i].Level; ++step) sum += row->GetStarFromIndex(step);
    return sum;
}
int Money::StarsSpent() const { return Spent(Profile<Progress>().TowerUpgrades, LocalDataType::TowerUpgradeStar); }
int Money::GetNightmareStarUpgrade() const {
    return Spent(Profile<Progress>().PowerUpUpgrades, LocalDataType::PowerUpUpgradeStar);
}
int Money::GetHellStarUpgrade() const {
    return Spent(Profile<Progress>().TowerUpgradesStarPurple, LocalDataType::TowerUpgradePurpleStar);
}

void Money::UpdateStar() {
    const Progress& info = Profile<Progress>();
    MaxStar =
        std::min(BuildSettings::Instance().LimitNumberMap, int(info.Maps.size())) * ConfigMap::MaxNumberStarNormal;
    SetStar(info.GetNormalStar());
    SetNightmareStar(info.GetNightmareStar());
    SetHellStar(info.GetChallengeStar());
    star_remain = star - StarsSpent();
    nightmare_star_remain = nightmare_star - GetNightmareStarUpgrade();
    hell_star_remain = hell_star - GetHellStarUpgrade();
}

void Money::RefreshData() {
    UpdateStar();
    if (star_remain < 0 || nightmare_star_remain < 0 || hell_star_remain < 0) {
        LogError("[Upgrade] Remaining tower star upgrade: " + std::to_string(star_remain) +
                 "\nRemaining power up star upgrade: " + std::to_string(nightmare_star_remain) +
                 "\nTotal star normal: " + std::to_string(star) +
                 "\nTotal star nightmare: " + std::to_string(nightmare_star));
        Profile<Progress>().ResetUpgrade();  // all stars are given back
        UpdateStar();
        Profile<Progress>().SaveSoon();
    }
    for (float* balance : {&gem, &crystal, &runeKeyNumber, &vip, &vipPoint}) *balance = std::trunc(*balance);
}

// VIP

float Money::VipCurrent() const { return std::clamp(vip, 0.0f, float(BuildSettings::Instance().LimitNumberVip)); }
bool Money::IsVip() const { return std::nearbyint(VipCurrent()) > 0; }

void Money::CalculatePointFromVip() {
    const float reached = float(VipService::GetVip(vipPoint));
    if (reached < vip) vipPoint = VipService::GetVipPoint(vip);
    else vip = reached;
}

void Money::SetVipPoint(float points) {
    const float before = VipCurrent();
    vipPoint = points;
    CalculatePointFromVip();
    TellNewVip(before);
    Changed.RaiseGuarded();
}

void Money::SetVip(float level) {
    const float before = VipCurrent();
    vip = level, vipPoint = 0;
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
    vip = level;
    CalculatePointFromVip();
    VipChanged.RaiseGuarded();
    Changed.RaiseGuarded();
    KestAnalytics::LogVipProperty(int(VipCurrent()));
}

bool Money::GetBadgeVip() const {
    return WorldmapVipCurrent != VipCurrent() ||
           (BuildSettings::Instance().IsBuy && !Profile<Progress>().hasViewVipNotice);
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
    const auto balance = Balances().find(item.Type);
    if (balance == Balances().end()) LogError("[Money] Check can buy not implement: " + NameOf(item.ItemType()));
    else if (balance->second() >= std::abs(float(item.Quantity))) return true;

    if (!source.empty()) KestAnalytics::LogCustomNotEnoughSource(source, item.Id);
    if (!isShowNotifyPopup) return false;
    const bool isGem = item.ItemType() == ItemType::Gem;
    if ((isGem || item.ItemType() == ItemType::Crystal) && (callbackGoToShop || Dialogue::Now().HasShop())) {
        const char* question = isGem ? "popup/require_buy_gem" : "popup/require_buy_crystal";
        Dialogue::Now().Ask(Phrases::GetText(question), [callbackGoToShop, tab = isGem ? 0 : 1](bool answer) {
            if (callbackGoToShop) callbackGoToShop(answer, tab);
            else if (answer) Dialogue::Now().GoToShop(tab);
        });
    } else {
        const BaseItem needed(item.Id, std::abs(item.Quantity), item.Type);
        Dialogue::Now().Tell(Phrases::GetText("popup/not_enough_item", {Phrases::GetItemName(needed, true)}));
    }
    return false;
}

bool Money::Pay(const BaseItem& cost, const std::string& source, const std::string& sourceId) {
    if (!GrantTable::Find(cost.ItemType()) || !CheckCanBuyItem(cost, true, {}, source)) return false;
    Rewards::AddSpentData({cost.Id, std::abs(cost.Quantity), cost.Type}, true, source, sourceId);
    return true;
}

REGISTER_SECTION(Money, .cloud = "mo", .load = 80, .refresh = 10)
[[maybe_unused]] static const bool isLevelKnown = (
    VipService::playersLevel = [] { return Profile<Money>().VipCurrent(); }, true);
