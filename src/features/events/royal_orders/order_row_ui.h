#pragma once
#include "features/quests/quest_row_ui.h"

// An order that the player can complete by paying. The reward is then claimed at once.
class OrderRowUI : public QuestRowUI {
public:
    Ref<Button> skip;
    FIELDS(QuestRowUI, skip)
    OPERATIONS(QuestRowUI, Skip)

    void Show(Quest& order) override;
    void Skip();

private:
    void BuySkip(const Ref<Quest>& order);
};
