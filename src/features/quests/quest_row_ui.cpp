#include "quest_row_ui.h"

#include "design/localize_utils.h"
#include "quest_lists.h"
#include "screens/cells.h"
#include "screens/scene_utils.h"
#include "ui/countdown.h"

REGISTER_COMPONENT(QuestRowUI)

void QuestRowUI::Show(Quest& quest) {
    m_quest = &quest;
    const int target = quest.Target(), done = std::min(quest.Count(), target);
    std::string text = quest.Text();
    if (const int limit = quest.Row().Limit; limit > 1)
        text +=
            "\n" + LocalizeUtils::GetText("worldmap/limit_format_name",
                                          {std::to_string(quest.Record().NumberReceive) + "/" + std::to_string(limit)});
    words->Write(text);
    const auto write = [&](int number) {
        return quest.Row().QuestType == QUEST_TYPE::ONLINE ? Countdown::Write(number) : std::to_string(number);
    };
    count->WritePlain(write(done) + "/" + write(target));
    bar->Set(target > 0 ? float(done) / float(target) : 0, true);
    const auto cells = Cells<RewardItemUI>(*gifts, *giftCell, quest.Rewards().size());
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->SetData(*quest.Rewards()[i]);
    ready->SetActive(quest.CanReceive());
    taken->SetActive(quest.IsReceived());
    claim->GetNode().SetActive(quest.CanReceive());
    go->GetNode().SetActive(!QuestLists::IsForAll(quest) && !quest.IsComplete() && !quest.IsReceived());
}

void QuestRowUI::Lock() {
    for (Node* part : {&*ready, &claim->GetNode(), &go->GetNode()}) part->SetActive(false);
}

void QuestRowUI::Claim() {
    if (m_quest) Claimed.Raise(*m_quest);
}

// Most things are done in battles, and those begin on the world map.
void QuestRowUI::Go() {
    using enum QUEST_TYPE;
    static const std::map<QUEST_TYPE, const char*> ways{
        {UPGRADE, "UpgradeScene"}, {EQUIP_RUNE, "HeroScene"}, {ENHANCE, "HeroScene"}, {ENHANCE_FAIL, "HeroScene"},
        {COMPOSE, "HeroScene"},    {SUMMON, "ShopScene"},     {BUY, "ShopScene"},     {SPENT, "ShopScene"}};
    const auto way = m_quest ? ways.find(m_quest->Row().QuestType) : ways.end();
    const bool isThere = way != ways.end() && World::Get().templates.Has(way->second);
    SSSceneManager::Instance().Close(false, [isThere, way] {
        if (isThere) SSSceneManager::Instance().AddScreen(way->second);
    });
}
