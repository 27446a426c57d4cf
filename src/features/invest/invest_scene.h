#pragma once
#include "features/daily/day_gift_ui.h"
#include "screens/screen.h"
#include "ui/scroll_view.h"

// All presents, and beside them the next one.
class InvestScene : public Screen {
public:
    Ref<Text> details, nextDay;
    Ref<ItemViewUI> nextGift;
    Ref<ScrollView> view;
    Ref<Node> days, dayCell;  // dayCell: a template
    FIELDS(Screen, details, nextDay, nextGift, view, days, dayCell)

    void Refresh() override;
    void OnShow() override;

private:
    void Take(int);  // only one is ever ready
};
