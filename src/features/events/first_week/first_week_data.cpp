#include "first_week_data.h"

#include "base/game_clock.h"
#include "design/design_table.h"
#include "design/goods/quest_item_data.h"
#include "features/events/sign_in_days.h"
#include "features/quests/quest.h"
#include "features/quests/unclaimed_gifts.h"
#include "player/profile.h"
#include "player/progress.h"

REGISTER_SECTION(FirstWeekData, .cloud = "03", .load = 250)

constexpr int kDays = 7;
static const GameClock& Time() { return GameClock::Instance(); }

// ---- The week

int64_t FirstWeekData::SecondsLeft() const { return m_signIn.end - Time().NowInSeconds(); }

void FirstWeekData::UpdateDay() {
    const int lastWonMap = Profile<Progress>().LastWonMap();
    if (m_signIn.lastWonMapAtFirstVisit == 0 && lastWonMap != 0) {
        m_signIn.lastWonMapAtFirstVisit = lastWonMap;
        SaveSoon();
    }
    if (!Time().IsSynced()) return;
    const int64_t now = Time().NowInSeconds();
    const bool isFirst = m_signIn.end == 0 && m_signIn.lastWonMapAtFirstVisit < 0 && lastWonMap >= 0;
    if (isFirst || m_signIn.start > now) Begin();
    if (SecondsLeft() <= 0) return;
    if (!std::exchange(m_signIn.isOn, true)) SaveSoon();  // it had ended only because the date was wrong
    const auto step = m_signIn.today.UpdatePeriod(now, Time().EndOfGameDay(), GameClock::DAY_SECONDS);
    if (step == ConsumedTime::BEGINS && !isFirst) ++m_signIn.lastOpenGift;
    if (step != ConsumedTime::STAYS) SaveSoon();
}

void FirstWeekData::Begin() {
    m_signIn.isOn = true;
    m_signIn.start = Time().StartOfGameDay();
    m_signIn.end = Time().EndOfGameDay(kDays);
    SaveSoon();
}

void FirstWeekData::End() {
    m_signIn.isOn = false;
    SaveSoon();
}

// The seven days are followed by one more to catch up, without new quests.
int FirstWeekData::Today() const {
    return std::min(int((Time().NowInSeconds() - m_signIn.start) / GameClock::GameDaySeconds()), kDays - 1);
}
int64_t FirstWeekData::SecondsUntil(int day) const {
    return m_signIn.start + day * GameClock::GameDaySeconds() - Time().NowInSeconds();
}

// ---- Gifts

static const auto filled = RemoveEmpty(&GiftListData::gifts);
static const DesignTable weekGifts("EventDataLoader/sevenDaySignInQuestText", ItemsById<GiftListData>(filled));
static const DesignTable weekBonuses("EventDataLoader/sevenDayBonusSignInQuestText", ItemsById<GiftListData>(filled));

Rows<GiftListData> FirstWeekData::Gifts() { return weekGifts.All(); }

::Gifts FirstWeekData::WithBonus(int gift, ::Gifts gifts) {
    for (const auto& bonus : weekBonuses)
        if (bonus->id == gift)
            for (const auto& more : bonus->GetGifts()) gifts.push_back(more);
    return gifts;
}

bool FirstWeekData::IsTaken(int gift) const {
    const auto record = m_signIn.gifts.find(gift);
    return record != m_signIn.gifts.end() && record->second.received > 0;
}
bool FirstWeekData::CanTake(int gift) const { return m_signIn.isOn && gift <= m_signIn.lastOpenGift && !IsTaken(gift); }
bool FirstWeekData::CanReach(int gift) const {
    return gift <= m_signIn.lastOpenGift + SignInDays::DaysWithin(SecondsLeft());
}

void FirstWeekData::Take(int gift, const ::Gifts& given) {
    GetOrAddProgress(m_signIn.gifts, gift).received = 1;
    m_signIn.bag.Put(given);
    SaveSoon();
}

void FirstWeekData::StoreBagGifts() {
    Profile<UnclaimedGifts>().Add(Bag().All());
    Bag().Clear();
    SaveSoon();
}

int FirstWeekData::CountUnclaimed() const {
    const bool isBagReady = m_signIn.bag.isBought && !m_signIn.bag.IsEmpty();
    return int(std::ranges::count_if(Gifts(), [this](const auto& gift) { return CanTake(gift->id); })) + isBagReady;
}

// ---- Quests

int FirstWeekData::DayOf(const Quest& quest) {
    const auto* row = dynamic_cast<const SevenDayQuestItemData*>(&quest.Row());
    return row ? row->dayIndex : 0;
}
bool FirstWeekData::CanTake(const Quest& quest) const { return quest.CanClaim() && DayOf(quest) <= Today(); }
