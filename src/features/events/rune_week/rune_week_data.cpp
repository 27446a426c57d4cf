#include "rune_week_data.h"

#include "base/game_clock.h"
#include "design/design_table.h"
#include "features/events/event_packs.h"
#include "features/events/live_event.h"
#include "features/quests/quest_kind.h"
#include "player/days/day_rollover.h"
#include "player/profile.h"

REGISTER_SECTION(RuneWeekData, .cloud = "rw", .load = 264)

static RuneWeekData& RuneWeek() { return Profile<RuneWeekData>(); }

void RuneWeekData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("20", dailyProgress), saved("30", weeklyProgress), saved("40", packs), days.DescribeSaved(saved);
}

void RuneWeekData::Refresh() {
    UpdateRun();
    if (!IsOpen()) return;
    if (days.UpdateDay()) SaveSoon();
    dailyProgress.Renew(DailyQuests(), GameClock::Instance().EndOfGameDay());
}

void RuneWeekData::SettleRun() {
    LiveEventData::SettleRun();
    if (LiveEvent::IsUnlocked(TYPE)) days.StoreUnclaimed(Gifts());
}

// ---- Quests

static const DesignTable<QuestItemData> runeQuestsOfADay("EventDataLoader/enhance_daily_quest");
static const DesignTable<QuestItemData> runeQuests("EventDataLoader/enhance_advance_quest");

template<const DesignTable<QuestItemData>& Table>
static QuestSet::Source Source(QuestProgress& (*progress)(int id)) {
    return {.rows = [] { return Table.All(); },
            .progress = progress,
            .section = []() -> Section& { return RuneWeek(); },
            .isOpen = [] { return RuneWeek().IsRunning(); }};
}
static QuestSet daily(Source<runeQuestsOfADay>([](int id) -> QuestProgress& {
    return GetOrAddProgress(RuneWeek().dailyProgress.quests, id);
}));
static QuestSet weekly(Source<runeQuests>([](int id) -> QuestProgress& {
    return GetOrAddProgress(RuneWeek().weeklyProgress, id);
}));
static const QuestKind completeAllDaily("COMPLETE ALL_ENHANCE_DAILY_QUEST", "quest/complete_all_daily_event_quest",
                                        Quest::Claimed, [](Quest& quest, Quest& received) {
                                            const bool isLast = std::ranges::all_of(
                                                daily.Quests(), [](const auto& other) { return other->IsClaimed(); });
                                            if (&received.GetSet() == &daily && isLast) quest.Add(1);
                                        });
QuestSet& RuneWeekData::DailyQuests() { return daily; }
QuestSet& RuneWeekData::WeeklyQuests() { return weekly; }

// ---- Gifts and packs

static const DesignTable<GiftListData> dustGifts("EventDataLoader/enhance_sign_in");
Rows<GiftListData> RuneWeekData::Gifts() { return dustGifts.All(); }

static const DesignTable<SaleBundleItemData> dustPacks("EventDataLoader/enhance_shop_bundle");
static const DayRollover newDay(10, BeginPackDay<RuneWeekData>);
Rows<SaleBundleItemData> RuneWeekData::Packs() { return dustPacks.All(); }
