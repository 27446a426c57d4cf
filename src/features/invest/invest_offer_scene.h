#pragma once
#include "screens/rewards/list_item_view_ui.h"
#include "screens/screen.h"
#include "ui/button.h"
#include "ui/text.h"

// Sells the daily gifts: shows the total of all days, and the price.
class InvestOfferScene : public Screen {
public:
    Ref<Text> details, price, vipPoints;
    Ref<ListItemViewUI> totals;
    Ref<Button> buy;
    FIELDS(Screen, details, price, vipPoints, totals, buy)
    OPERATIONS(Screen, Buy)

    void Refresh() override;
    void Buy();
};
