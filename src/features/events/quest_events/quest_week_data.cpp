#include "quest_week_data.h"

#include "base/game_clock.h"
#include "design/config_statics.h"
#include "design/design_table.h"
#include "design/goods/gift_item_data.h"
#include "features/events/live_event.h"
#include "player/money.h"
#include "player/profile.h"
#include "quest_event_data.h"

REGISTER_SECTION(QuestWeekData, .cloud = "q4", .load = 270)

static QuestWeekData& Week() { return Profile<QuestWeekData>(); }

static const DesignTable<QuestItemData> questsOfWeek("EventDataLoader/questWeekQuests");
static const DesignTable<GiftItemData> weekQuestGifts("EventDataLoader/questWeekGifts");

static Gifts Reward(size_t place) {
    const int quest = int(place);
    const bool isTold = quest < weekQuestGifts.Size();
    Gifts gifts;
    for (const auto& gift : isTold ? weekQuestGifts[quest]->GetGifts() : questsOfWeek[quest]->GetRawRewards().at(0))
        gifts.push_back(gift->Clone());
    if (Profile<Money>().IsVip())
        for (const auto& gift : gifts)
            QuestEventData::Raise(*gift, ConfigStatics::LIMITED_TIME_QUEST_EVENT_BONUS_VIP_PERCENT);
    return gifts;
}

template<int Day>
static QuestSet::Source SourceOf() {
    return {.rows = [] { return questsOfWeek.All(); },
            .record = [](int id) -> QuestItem& { return Week().Record(Day, id); },
            .section = []() -> Section& { return Week(); },
            .isOpen = [] { return Week().IsOpen(); },
            .isIdle = [] { return Day != Week().Today(); },
            .reward = Reward};
}
static std::array<QuestSet, QuestWeekData::DAYS> days{
    QuestSet(SourceOf<0>()), QuestSet(SourceOf<1>()), QuestSet(SourceOf<2>()), QuestSet(SourceOf<3>()),
    QuestSet(SourceOf<4>()), QuestSet(SourceOf<5>()), QuestSet(SourceOf<6>())};
QuestSet& QuestWeekData::Quests(int day) { return days.at(size_t(day)); }

static const LiveEvent event({.type = QuestWeekData::TYPE,
                              .scene = "EventScene",
                              .data = []() -> LiveEventData& { return Week(); },
                              .count = QuestWeekData::CountWaiting,
                              .page = "QuestWeek/Page"});

static struct VipWatch : Engine::Tracked {
    VipWatch() { Money::VipChanged.Add<&VipWatch::Read>(this); }
    void Read() {
        for (QuestSet& day : days) day.Read();
    }
} vipWatch;

int QuestWeekData::Today() const {
    return int((GameClock::Instance().NowInSeconds() - Begin()) / GameClock::DayLength());
}

int64_t QuestWeekData::SecondsToNextDay() const {
    return Begin() + (Today() + 1) * GameClock::DayLength() - GameClock::Instance().NowInSeconds();
}

int QuestWeekData::CountWaiting() {
    int count = 0;
    for (const QuestSet& day : days) count += day.CountCanReceive();
    return count;
}
