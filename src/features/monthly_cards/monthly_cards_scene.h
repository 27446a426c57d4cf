#pragma once
#include "monthly_card_ui.h"
#include "screens/screen.h"

// Both monthly cards side by side.
class MonthlyCardsScene : public Screen {
public:
    std::vector<Ref<MonthlyCardUI>> cards;
    FIELDS(Screen, cards)
    void Refresh() override;
};
