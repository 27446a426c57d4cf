#include "club_data.h"

#include "base/game_clock.h"
#include "features/quests/kept_gifts.h"
#include "player/profile.h"
#include "player/progress.h"

REGISTER_SECTION(BreakfastClub, .cloud = "c0", .load = 260)
REGISTER_SECTION(SupperClub, .cloud = "c1", .load = 260)

static const DesignTable<GiftItemLocalData> breakfasts("EventDataLoader/premium_check_in_1");
static const DesignTable breakfastMembership("EventDataLoader/premium_check_in_bundle_1", Each<ShopItemData>());
static const DesignTable<DailyGiftLocalData> breakfastForAll("EventDataLoader/premium_check_in_free_1");
BreakfastClub::BreakfastClub()
    : ClubData("event_breakfast_club", EventType(59), {&breakfasts, &breakfastMembership, &breakfastForAll}) {}

static const DesignTable<GiftItemLocalData> suppers("EventDataLoader/premium_check_in_2");
static const DesignTable supperMembership("EventDataLoader/premium_check_in_bundle_2", Each<ShopItemData>());
static const DesignTable<DailyGiftLocalData> supperForAll("EventDataLoader/premium_check_in_free_2");
SupperClub::SupperClub() : ClubData("event_supper_club", EventType(60), {&suppers, &supperMembership, &supperForAll}) {}

void ClubData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("10", m_isMember), saved("11", m_taken), saved("12", m_freeTakenOn);
    saved("13", m_freeDays.lived);
}

void ClubData::InitData() {
    LiveEventData::InitData();
    m_isMember = false, m_taken.clear(), m_freeTakenOn = -1, m_freeDays = {};
}

void ClubData::End() {
    if (!m_isMember && !Profile<Progress>().HasWonMap(4)) return;  // a newcomer: the way there comes with map 5
    KeptGifts& kept = Profile<KeptGifts>();
    if (LastVisit() >= 0 && std::exchange(m_freeTakenOn, LastVisit()) != LastVisit())
        kept.Keep({FreeGift()->Gift().Clone()});
    if (!m_isMember) return;
    for (const auto& row : Gifts())
        if (!IsTaken(row->id)) kept.Keep(row->GetGifts()), Take(row->id);
}

bool ClubData::IsTaken(int day) const { return m_taken.contains(day); }
bool ClubData::IsReady(int day) const {
    const int64_t begins = Begin() + day * GameClock::DayLength();
    return IsOpen() && begins <= GameClock::Instance().NowInSeconds() && !IsTaken(day);
}

void ClubData::Take(int day) {
    ++m_taken[day];
    SaveSoon();
}

bool ClubData::CanTakeFree() const {
    const GameClock& time = GameClock::Instance();
    return IsOpen() && m_freeTakenOn != time.NowInDays() && m_freeDays.SecondsLeft(time.NowInSeconds()) == 0;
}
void ClubData::TakeFree() {
    const GameClock& time = GameClock::Instance();
    m_freeTakenOn = time.NowInDays();
    m_freeDays.Live(time.StartTimeOfDaySeconds(), time.StartTimeOfDaySeconds() + GameClock::DAY_SECONDS);
    SaveSoon();
}

int ClubData::CountWaiting() const {
    const auto waits = [this](const auto& row) { return IsReady(row->id); };
    return CanTakeFree() + (m_isMember ? int(std::ranges::count_if(Gifts(), waits)) : 0);
}
