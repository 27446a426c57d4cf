#include "quest_events.h"

#include "base/game_clock.h"
#include "base/types/item_type.h"
#include "features/events/sign_in_days.h"
#include "player/money.h"
#include "player/profile.h"
#include "quest_event.h"

REGISTER_SECTION(ThreeGoalsData, .cloud = "q0", .event = "TRIPLE_EVENT", .load = 270)
REGISTER_SECTION(SpendingDaysData, .cloud = "q1", .event = "CHALLENGE_SEVEN_DAY", .load = 270)
REGISTER_SECTION(StayingDaysData, .cloud = "q2", .event = "ONLINE", .load = 270)

static const DesignTable<QuestItemData> goals("EventDataLoader/threeGoalsQuests");
static const DesignTable<GiftItemData> goalGifts("EventDataLoader/threeGoalsGifts");
const QuestEventData::Kind ThreeGoalsData::KIND{.event = EventType(0),
                                                .section = "event_three_goals",
                                                .page = "ThreeGoals/Page",
                                                .quests = &goals,
                                                .reward = [](int quest) { return GiftsIn(goalGifts, quest); }};
static const QuestEvent<ThreeGoalsData> threeGoals;

// ---- Spending

static const DesignTable<QuestItemData> spendings("EventDataLoader/spendingDaysQuests");
static const DesignTable<GiftItemData> spendingGifts("EventDataLoader/spendingDaysGifts");

static Gifts WithInterest(const GiftItemData& row) {
    Gifts gifts = row.GetGifts();
    for (const auto& gift : gifts)
        if (gift->ItemType() == ItemType::Gem || gift->ItemType() == ItemType::Crystal)
            QuestEventData::Raise(*gift, row.itemsData.at(0)->vipBonusPercent);
    return gifts;
}

const QuestEventData::Kind SpendingDaysData::KIND{
    .event = EventType(1),
    .section = "event_spending_days",
    .page = "SpendingDays/Page",
    .quests = &spendings,
    .isDaily = true,
    .reward = [](int quest) { return quest < spendingGifts.Size() ? WithInterest(*spendingGifts[quest]) : Gifts(); }};
static const QuestEvent<SpendingDaysData> spendingDays;

// ---- Staying

static const DesignTable<QuestItemData> stays("EventDataLoader/stayingDaysQuests");
static const DesignTable<GiftItemData> stayGifts("EventDataLoader/stayingDaysGifts");
const QuestEventData::Kind StayingDaysData::KIND{.event = EventType(2),
                                                 .section = "event_staying_days",
                                                 .page = "StayingDays/Page",
                                                 .quests = &stays,
                                                 .reward = [](int quest) { return GiftsIn(stayGifts, quest); }};
static const QuestEvent<StayingDaysData> stayingDays;

void StayingDaysData::DescribeSaved(SavedFields& saved) {
    QuestEventData::DescribeSaved(saved);
    saved("6", m_day), saved("7", m_stay), saved("8", m_days.lived);
}

void StayingDaysData::InitData() {
    QuestEventData::InitData();
    m_day = 0, m_stay = 0, m_days = {};
}

Rows<QuestItemData> StayingDaysData::QuestRows() const {
    auto rows = QuestEventData::QuestRows();
    // Nobody shall become a VIP for days that can't come any more.
    const int days = 1 + SignInDays::DaysWithin(SecondsLeft());
    std::erase_if(rows, [&](const auto& row) {
        if (row->Asks("ONLINE")) return row->id > m_stay;
        const QuestItem& stays = Profile<StayingDaysData>().Record(row->id);
        return stays.complete == 0 && stays.count + days < row->counts.front();
    });
    return rows;
}

std::vector<std::shared_ptr<Quest>> StayingDaysData::QuestsToCome() const {
    const int last = m_stay + SignInDays::DaysWithin(SecondsLeft());
    auto rows = QuestEventData::QuestRows();
    std::erase_if(rows, [&](const auto& row) { return !row->Asks("ONLINE") || row->id <= m_stay || row->id > last; });
    return ToRead(rows);
}

// A stay that was broken off begins anew.
void StayingDaysData::Refresh() {
    QuestEventData::Refresh();
    if (!IsOpen()) return;
    const auto step = m_days.GoToDay(GameClock::Instance().NowInSeconds(), m_day);
    if (step != LivedTime::STAYS) SaveSoon();
    if (step != LivedTime::BEGINS) return;
    if (Record(m_stay).complete > 0) ++m_stay;
    else Record(m_stay).count = 0;
    Quests().Read();
}
