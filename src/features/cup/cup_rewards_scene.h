#pragma once
#include "cup_prize_ui.h"
#include "screens/screen.h"

// The gifts to be won: by rank after each season, by place after each grand season.
class CupRewardsScene : public Screen {
public:
    Ref<Node> seasonPrizes, grandPrizes, prizeCell;
    FIELDS(Screen, seasonPrizes, grandPrizes, prizeCell)
    void OnOpen() override;
};
