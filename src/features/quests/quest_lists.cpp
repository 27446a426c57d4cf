#include "quest_lists.h"

#include "base/game_clock.h"
#include "design/design_table.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "quest_kind.h"
#include "quest_records.h"

static const DesignTable<QuestItemData> dailyQuests("QuestDataLoader/daily_quests");
static const DesignTable<QuestItemData> weeklyQuests("QuestDataLoader/weekly_quests");
static const DesignTable<QuestItemData> lastingQuests("QuestDataLoader/quest");

template<class List, const DesignTable<QuestItemData>& Table>
static QuestSet::Source Source() {
    return {.rows = [] { return Table.All(); },
            .progress = [](int id) -> QuestProgress& { return GetOrAddProgress(Profile<List>().quests, id); },
            .section = []() -> Section& { return Profile<List>(); }};
}

static QuestSet daily(Source<DailyQuestData, dailyQuests>());
static QuestSet weekly(Source<WeeklyQuestData, weeklyQuests>());
static QuestSet lasting(Source<LastingQuestData, lastingQuests>());

// Counts the claimed rewards of the other quests on the same list.
static void CountReceived(Quest& quest, Quest& received) {
    if (&quest.GetSet() == &received.GetSet() && !QuestLists::IsListCompletionQuest(received)) quest.Add(1);
}
static const QuestKind completeAllKinds[] = {
    {"COMPLETE ALL_DAILY_QUEST", "quest/complete_all_quest_bellow", Quest::Claimed, CountReceived},
    {"COMPLETE ALL_WEEKLY_QUEST", "quest/complete_all_quest_bellow", Quest::Claimed, CountReceived},
    {"COMPLETE ALL_VOVE_ROZORAZE_QUEST", "quest/complete_all_quest_bellow", Quest::Claimed, CountReceived},
};

QuestSet& QuestLists::Get(List list) {
    if (list == DAILY) return daily;
    return list == WEEKLY ? weekly : lasting;
}

// ---- Periods

bool QuestLists::Refresh() {
    const GameClock& time = GameClock::Instance();
    const bool isNewDay = Profile<DailyQuestData>().Renew(daily, time.EndOfGameDay());
    const bool isNewWeek = Profile<WeeklyQuestData>().Renew(weekly, time.EndOfGameWeek(), 7 * GameClock::DAY_SECONDS);
    return isNewDay || isNewWeek;
}

int64_t QuestLists::SecondsLeft(List list) {
    if (list == LASTING) return -1;
    return list == DAILY ? Profile<DailyQuestData>().SecondsLeft() : Profile<WeeklyQuestData>().SecondsLeft();
}

static const HubHooks::PeriodicRefresh periods(160, [] { QuestLists::Refresh(); });

// ---- What is shown

bool QuestLists::IsMapQuest(const Quest& quest) {
    const std::string& goal = quest.Row().goal;
    return goal == "COMPLETE MAP" || goal == "COMPLETE MAP_NIGHTMARE" || goal == "COMPLETE MAP_CHALLENGE";
}

bool QuestLists::IsListCompletionQuest(const Quest& quest) {
    return std::ranges::any_of(completeAllKinds, [&](const QuestKind& kind) { return &kind == &quest.Kind(); });
}

std::vector<Quest*> QuestLists::ShownQuests(List list) {
    std::vector<Quest*> quests = Get(list).Sorted();
    std::erase_if(quests, [](const Quest* quest) { return IsMapQuest(*quest); });
    return quests;
}

bool QuestLists::HasUnclaimed(List list) { return std::ranges::any_of(ShownQuests(list), &Quest::CanClaim); }

// At most 1, since a higher number would look like the number of rewards.
static const HubHooks::Badge badge(BadgeType::Quest, [] {
    const auto lists = {QuestLists::DAILY, QuestLists::WEEKLY, QuestLists::LASTING};
    return int(std::ranges::any_of(lists, &QuestLists::HasUnclaimed));
});
