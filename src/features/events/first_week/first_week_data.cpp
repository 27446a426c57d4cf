#include "first_week_data.h"

#include "base/game_clock.h"
#include "design/design_table.h"
#include "design/goods/quest_item_data.h"
#include "features/events/sign_in_days.h"
#include "features/quests/kept_gifts.h"
#include "features/quests/quest.h"
#include "player/profile.h"
#include "player/progress.h"

REGISTER_SECTION(FirstWeekData, .cloud = "03", .load = 250)

constexpr int kDays = 7;
static const GameClock& Time() { return GameClock::Instance(); }

// ---- The week

int64_t FirstWeekData::SecondsLeft() const { return m_visits.end - Time().NowInSeconds(); }

void FirstWeekData::Follow() {
    const int won = Profile<Progress>().LastWonMap();
    if (m_visits.wonAtFirst == 0 && won != 0) m_visits.wonAtFirst = won, SaveSoon();
    if (!Time().IsSyncedTimeWithServer()) return;
    const int64_t now = Time().NowInSeconds();
    const bool isFirst = m_visits.end == 0 && m_visits.wonAtFirst < 0 && won >= 0;
    if (isFirst || m_visits.start > now) Begin();
    if (SecondsLeft() <= 0) return;
    if (!std::exchange(m_visits.isOn, true)) SaveSoon();  // it had ended under a wrong date
    const auto step = m_visits.today.GoTo(now, Time().GetEndTimeOfDaySeconds(), GameClock::DAY_SECONDS);
    m_visits.lastGift += step == LivedTime::BEGINS && !isFirst;
    if (step != LivedTime::STAYS) SaveSoon();
}

void FirstWeekData::Begin() {
    m_visits.isOn = true;
    m_visits.start = Time().GetStartTimeOfDaySeconds();
    m_visits.end = Time().GetEndTimeOfDaySeconds(kDays);
    SaveSoon();
}

void FirstWeekData::End() {
    m_visits.isOn = false;
    SaveSoon();
}

// After the last of its days there is one more to catch up on. It brings no new quests.
int FirstWeekData::Today() const {
    return std::min(int((Time().NowInSeconds() - m_visits.start) / GameClock::DayLength()), kDays - 1);
}
int64_t FirstWeekData::SecondsUntil(int day) const {
    return m_visits.start + day * GameClock::DayLength() - Time().NowInSeconds();
}

// ---- Gifts

static const auto filled = WithoutEmpty(&GiftItemLocalData::itemsData);
static const DesignTable weekGifts("EventDataLoader/sevenDaySignInQuestText", Items<GiftItemLocalData>(filled));
static const DesignTable weekBonuses("EventDataLoader/sevenDayBonusSignInQuestText", Items<GiftItemLocalData>(filled));

Rows<GiftItemLocalData> FirstWeekData::Gifts() { return weekGifts.All(); }

::Gifts FirstWeekData::WithBonus(int gift, ::Gifts gifts) {
    for (const auto& bonus : weekBonuses)
        if (bonus->id == gift)
            for (const auto& more : bonus->GetGifts()) gifts.push_back(more);
    return gifts;
}

bool FirstWeekData::IsTaken(int gift) const {
    const auto record = m_visits.gifts.find(gift);
    return record != m_visits.gifts.end() && record->second.receive > 0;
}
bool FirstWeekData::CanTake(int gift) const { return m_visits.isOn && gift <= m_visits.lastGift && !IsTaken(gift); }
bool FirstWeekData::CanReach(int gift) const {
    return gift <= m_visits.lastGift + SignInDays::DaysWithin(SecondsLeft());
}

void FirstWeekData::Take(int gift, const ::Gifts& given) {
    RecordOf(m_visits.gifts, gift).receive = 1;
    m_visits.bag.Put(given);
    SaveSoon();
}

void FirstWeekData::KeepBag() {
    Profile<KeptGifts>().Keep(Bag().All());
    Bag().Empty();
    SaveSoon();
}

int FirstWeekData::CountGifts() const {
    const bool isBagReady = m_visits.bag.isBought && !m_visits.bag.IsEmpty();
    return int(std::ranges::count_if(Gifts(), [this](const auto& gift) { return CanTake(gift->id); })) + isBagReady;
}

// ---- Quests

int FirstWeekData::DayOf(const Quest& quest) {
    const auto* row = dynamic_cast<const SevenDayQuestItemData*>(&quest.Row());
    return row ? row->dayIndex : 0;
}
bool FirstWeekData::CanTake(const Quest& quest) const { return quest.CanReceive() && DayOf(quest) <= Today(); }
