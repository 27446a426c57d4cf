#include "quest_events.h"

#include "base/game_clock.h"
#include "base/types/item_type.h"
#include "design/base_data.h"
#include "player/base_user.h"
#include "player/money.h"
#include "quest_event.h"

REGISTER_SECTION(ThreeGoalsData, .cloud = "q0", .load = 270)
REGISTER_SECTION(SpendingDaysData, .cloud = "q1", .load = 270)
REGISTER_SECTION(StayingDaysData, .cloud = "q2", .load = 270)

static Gifts AsWritten(const GiftItemData& row) { return row.GetGifts(); }

static Gifts WithInterest(const GiftItemData& row) {
    Gifts gifts = row.GetGifts();
    for (const auto& gift : gifts)
        if (gift->ItemType() == ItemType::Gem || gift->ItemType() == ItemType::Crystal)
            QuestEventData::Raise(*gift, row.itemsData.at(0)->vipBonusPercent);
    return gifts;
}

static constexpr QuestEventData::Kind threeGoals{EventType::TRIPLE_EVENT,
                                                 "event_three_goals",
                                                 "ThreeGoals/Page",
                                                 LocalDataType::TRIPLE_EVENT_QUEST,
                                                 LocalDataType::TRIPLE_EVENT_GIFT,
                                                 false,
                                                 AsWritten};
static constexpr QuestEventData::Kind spendingDays{EventType::CHALLENGE_SEVEN_DAY,
                                                   "event_spending_days",
                                                   "SpendingDays/Page",
                                                   LocalDataType::CHALLENGE_SEVEN_QUEST,
                                                   LocalDataType::CHALLENGE_SEVEN_EVENT_GIFT,
                                                   true,
                                                   WithInterest};
static constexpr QuestEventData::Kind stayingDays{EventType::ONLINE,
                                                  "event_staying_days",
                                                  "StayingDays/Page",
                                                  LocalDataType::ONLINE_EVENT_QUEST,
                                                  LocalDataType::ONLINE_EVENT_GIFT,
                                                  false,
                                                  AsWritten};
static QuestEvent<ThreeGoalsData> three(threeGoals);
static QuestEvent<SpendingDaysData> spending(spendingDays);
static QuestEvent<StayingDaysData> staying(stayingDays);

ThreeGoalsData::ThreeGoalsData() : QuestEventData(threeGoals) {}
SpendingDaysData::SpendingDaysData() : QuestEventData(spendingDays) {}
QuestSet& ThreeGoalsData::Quests() const { return three.quests; }
QuestSet& SpendingDaysData::Quests() const { return spending.quests; }

// ---- Staying

StayingDaysData::StayingDaysData() : QuestEventData(stayingDays) {}
QuestSet& StayingDaysData::Quests() const { return staying.quests; }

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
    std::erase_if(rows, [this](const auto& row) { return row->Asks("ONLINE") && row->id > m_stay; });
    return rows;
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
