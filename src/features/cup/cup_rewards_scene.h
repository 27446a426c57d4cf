#pragma once
#include "cup_prize_ui.h"
#include "screens/ss_controller.h"

// What is to be won: by rank after each season, by place after each grand season.
class CupRewardsScene : public SSController {
public:
    Ref<Node> seasonPrizes, grandPrizes, prizeCell;
    FIELDS(SSController, seasonPrizes, grandPrizes, prizeCell)
    void OnSet(const std::any& data) override;
};
