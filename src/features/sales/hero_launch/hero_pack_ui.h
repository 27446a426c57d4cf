#pragma once
#include "features/sales/sale_card_ui.h"

// A pack in which there may be places for heroes whom the player chooses before he buys it.
class HeroPackUI : public SaleCardUI {
public:
    FIELDS(SaleCardUI)
    void Buy() override;
};
