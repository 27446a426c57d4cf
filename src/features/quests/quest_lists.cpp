#include "quest_lists.h"

#include "design/base_data.h"
#include "features/worldmap/hub_hooks.h"
#include "player/base_user.h"
#include "player/reward_utils.h"
#include "quest_data.h"
#include "quest_kind.h"
#include "screens/pop_up_utils.h"

using enum QUEST_TYPE;
using namespace QuestTargets;

template<class Section, LocalDataType Table>
static QuestSet::Source Source() {
    return {.rows = [] { return BaseData::Instance().GetAllLocalData<QuestItemData>(Table); },
            .record = [](int id) -> QuestItem& { return RecordOf(Profile<Section>().quests, id); },
            .section = []() -> IData& { return Profile<Section>(); }};
}

static QuestSet daily(Source<DailyQuestData, LocalDataType::QUEST_DAILY>());
static QuestSet weekly(Source<WeeklyQuestData, LocalDataType::QUEST_WEEKLY>());
static QuestSet lasting(Source<QuestData, LocalDataType::QuestNormal>());

// For having taken the rewards of the others on the same list.
static void CountOther(Quest& quest, Quest& received) {
    if (&quest.Set() == &received.Set() && !QuestLists::IsForAll(received)) quest.Add(1);
}
static const QuestKind forAll[] = {
    {COMPLETE, ALL_DAILY_QUEST, "quest/complete_all_quest_bellow", Quest::Received, CountOther},
    {COMPLETE, ALL_WEEKLY_QUEST, "quest/complete_all_quest_bellow", Quest::Received, CountOther},
};

QuestSet& QuestLists::Get(List list) { return list == DAILY ? daily : list == WEEKLY ? weekly : lasting; }

// ---- Periods

static bool Refresh(QuestSet& set, PeriodQuestData& data) {
    if (!data.MustBeginAnew()) return false;
    Gifts notTaken;
    // Each counts as taken, so a second look finds the one for having done them all.
    for (int look = 0; look < 2; ++look)
        for (const auto& quest : set.Quests()) {
            if (!quest->CanReceive()) continue;
            for (const auto& gift : quest->Rewards()) notTaken.push_back(gift->Clone());
            quest->SetReceived();
        }
    data.BeginAnew(notTaken);
    set.Read();
    return true;
}

bool QuestLists::Refresh() {
    const bool isNewDay = ::Refresh(daily, Profile<DailyQuestData>());
    const bool isNewWeek = ::Refresh(weekly, Profile<WeeklyQuestData>());
    return isNewDay || isNewWeek;
}

int64_t QuestLists::SecondsLeft(List list) {
    if (list == LASTING) return -1;
    return list == DAILY ? Profile<DailyQuestData>().SecondsLeft() : Profile<WeeklyQuestData>().SecondsLeft();
}

static const HubHooks::Day periods(160, [] { QuestLists::Refresh(); });

// What was earned in a day that is over comes with the next visit.
static bool GiveLeft(PeriodQuestData& data) {
    if (data.leftGifts.empty()) return false;
    Gifts gifts;
    for (const BaseItem& gift : data.leftGifts) gifts.push_back(gift.Clone());
    RewardUtils::CheckGifts(gifts, [&data](bool, const Gifts& given) {
        if (data.leftGifts.empty()) return;
        data.leftGifts.clear();
        data.AddStackSaveData();
        RewardUtils::AddData(given, true, "quest_daily");
        PopUpUtils::ShowGiftPopup(given);
    });
    return true;
}
static const HubHooks::Popup left(105, [] {
    return GiveLeft(Profile<DailyQuestData>()) || GiveLeft(Profile<WeeklyQuestData>());
});

// ---- What is shown

bool QuestLists::IsOfOneMap(const Quest& quest) {
    const TARGET_TYPE target = quest.Row().TargetType;
    return quest.Row().QuestType == COMPLETE && (target == MAP || target == MAP_NIGHTMARE || target == MAP_CHALLENGE);
}

bool QuestLists::IsForAll(const Quest& quest) {
    const TARGET_TYPE target = quest.Row().TargetType;
    return target == ALL_DAILY_QUEST || target == ALL_WEEKLY_QUEST;
}

std::vector<Quest*> QuestLists::Shown(List list) {
    std::vector<Quest*> quests = Get(list).Sorted();
    std::erase_if(quests, [](const Quest* quest) { return IsOfOneMap(*quest); });
    return quests;
}

bool QuestLists::CanReceive(List list) {
    return std::ranges::any_of(Get(list).Quests(),
                               [](const auto& quest) { return quest->CanReceive() && !IsOfOneMap(*quest); });
}

static const HubHooks::Badge news(20, BadgeType::Quest, [] {
    int lists = 0;
    for (const auto list : {QuestLists::DAILY, QuestLists::WEEKLY, QuestLists::LASTING})
        lists += QuestLists::CanReceive(list);
    return lists;
});
