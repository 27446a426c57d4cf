#include "rune_chests.h"

#include "base/kest_analytics.h"
#include "base/types/item_type.h"
#include "design/goods/rune_tables.h"
#include "design/goods/rune_type_chance_data.h"
#include "design/goods/vip_service.h"
#include "design/remote_values.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "free_chest.h"
#include "larger_bag.h"
#include "player/ads_data.h"
#include "player/days/notification_config.h"
#include "player/days/reminder.h"
#include "player/heroes/hero_equipment.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "player/runes/rune_events.h"
#include "player/saving/cloud_copy.h"
#include "screens/video_ads.h"

#include <cmath>

static const HubHooks::Badge badges[] = {{BadgeType::ReceiveKeyOpenRune, RuneChests::CountFree},
                                         {BadgeType::Shop, RuneChests::CountFree}};

static const Reminder freeChest(5,
                                {"notification/notif_local_rune_chest_detail_0",
                                 "notificationnotif_local_rune_chest_detail_1",  // this key has no slash
                                 "notification/notif_local_rune_chest_detail_2"},
                                [](int64_t now) {
                                    const int64_t left = Profile<FreeChest>().SecondsLeft();
                                    return left > 0 && Profile<NotificationConfig>().IsRuneChestOn() ? now + left : 0;
                                });

std::shared_ptr<const RuneSummonItemData> RuneChests::RowOf(Chest chest) { return Tables::runeChests[chest]; }

std::string RuneChests::NameOf(Chest chest) {
    const auto row = RowOf(chest);
    return row ? Phrases::GetText("shop/rune_name_" + std::to_string(chest), {row->quantity - 1, 1}) : "";
}

int RuneChests::CountFree() { return IsFree(ONE) + CanWatchVideo(ONE) + CanWatchVideo(MANY); }
bool RuneChests::IsFree(Chest chest) { return chest == ONE && Profile<FreeChest>().SecondsLeft() == 0; }

BaseItem RuneChests::PriceOf(Chest chest) {
    const auto row = RowOf(chest);
    if (!row || IsFree(chest)) return {};
    const BaseItem keys(row->alternativePrice.id, std::abs(row->alternativePrice.quantity),
                        row->alternativePrice.Type());
    if (keys.ItemType() == ItemType::RuneKeyOpen && Profile<Money>().RequireBalance(keys, false)) return keys;
    const float price = VipService::WithBuff(std::abs(row->price), VipBuffType::ReducePriceBuyRuneShop);
    return {0, int(std::nearbyint(price)), int(row->currency)};
}

// The runes of an opened chest until the player takes them.
struct UnclaimedRuneRecord : ShopRecord {
    std::vector<RuneItem> runes;
    void DescribeSaved(SavedFields& saved) override { saved("012", runes); }
    void RefreshData() override {  // also runs when the game starts, as it may have ended before TakeRunes
        if (runes.empty()) return;
        for (const RuneItem& rune : std::exchange(runes, {}))
            Rewards::Give(rune, false, "rune_summon", std::to_string(rune.id));
        SaveSoon();
        Profile<HeroEquipment>().SaveSoon();
    }
};

static void OpenChest(RuneChests::Chest chest) {
    constexpr int kGuaranteedStar = 2;  // of the first rune in the large chest
    const auto row = RuneChests::RowOf(chest);
    if (!row) return;
    Runes runes;  // not in the player's bag yet
    for (int i = 0; i < row->quantity; ++i)
        runes.push_back(std::make_shared<RuneItem>(GetRandomRuneType(), row->DrawStar()));
    if (chest == RuneChests::MANY && !runes.empty()) runes[0]->star = kGuaranteedStar;
    UnclaimedRuneRecord& unclaimed = Profile<UnclaimedRuneRecord>();
    unclaimed.runes.clear();
    for (const auto& rune : runes) unclaimed.runes.push_back(*rune);
    unclaimed.SaveSoon();
    CloudCopy::AutoSave("[Rune] Back up when open rune chest");

    RuneEvents::Summoned.RaiseGuarded(runes);
    if (chest == RuneChests::MANY) RuneEvents::GoldenChestOpened.RaiseGuarded();
    RuneEvents::ChestsOpened.RaiseGuarded(chest == RuneChests::MANY ? 10 : 1);  // the 11th rune is a bonus
    HubHooks::UpdateBadges();
}

bool RuneChests::Buy(Chest chest) {
    TakeRunes();
    const auto row = RowOf(chest);
    if (!row) return false;
    if (Profile<HeroEquipment>().Runes().LacksRoomFor(row->quantity)) {
        OfferLargerBag(true);
        return false;
    }
    if (IsFree(chest)) Profile<FreeChest>().StartCooldown();
    else {
        const char* source = chest == MANY ? "rune_summon_multi" : "rune_summon_one";
        const BaseItem price = PriceOf(chest);
        if (!Profile<Money>().RequireBalance(price, true, {}, source)) return false;
        if (!Profile<Money>().Pay(price, "rune_summon")) return false;
        const std::string name = chest == MANY ? "RuneMulti" : "RuneOnce";
        const char* currency = price.ItemType() == ItemType::RuneKeyOpen ? "Key" : chest == MANY ? "Crystal" : "Gem";
        KestAnalytics::LogEvent("buy_item_" + name + currency);
    }
    OpenChest(chest);
    return true;
}

// ---- For videos

AdsPlacementType RuneChests::AdPlacement(Chest chest) {
    return chest == MANY ? AdsPlacementType::OPEN_TEN_RUNE : AdsPlacementType::OPEN_ONE_RUNE;
}
AdsPlacementType RuneChests::RerollAdPlacement(Chest chest) {
    return chest == MANY ? AdsPlacementType::RETRY_RUNE_SUMMON_10 : AdsPlacementType::RETRY_RUNE_SUMMON_1;
}

bool RuneChests::CanWatchVideo(Chest chest) {
    return VideoAds::CanShow(AdPlacement(chest)) &&
           (chest == ONE || (RemoteValues::Instance().GetBoolValue("enable_ad_summon_multi_rune") &&
                             Profile<AdsData>().CanWatchSummonMultiAd()));
}

std::string RuneChests::VideosLeft(Chest chest) { return Profile<AdsData>().RemainingTodayText(AdPlacement(chest)); }

void RuneChests::OpenForVideo(Chest chest) {
    TakeRunes();
    if (chest == MANY) Profile<AdsData>().SetSummonMultiWatched();
    OpenChest(chest);
}

void RuneChests::Reroll(Chest chest) { OpenChest(chest); }

// ---- Unclaimed runes

const std::vector<RuneItem>& RuneChests::UnclaimedRunes() { return Profile<UnclaimedRuneRecord>().runes; }

void RuneChests::TakeRunes() {
    if (UnclaimedRunes().empty()) return;
    Profile<UnclaimedRuneRecord>().RefreshData();
    CloudCopy::AutoSave("[Rune] Back up when claim rune chest");
}
