#pragma once
#include "monthly_cards.h"
#include "screens/rewards/list_item_view_ui.h"
#include "screens/time_remain_ui.h"
#include "ui/button.h"

// A monthly card: for sale, with today's gifts to claim, or waiting for the next day.
class MonthlyCardUI : public Component {
public:
    MonthlyCard card = MonthlyCard::MINI;
    Ref<ListItemViewUI> instantGifts, dailyGifts;
    Ref<Node> firstPurchaseGo;  // shown before the first purchase, which is cheaper
    Ref<Text> price, oldPrice, daysLeft;
    Ref<Button> buy, claim;
    Ref<TimeRemainUI> untilNext;
    FIELDS(Component, card, instantGifts, dailyGifts, firstPurchaseGo, price, oldPrice, daysLeft, buy, claim, untilNext)
    OPERATIONS(Component, Buy, Claim)

    void Show();
    void Buy();
    void Claim();

private:
    void GiveDailyGifts();
};
