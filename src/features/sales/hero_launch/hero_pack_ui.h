#pragma once
#include "features/sales/sale_card_ui.h"

// A sale card for a pack that may let the player choose heroes before the purchase.
class HeroPackUI : public SaleCardUI {
public:
    FIELDS(SaleCardUI)
    void Buy() override;
};
