#include "quest_events.h"

#include "base/game_clock.h"
#include "base/types/item_type.h"
#include "design/row_count_check.h"
#include "features/events/sign_in_days.h"
#include "player/money.h"
#include "player/profile.h"
#include "quest_event.h"

REGISTER_SECTION(ThreeGoalsData, .cloud = "q0", .event = "TRIPLE_EVENT", .load = 270)
REGISTER_SECTION(SpendingDaysData, .cloud = "q1", .event = "CHALLENGE_SEVEN_DAY", .load = 270)
REGISTER_SECTION(StayingDaysData, .cloud = "q2", .event = "ONLINE", .load = 270)

static const DesignTable<QuestItemData> goals("EventDataLoader/threeGoalsQuests");
static const DesignTable<RuneGiftListData> goalGifts("EventDataLoader/threeGoalsGifts");
static const RowCountCheck goalRewards(goals, {goalGifts});
const QuestEventData::Config ThreeGoalsData::CONFIG{.event = EventType(0),
                                                    .section = "event_three_goals",
                                                    .page = "ThreeGoals/Page",
                                                    .quests = &goals,
                                                    .reward = [](int quest) { return GiftsIn(goalGifts, quest); }};
static const QuestEvent<ThreeGoalsData> threeGoals;

// ---- Spending days

static const DesignTable<QuestItemData> spendings("EventDataLoader/spendingDaysQuests");
static const DesignTable<RuneGiftListData> spendingGifts("EventDataLoader/spendingDaysGifts");
static const RowCountCheck spendingRewards(spendings, {spendingGifts});

static Gifts WithVipBonus(const RuneGiftListData& row) {
    Gifts gifts = row.GetGifts();
    for (const auto& gift : gifts)
        if (gift->ItemType() == ItemType::Gem || gift->ItemType() == ItemType::Crystal)
            QuestEventData::AddBonus(*gift, row.itemsData.at(0)->vipBonusFraction);
    return gifts;
}

const QuestEventData::Config SpendingDaysData::CONFIG{
    .event = EventType(1),
    .section = "event_spending_days",
    .page = "SpendingDays/Page",
    .quests = &spendings,
    .isDaily = true,
    .reward = [](int quest) { return quest < spendingGifts.Size() ? WithVipBonus(*spendingGifts[quest]) : Gifts(); }};
static const QuestEvent<SpendingDaysData> spendingDays;

// ---- Staying days

static const DesignTable<QuestItemData> stays("EventDataLoader/stayingDaysQuests");
static const DesignTable<RuneGiftListData> stayGifts("EventDataLoader/stayingDaysGifts");
static const RowCountCheck stayRewards(stays, {stayGifts});
const QuestEventData::Config StayingDaysData::CONFIG{.event = EventType(2),
                                                     .section = "event_staying_days",
                                                     .page = "StayingDays/Page",
                                                     .quests = &stays,
                                                     .reward = [](int quest) { return GiftsIn(stayGifts, quest); }};
static const QuestEvent<StayingDaysData> stayingDays;

void StayingDaysData::DescribeSaved(SavedFields& saved) {
    QuestEventData::DescribeSaved(saved);
    saved("6", m_day), saved("7", m_todaysQuest), saved("8", m_days.consumed);
}

Rows<QuestItemData> StayingDaysData::QuestRows() const {
    auto rows = QuestEventData::QuestRows();
    // VIP quests that can no longer be completed are left out, so that players do not become VIPs for them.
    const int days = 1 + SignInDays::DaysWithin(SecondsLeft());
    std::erase_if(rows, [&](const auto& row) {
        if (row->HasGoal("ONLINE")) return row->id > m_todaysQuest;
        const QuestProgress& stays = Profile<StayingDaysData>().ProgressOf(row->id);
        return stays.completed == 0 && stays.count + days < row->counts.front();
    });
    return rows;
}

std::vector<std::shared_ptr<Quest>> StayingDaysData::UpcomingQuests() const {
    const int last = m_todaysQuest + SignInDays::DaysWithin(SecondsLeft());
    auto rows = QuestEventData::QuestRows();
    std::erase_if(
        rows, [&](const auto& row) { return !row->HasGoal("ONLINE") || row->id <= m_todaysQuest || row->id > last; });
    return PreviewQuests(rows);
}

// If a day's quest is not completed, it begins again at 0 on the next day.
void StayingDaysData::Refresh() {
    QuestEventData::Refresh();
    if (!IsOpen()) return;
    const auto step = m_days.UpdateDay(GameClock::Instance().NowInSeconds(), m_day);
    if (step != ConsumedTime::STAYS) SaveSoon();
    if (step != ConsumedTime::BEGINS) return;
    if (ProgressOf(m_todaysQuest).completed > 0) ++m_todaysQuest;
    else ProgressOf(m_todaysQuest).count = 0;
    Quests().Reload();
}
