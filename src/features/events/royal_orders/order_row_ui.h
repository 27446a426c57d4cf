#pragma once
#include "features/quests/quest_row_ui.h"

// An order that somebody else carries out for money, if the player likes. Its reward is fetched at once.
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
