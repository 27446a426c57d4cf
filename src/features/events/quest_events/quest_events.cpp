#include "quest_events.h"

#include "base/time_manager.h"
#include "base/types/item_type.h"
#include "design/base_data.h"
#include "design/config_statics.h"
#include "player/base_user.h"
#include "player/money.h"
#include "quest_event.h"

#include <cmath>

REGISTER_SECTION(ThreeGoalsData, .cloud = "q0", .load = 270)
REGISTER_SECTION(SpendingDaysData, .cloud = "q1", .load = 270)
REGISTER_SECTION(StayingDaysData, .cloud = "q2", .load = 270)
REGISTER_SECTION(QuestWeekData, .cloud = "q4", .load = 270)

static Gifts AsWritten(const GiftItemData& row) { return row.GetItemsData(); }

static void Raise(BaseItem& gift, float part) { gift.Quantity += int(std::nearbyint(float(gift.Quantity) * part)); }

static Gifts WithInterest(const GiftItemData& row) {
    Gifts gifts = row.GetItemsData();
    for (const auto& gift : gifts)
        if (gift->ItemType() == ItemType::Gem || gift->ItemType() == ItemType::Crystal)
            Raise(*gift, row.ItemsData.at(0)->vip_bonus_percent);
    return gifts;
}

static Gifts MoreForVips(const GiftItemData& row) {
    Gifts gifts = row.GetItemsData();
    if (!Profile<Money>().IsVip()) return gifts;
    for (const auto& gift : gifts) Raise(*gift, ConfigStatics::LIMITED_TIME_QUEST_EVENT_BONUS_VIP_PERCVENT);
    return gifts;
}

static constexpr QuestEventData::Kind threeGoals{EventType::TRIPLE_EVENT,
                                                 "event_three_goals",
                                                 "ThreeGoalsScene",
                                                 LocalDataType::TRIPLE_EVENT_QUEST,
                                                 LocalDataType::TRIPLE_EVENT_GIFT,
                                                 false,
                                                 AsWritten};
static constexpr QuestEventData::Kind spendingDays{EventType::CHALLENGE_SEVEN_DAY,
                                                   "event_spending_days",
                                                   "SpendingDaysScene",
                                                   LocalDataType::CHALLENGE_SEVEN_QUEST,
                                                   LocalDataType::CHALLENGE_SEVEN_EVENT_GIFT,
                                                   true,
                                                   WithInterest};
static constexpr QuestEventData::Kind questWeek{EventType::LIMITED_TIME_QUEST,
                                                "event_quest_week",
                                                "QuestWeekScene",
                                                LocalDataType::LIMITED_TIME_QUEST_QUEST_EVENT,
                                                LocalDataType::LIMITED_TIME_QUEST_GIFT_EVENT,
                                                true,
                                                MoreForVips};
static constexpr QuestEventData::Kind stayingDays{EventType::ONLINE,
                                                  "event_staying_days",
                                                  "StayingDaysScene",
                                                  LocalDataType::ONLINE_EVENT_QUEST,
                                                  LocalDataType::ONLINE_EVENT_GIFT,
                                                  false,
                                                  AsWritten};
static QuestEvent<ThreeGoalsData> three(threeGoals);
static QuestEvent<SpendingDaysData> spending(spendingDays);
static QuestEvent<StayingDaysData> staying(stayingDays);
static QuestEvent<QuestWeekData> week(questWeek);

static struct VipWatch : Engine::Tracked {
    VipWatch() { Money::VipChanged.Add<&VipWatch::Read>(this); }
    void Read() { week.quests.Read(); }
} vipWatch;

ThreeGoalsData::ThreeGoalsData() : QuestEventData(threeGoals) {}
SpendingDaysData::SpendingDaysData() : QuestEventData(spendingDays) {}
QuestWeekData::QuestWeekData() : QuestEventData(questWeek) {}
QuestSet& ThreeGoalsData::Quests() const { return three.quests; }
QuestSet& SpendingDaysData::Quests() const { return spending.quests; }
QuestSet& QuestWeekData::Quests() const { return week.quests; }

// ---- Staying

StayingDaysData::StayingDaysData() : QuestEventData(stayingDays) {}
QuestSet& StayingDaysData::Quests() const { return staying.quests; }

void StayingDaysData::DescribeSaved(SavedFields& saved) {
    QuestEventData::DescribeSaved(saved);
    saved("6", m_day), saved("7", m_stay);
}

void StayingDaysData::InitData() {
    QuestEventData::InitData();
    m_day = 0, m_stay = 0;
}

Rows<QuestItemData> StayingDaysData::QuestRows() const {
    auto rows = QuestEventData::QuestRows();
    std::erase_if(rows, [this](const auto& row) { return row->QuestType == QUEST_TYPE::ONLINE && row->Id > m_stay; });
    return rows;
}

// A stay that was broken off begins anew.
void StayingDaysData::Refresh() {
    QuestEventData::Refresh();
    const int64_t today = TimeManager::Instance().NowInDays();
    if (!IsOpen() || m_day == today) return;
    m_day = today;
    if (Record(m_stay).Complete > 0) ++m_stay;
    else Record(m_stay).Count = 0;
    Quests().Read();
    AddStackSaveData();
}
