#include "check_in_scene.h"

#include "base/game_clock.h"
#include "design/design_table.h"
#include "design/goods/gift_list_data.h"
#include "design/goods/vip_service.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "player/days/daily_state.h"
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

static constexpr int kRequiredMap = 5, kDaysPerWeek = 7;

static int CountUnclaimed() {
    return Profile<Progress>().HasWonMap(kRequiredMap - 1) && !Profile<DailyState>().checkIn.IsTakenToday();
}
static const HubHooks::Button dailyGiftButton(10, HubHooks::RIGHT, "WorldMap/DailyGift");
static const HubHooks::Badge badge(BadgeType::DailyGift, CountUnclaimed);

static const HubHooks::DailyPopup dailyPopup(110, "DailyCheckInScene", [] {
    if (CountUnclaimed() == 0 || !GameClock::Instance().IsSynced()) return false;
    ScreenStack::Instance().AddScreen("DailyCheckInScene");
    return true;
});

// Reminds the player at noon when a gift is ready. The last gift of each week is a big one, with its own reminder.
static int64_t PlanReminder(int64_t now, bool isBig) {
    const CheckIn& checkIn = Profile<DailyState>().checkIn;
    if (!Profile<Progress>().HasWonMap(kRequiredMap - 1) || isBig != ((checkIn.NextDay() + 1) % kDaysPerWeek == 0))
        return 0;
    // The next gift is ready at the same moment worldwide. In America it is ready in the afternoon, so the reminder
    // comes at noon of the following day.
    const int64_t from = checkIn.IsTakenToday() ? (GameClock::DayFromTime(now) + 1) * GameClock::DAY_SECONDS - 1 : now;
    const int64_t noon = Reminder::Noon(from, 0);
    return noon > from ? noon : Reminder::Noon(from, 1);
}
static const Reminder giftReminder(0, {"notification/notif_off_daily_checkin_detail"},
                                   [](int64_t now) { return PlanReminder(now, false); });
static const Reminder bigGiftReminder(4, {"notification/notif_local_checkin"},
                                      [](int64_t now) { return PlanReminder(now, true); });

static BaseItem GiftOf(const DailyGiftData& row) {
    BaseItem gift = row.Gift();
    const auto raise = [&](VipBuffType buff) {
        gift.quantity = int(std::nearbyint(VipService::WithBuff(float(gift.quantity), buff)));
    };
    if (gift.ItemType() == ItemType::Gem) raise(VipBuffType::BonusDailyGiftGem);
    if (gift.ItemType() == ItemType::Crystal) raise(VipBuffType::BonusDailyGiftCrystal);
    return gift;
}
static const DesignTable checkInGifts("DailyGiftDataLoader/dailyGift", EachLine<DailyGiftData>(), 28);

void CheckInScene::OnEnable() {
    for (int i = 0; i < int(weekLabels.size()); ++i)
        weekLabels[size_t(i)]->SetText(
            Phrases::GetText("gameplay/format_week", {Phrases::GetText("default/week_name"), i + 1}));
}

void CheckInScene::Refresh() {
    const CheckIn& today = Profile<DailyState>().checkIn;
    const auto& rows = checkInGifts.All();
    // Select the week of today's gift, until the player selects another one.
    const int week = (today.NextDay() - today.IsTakenToday()) / kDaysPerWeek;
    if (weekTabs && m_week != week) {
        m_week = week;
        weekTabs->Select(week);
    }
    const int first = weekTabs ? weekTabs->SelectedIndex() * kDaysPerWeek : 0;
    const auto cells = GetCells<DayGiftUI>(*days, *dayCell, weekTabs ? kDaysPerWeek : rows.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        const int day = first + int(i);
        const bool isTaken = day < today.NextDay(), isReady = day == today.NextDay() && !today.IsTakenToday();
        cells[i]->Show(day + 1, GiftOf(*rows.at(size_t(day))), DayGiftUI::StateOf(isTaken, isReady));
        cells[i]->tapped.Set<&CheckInScene::TakeDay>(this);
    }

    if (badge) badge->SetActive(!today.IsTakenToday());
    takeButton->GetNode().SetActive(!today.IsTakenToday());
    videoButton->GetNode().SetActive(VideoAds::CanShow(AdsPlacementType::CHECK_IN));
    untilNext->GetNode().Parent()->SetActive(today.IsTakenToday());
    untilNext->StartCountdown(Profile<DailyState>().SecondsToNextDay(), untilNext->key.name, "");
}

void CheckInScene::Take() {
    RunWithServerTime([] {
        if (!Profile<DailyState>().checkIn.IsTakenToday()) Give(1);
    });
}

void CheckInScene::WatchVideo() {
    RunWithServerTime([] {
        VideoAds::Show(AdsPlacementType::CHECK_IN, [](bool isWatched) {
            if (isWatched) Give(Profile<DailyState>().checkIn.IsTakenToday() ? 1 : 2);
        });
    });
}

void CheckInScene::Give(int times) {
    const CheckIn& today = Profile<DailyState>().checkIn;
    const auto& rows = checkInGifts.All();
    const size_t day = size_t(today.IsTakenToday() ? today.NextDay() - 1 : today.NextDay());
    if (day >= rows.size()) return;
    Gifts gifts;
    for (int i = 0; i < times; ++i) gifts.push_back(GiftOf(*rows[day]).Clone());
    Rewards::DrawOrPick(gifts, [day](bool isComplete, const Gifts& all) {
        if (!isComplete) return;
        DailyState& daily = Profile<DailyState>();
        if (!daily.checkIn.IsTakenToday()) daily.checkIn.Take();
        daily.SaveSoon();
        Rewards::Give(all, true, "daily_gift", std::to_string(day));
        Popups::ShowGifts(Rewards::MergeEqual(all));
        CloudCopy::AutoSave("[Daily] Back up after the gift of the day");
    });
}
