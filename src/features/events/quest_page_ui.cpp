#include "quest_page_ui.h"

#include "screens/cells.h"
#include "screens/pop_up_utils.h"

REGISTER_COMPONENT(QuestPageUI)

void QuestPageUI::Show(const QuestSet& set) {
    const std::vector<Quest*> quests = set.Sorted();
    const auto cells = Cells<QuestRowUI>(*rows, *rowCell, quests.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().name = "Quest_" + std::to_string(quests[i]->Id());
        cells[i]->Show(*quests[i]);
        cells[i]->Claimed.Set<&QuestPageUI::Claim>(this);
    }
}

void QuestPageUI::Show(const QuestSet& quests, const QuestSet& steps) {
    Show(quests);
    ladder->Show(steps);
    ladder->Claimed.Set<&QuestPageUI::Claim>(this);
}

void QuestPageUI::Claim(Quest& quest) {
    quest.Receive(source, WhileAlive(this, [this](const Gifts& gifts) {
                      PopUpUtils::ShowGiftPopup(gifts);
                      Changed.Raise();
                  }));
}
