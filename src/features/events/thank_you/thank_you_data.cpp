#include "thank_you_data.h"

#include "base/build_settings.h"
#include "base/game_clock.h"
#include "design/design_table.h"
#include "design/goods/gift_item_data.h"
#include "features/quests/quest_kind.h"
#include "player/profile.h"

REGISTER_SECTION(ThankYouData, .cloud = "ty", .load = 266)

static ThankYouData& ThankYou() { return Profile<ThankYouData>(); }

void ThankYouData::DescribeSaved(SavedFields& saved) {
    LiveEventData::DescribeSaved(saved);
    saved("10", today), saved("12", steps);
}

void ThankYouData::InitData() {
    LiveEventData::InitData();
    today = {}, steps.clear();
}

void ThankYouData::Refresh() {
    Follow();
    if (IsOpen()) today.Renew(Quests(), GameClock::Instance().GetEndTimeOfDaySeconds());
}

// Their gifts stand in tables of their own.
static const DesignTable<QuestItemData> thankQuests("EventDataLoader/refundQuestData");
static const DesignTable<GiftItemData> thankGifts("EventDataLoader/refundGiftData");
static const DesignTable<QuestItemData> thankSteps("EventDataLoader/countRefundQuestData");
static const DesignTable<GiftItemData> thankStepGifts("EventDataLoader/countRefundGiftData");

template<const DesignTable<QuestItemData>& Table, const DesignTable<GiftItemData>& GiftTable>
static QuestSet::Source Source(QuestItem& (*record)(int id)) {
    return {.rows = [] { return Table.All(); },
            .record = record,
            .section = []() -> Section& { return ThankYou(); },
            .isOpen = [] { return ThankYou().IsOpen(); },
            .reward = [](size_t place) { return GiftTable[int(place)]->GetGifts(); }};
}
static QuestSet ofTheDay(Source<thankQuests, thankGifts>([](int id) -> QuestItem& {
    return RecordOf(ThankYou().today.quests, id);
}));
static QuestSet ladder(Source<thankSteps, thankStepGifts>([](int id) -> QuestItem& {
    return RecordOf(ThankYou().steps, id);
}));
static const QuestKind returned("COUNT REDUNF_QUEST_RECEIVE", {}, Quest::Received, [](Quest& step, Quest& received) {
    if (&received.Set() == &ofTheDay) step.Add(BuildSettings::Instance().numberIncreaseOne);
});

QuestSet& ThankYouData::Quests() { return ofTheDay; }
QuestSet& ThankYouData::Steps() { return ladder; }
