#include "club_data.h"

#include "base/game_clock.h"
#include "features/quests/unclaimed_gifts.h"
#include "player/profile.h"
#include "player/progress.h"

REGISTER_SECTION(BreakfastClub, .cloud = "c0", .load = 260)
REGISTER_SECTION(SupperClub, .cloud = "c1", .load = 260)

static constexpr size_t kDays = 7;  // that members pay for
static const DesignTable breakfastGifts("EventDataLoader/premium_check_in_1", ItemsById<GiftListData>(), kDays);
static const DesignTable breakfastMembership("EventDataLoader/premium_check_in_bundle_1", EachLine<ShopItemData>());
static const DesignTable<DailyGiftData> breakfastFreeGifts("EventDataLoader/premium_check_in_free_1");
BreakfastClub::BreakfastClub()
    : ClubData("event_breakfast_club", EventType(59), {&breakfastGifts, &breakfastMembership, &breakfastFreeGifts}) {}

static const DesignTable supperGifts("EventDataLoader/premium_check_in_2", ItemsById<GiftListData>(), kDays);
static const DesignTable supperMembership("EventDataLoader/premium_check_in_bundle_2", EachLine<ShopItemData>());
static const DesignTable<DailyGiftData> supperFreeGifts("EventDataLoader/premium_check_in_free_2");
SupperClub::SupperClub()
    : ClubData("event_supper_club", EventType(60), {&supperGifts, &supperMembership, &supperFreeGifts}) {}

void ClubData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("10", m_isMember), saved("11", m_taken), saved("12", m_freeGiftDay);
    saved("13", m_freeGiftTimer.consumed);
}

void ClubData::SettleRun() {
    if (!m_isMember && !Profile<Progress>().HasWonMap(REQUIRED_MAP - 1)) return;  // they were still locked
    UnclaimedGifts& kept = Profile<UnclaimedGifts>();
    if (LastVisitDay() >= 0 && m_freeGiftDay != LastVisitDay()) {
        m_freeGiftDay = LastVisitDay();
        kept.Add({FreeGift()->Gift().Clone()});
    }
    if (!m_isMember) return;
    for (const auto& row : Gifts())
        if (!IsTaken(row->id)) {
            kept.Add(row->GetGifts());
            Take(row->id);
        }
}

void ClubData::Join() {
    m_isMember = true;
    SaveChange();
}

bool ClubData::IsTaken(int day) const { return m_taken.contains(day); }
bool ClubData::IsReady(int day) const {
    const int64_t begins = StartTime() + day * GameClock::GameDaySeconds();
    return IsOpen() && begins <= GameClock::Instance().NowInSeconds() && !IsTaken(day);
}

void ClubData::Take(int day) {
    ++m_taken[day];
    SaveSoon();
}

bool ClubData::CanTakeFree() const {
    const GameClock& time = GameClock::Instance();
    return IsOpen() && m_freeGiftDay != time.NowInDays() && m_freeGiftTimer.SecondsLeft(time.NowInSeconds()) == 0;
}
void ClubData::TakeFree() {
    const GameClock& time = GameClock::Instance();
    m_freeGiftDay = time.NowInDays();
    m_freeGiftTimer.Consume(time.StartOfDay(), time.StartOfDay() + GameClock::DAY_SECONDS);
    SaveSoon();
}

int ClubData::CountUnclaimed() const {
    const auto isReady = [this](const auto& row) { return IsReady(row->id); };
    return CanTakeFree() + (m_isMember ? int(std::ranges::count_if(Gifts(), isReady)) : 0);
}
