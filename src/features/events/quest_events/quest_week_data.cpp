#include "quest_week_data.h"

#include "base/game_clock.h"
#include "design/config_statics.h"
#include "design/design_table.h"
#include "design/goods/gift_list_data.h"
#include "features/events/live_event.h"
#include "player/money.h"
#include "player/profile.h"
#include "quest_event_data.h"
#include "screens/screen_refresh.h"

REGISTER_SECTION(QuestWeekData, .cloud = "q4", .load = 270)

static QuestWeekData& Week() { return Profile<QuestWeekData>(); }

static const DesignTable<QuestItemData> questsOfWeek("EventDataLoader/questWeekQuests");
static const DesignTable<RuneGiftListData> weekQuestGifts("EventDataLoader/questWeekGifts");

static Gifts Reward(size_t index) {
    const int quest = int(index);
    const bool hasGifts = quest < weekQuestGifts.Size();
    Gifts gifts;
    for (const auto& gift : hasGifts ? weekQuestGifts[quest]->GetGifts() : questsOfWeek[quest]->stepRewards.at(0))
        gifts.push_back(gift->Clone());
    if (Profile<Money>().IsVip())
        for (const auto& gift : gifts)
            QuestEventData::AddBonus(*gift, ConfigStatics::LIMITED_TIME_QUEST_EVENT_VIP_BONUS_FRACTION);
    return gifts;
}

template<int Day>
static QuestSet::Source SourceOf() {
    return {.rows = [] { return questsOfWeek.All(); },
            .progress = [](int id) -> QuestProgress& { return Week().ProgressOf(Day, id); },
            .section = []() -> Section& { return Week(); },
            .isOpen = [] { return Week().IsRunning(); },
            .isPaused = [] { return Day != Week().Today(); },
            .reward = Reward};
}
static std::array<QuestSet, QuestWeekData::DAYS> days{
    QuestSet(SourceOf<0>()), QuestSet(SourceOf<1>()), QuestSet(SourceOf<2>()), QuestSet(SourceOf<3>()),
    QuestSet(SourceOf<4>()), QuestSet(SourceOf<5>()), QuestSet(SourceOf<6>())};
QuestSet& QuestWeekData::Quests(int day) { return days.at(size_t(day)); }

static const LiveEvent event({.type = QuestWeekData::TYPE,
                              .scene = "EventScene",
                              .data = []() -> LiveEventData& { return Week(); },
                              .countUnclaimed = QuestWeekData::CountUnclaimed,
                              .page = "QuestWeek/Page"});

// The rewards depend on the VIP level. They are read again with the next refresh, not at once, since the VIP points may
// be the reward of one of these quests.
static struct VipListener : Engine::Tracked {
    VipListener() {
        Money::VipChanged.Add<&VipListener::OnVipChanged>(this);
        ScreenRefresh::refreshing.Add<&VipListener::ReloadQuests>(this);
    }
    void OnVipChanged() { hasVipChanged = true; }
    void ReloadQuests() {
        if (!std::exchange(hasVipChanged, false)) return;
        for (QuestSet& day : days) day.Reload();
    }
    bool hasVipChanged = false;
} vipListener;

int QuestWeekData::Today() const {
    return int((GameClock::Instance().NowInSeconds() - StartTime()) / GameClock::GameDaySeconds());
}

int64_t QuestWeekData::SecondsToNextDay() const {
    return StartTime() + (Today() + 1) * GameClock::GameDaySeconds() - GameClock::Instance().NowInSeconds();
}

int QuestWeekData::CountUnclaimed() {
    int count = 0;
    for (const QuestSet& day : days) count += day.CountUnclaimed();
    return count;
}
