#include "check_in_scene.h"

#include "base/game_clock.h"
#include "design/design_table.h"
#include "design/goods/gift_item_data.h"
#include "design/goods/vip_service.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "player/days/daily.h"
#include "player/days/reminder.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/rewards.h"
#include "player/saving/cloud_copy.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "screens/server_time.h"
#include "screens/video_ads.h"

#include <cmath>

REGISTER_COMPONENT(CheckInScene)

static constexpr int kRequiredMap = 5, kWeek = 7;

static int CountWaiting() {
    return Profile<Progress>().HasWonMap(kRequiredMap - 1) && !Profile<Daily>().checkIn.IsTaken();
}
static const HubHooks::Button dailyGiftButton(10, HubHooks::RIGHT, "WorldMap/DailyGift");
static const HubHooks::Badge badge(BadgeType::DailyGift, CountWaiting);

static const HubHooks::Invitation invitation(110, "DailyCheckInScene", [] {
    if (CountWaiting() == 0 || !GameClock::Instance().IsSyncedTimeWithServer()) return false;
    ScreenStack::Instance().AddScreen("DailyCheckInScene");
    return true;
});

// At noon, when he can take one; the last of each week is a big one.
static Reminder::Due PlanGift(int64_t now, bool isBig) {
    const CheckIn& checkIn = Profile<Daily>().checkIn;
    if (!Profile<Progress>().HasWonMap(kRequiredMap - 1) || isBig != ((checkIn.Next() + 1) % kWeek == 0)) return {};
    // Everywhere the next one comes at the same moment, in America in the afternoon.
    const int64_t from = checkIn.IsTaken() ? (GameClock::DayFromTime(now) + 1) * GameClock::DAY_SECONDS - 1 : now;
    const int64_t noon = Reminder::Noon(from, 0);
    return {noon > from ? noon : Reminder::Noon(from, 1),
            isBig ? "notification/notif_local_checkin" : "notification/notif_off_daily_checkin_detail"};
}
static const Reminder gift(0, [](int64_t now) { return PlanGift(now, false); });
static const Reminder bigGift(4, [](int64_t now) { return PlanGift(now, true); });

static BaseItem GiftOf(const DailyGiftLocalData& row) {
    BaseItem gift = row.Gift();
    const auto raise = [&](VipBuffType buff) {
        gift.quantity = int(std::nearbyint(VipService::WithBuff(float(gift.quantity), buff)));
    };
    if (gift.ItemType() == ItemType::Gem) raise(VipBuffType::BonusDailyGiftGem);
    if (gift.ItemType() == ItemType::Crystal) raise(VipBuffType::BonusDailyGiftCrystal);
    return gift;
}
static const DesignTable checkInGifts("DailyGiftDataLoader/dailyGift", Each<DailyGiftLocalData>(), 28);

void CheckInScene::OnEnable() {
    for (int i = 0; i < int(weekNames.size()); ++i)
        weekNames[size_t(i)]->Write(
            Phrases::GetText("gameplay/format_week", {Phrases::GetText("default/week_name"), i + 1}));
}

void CheckInScene::Refresh() {
    const CheckIn& today = Profile<Daily>().checkIn;
    const auto& rows = checkInGifts.All();
    // That of today's gift, until he chooses another one.
    const int week = (today.Next() - today.IsTaken()) / kWeek;
    if (weeks && std::exchange(m_week, week) != week) weeks->Choose(week);
    const int first = weeks ? weeks->Chosen() * kWeek : 0;
    const auto cells = Cells<DayGiftUI>(*days, *dayCell, weeks ? kWeek : rows.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        const int day = first + int(i);
        const bool isReady = day == today.Next() && !today.IsTaken();
        cells[i]->Show(day + 1, GiftOf(*rows.at(size_t(day))),
                       day < today.Next() ? DayGiftUI::TAKEN
                       : isReady          ? DayGiftUI::READY
                                          : DayGiftUI::COMING);
        cells[i]->wanted.Set<&CheckInScene::TakeDay>(this);
    }

    if (news) news->SetActive(!today.IsTaken());
    take->GetNode().SetActive(!today.IsTaken());
    video->GetNode().SetActive(VideoAds::CanShow(AdsPlacementType::CHECK_IN));
    untilNext->GetNode().Parent()->SetActive(today.IsTaken());
    untilNext->SetTimeRemain(Profile<Daily>().SecondsToNextDay(), untilNext->key.name, "");
}

void CheckInScene::Take() {
    WithServerTime([] {
        if (!Profile<Daily>().checkIn.IsTaken()) Give(1);
    });
}

void CheckInScene::Watch() {
    WithServerTime([] {
        VideoAds::Show(AdsPlacementType::CHECK_IN, [](bool isWatched) {
            if (isWatched) Give(Profile<Daily>().checkIn.IsTaken() ? 1 : 2);
        });
    });
}

void CheckInScene::Give(int times) {
    const CheckIn& today = Profile<Daily>().checkIn;
    const auto& rows = checkInGifts.All();
    const size_t day = size_t(today.IsTaken() ? today.Next() - 1 : today.Next());
    if (day >= rows.size()) return;
    Gifts gifts;
    for (int i = 0; i < times; ++i) gifts.push_back(GiftOf(*rows[day]).Clone());
    Rewards::DrawOrPick(gifts, [day](bool isComplete, const Gifts& all) {
        if (!isComplete) return;
        Daily& daily = Profile<Daily>();
        if (!daily.checkIn.IsTaken()) daily.checkIn.Take();
        daily.SaveSoon();
        Rewards::AddData(all, true, "daily_gift", std::to_string(day));
        Popups::ShowGifts(Rewards::CompactGift(all));
        CloudCopy::AutoSave("[Daily] Back up after the gift of the day");
    });
}
