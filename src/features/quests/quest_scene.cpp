#include "quest_scene.h"

#include "base/game_clock.h"
#include "features/worldmap/hub_hooks.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "ui/scroll_view.h"

REGISTER_COMPONENT(QuestScene)

static const HubHooks::Button questsButton(10, HubHooks::BOTTOM, "WorldMap/Quests");

// Opens the first list with something to claim, else the last used one.
void QuestScene::OnOpen() {
    QuestLists::Refresh();
    for (int list = QuestLists::LASTING; list >= QuestLists::DAILY; --list)
        if (QuestLists::HasUnclaimed(QuestLists::List(list))) s_list = list;
    tabs->Select(s_list);
}

static bool IsListKnown(int list) { return list == QuestLists::LASTING || GameClock::Instance().IsSynced(); }

void QuestScene::ShowList(int list) {
    if (size_t(list) >= rows.size()) return;
    s_list = list;
    rows[size_t(list)]->GetInParents<ScrollView>()->SetOffset({});  // quests to claim stand at the top
    Refresh();
}

void QuestScene::Refresh() {
    const int list = s_list;
    offline->SetActive(!IsListKnown(list));
    std::vector<Quest*> quests =
        IsListKnown(list) ? QuestLists::ShownQuests(QuestLists::List(list)) : std::vector<Quest*>();

    if (size_t(list) < completeAllRows.size()) {
        const auto completeAll =
            std::ranges::find_if(quests, [](const Quest* quest) { return QuestLists::IsListCompletionQuest(*quest); });
        completeAllRows[size_t(list)]->GetNode().SetActive(completeAll != quests.end());
        if (completeAll != quests.end()) {
            ShowRow(*completeAllRows[size_t(list)], **completeAll);
            quests.erase(completeAll);
        }
    }
    const auto cells = GetCells<QuestRowUI>(*rows[size_t(list)], *rowCell, quests.size());
    for (size_t i = 0; i < cells.size(); ++i) ShowRow(*cells[i], *quests[i]);

    const int64_t left = QuestLists::SecondsLeft(QuestLists::List(list));
    clock->GetNode().Parent()->SetActive(left > 0 || list == QuestLists::LASTING);
    if (left > 0) clock->StartCountdown(left, clock->key.name, "", TimeRemainFormatType::DDHHMMSS);
    else {
        clock->Stop();
        clock->GetNode().Get<Text>()->ShowKey("quest/time_limited");
    }
    for (size_t i = 0; i < badges.size(); ++i) badges[i]->SetActive(QuestLists::HasUnclaimed(QuestLists::List(i)));
}

void QuestScene::ShowRow(QuestRowUI& row, Quest& quest) {
    row.GetNode().name = "Quest_" + std::to_string(quest.Id());
    row.Show(quest);
    row.claimRequested.Clear();
    row.claimRequested.Add<&QuestScene::Claim>(this);
}

// The player can double these rewards by watching a video.
static bool CanDoubleReward(const Quest& quest) {
    if (&quest.GetSet() == &QuestLists::Get(QuestLists::DAILY)) return QuestLists::IsListCompletionQuest(quest);
    if (&quest.GetSet() != &QuestLists::Get(QuestLists::WEEKLY)) return false;
    return quest.Row().HasGoal("SUMMON GOLDEN_RUNE") || quest.Row().HasGoal("ENHANCE ANY_RUNE");
}

void QuestScene::Claim(Quest& quest) {
    const char* source = s_list == QuestLists::LASTING ? "quest_achievement" : "quest_daily";
    if (CanDoubleReward(quest))
        return quest.Claim(source, [](const Gifts& gifts) {
            ScreenStack::Instance().PopUp(ReceivedGifts{.gifts = gifts, .video = AdsPlacementType::QUEST});
        });
    std::vector<Quest*> others = QuestLists::ShownQuests(QuestLists::List(int(s_list)));
    std::erase_if(others, [](const Quest* other) { return CanDoubleReward(*other); });
    QuestRowUI::ClaimAll(quest, others, source);
}
