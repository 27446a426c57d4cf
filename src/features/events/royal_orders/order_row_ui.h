#pragma once
#include "features/quests/quest_row_ui.h"

// The row of an order. The player can pay to complete the order, and then gets its reward at once.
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
