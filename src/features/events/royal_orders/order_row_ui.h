#pragma once
#include "features/quests/quest_row_ui.h"

// An order that the player can pay to have completed. The reward is claimed at once.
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
