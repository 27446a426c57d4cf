#include "thank_you_data.h"

#include "base/build_settings.h"
#include "base/game_clock.h"
#include "design/design_table.h"
#include "design/goods/gift_list_data.h"
#include "features/quests/quest_kind.h"
#include "player/profile.h"

REGISTER_SECTION(ThankYouData, .cloud = "ty", .load = 266)

static ThankYouData& ThankYou() { return Profile<ThankYouData>(); }

void ThankYouData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("10", dailyProgress), saved("12", milestoneProgress);
}

void ThankYouData::Refresh() {
    UpdateRun();
    if (IsOpen()) dailyProgress.Renew(Quests(), GameClock::Instance().EndOfGameDay());
}

// The gifts are in separate tables. A quest without a row there keeps its own reward.
static const DesignTable<QuestItemData> thankQuests("EventDataLoader/refundQuestData");
static const DesignTable<RuneGiftListData> thankGifts("EventDataLoader/refundGiftData");
static const DesignTable<QuestItemData> thankMilestones("EventDataLoader/countRefundQuestData");
static const DesignTable<RuneGiftListData> thankMilestoneGifts("EventDataLoader/countRefundGiftData");

template<const DesignTable<QuestItemData>& Table, const DesignTable<RuneGiftListData>& GiftTable>
static QuestSet::Source Source(QuestProgress& (*progress)(int id)) {
    return {.rows = [] { return Table.All(); },
            .progress = progress,
            .section = []() -> Section& { return ThankYou(); },
            .isOpen = [] { return ThankYou().IsRunning(); },
            .reward =
                [](size_t place) {
                    const int quest = int(place);
                    return quest < GiftTable.Size() ? GiftTable[quest]->GetGifts() : Table[quest]->stepRewards.at(0);
                }};
}
static QuestSet thankDailyQuests(Source<thankQuests, thankGifts>([](int id) -> QuestProgress& {
    return GetOrAddProgress(ThankYou().dailyProgress.quests, id);
}));
static QuestSet thankMilestoneQuests(Source<thankMilestones, thankMilestoneGifts>([](int id) -> QuestProgress& {
    return GetOrAddProgress(ThankYou().milestoneProgress, id);
}));
static const QuestKind returned("COUNT REDUNF_QUEST_RECEIVE", {}, Quest::Claimed, [](Quest& step, Quest& received) {
    if (&received.GetSet() == &thankDailyQuests) step.Add(BuildSettings::Instance().numberIncreaseOne);
});

QuestSet& ThankYouData::Quests() { return thankDailyQuests; }
QuestSet& ThankYouData::MilestoneQuests() { return thankMilestoneQuests; }
