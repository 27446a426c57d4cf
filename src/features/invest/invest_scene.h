#pragma once
#include "features/daily/day_gift_ui.h"
#include "screens/screen.h"
#include "ui/scroll_view.h"

// Shows the gifts of all days, and the next one beside them.
class InvestScene : public Screen {
public:
    Ref<Text> details, nextDay, nextGiftDay;
    Ref<ItemViewUI> nextGift;
    Ref<ScrollView> view;
    Ref<Node> days, dayCell;  // dayCell: a template
    FIELDS(Screen, details, nextDay, nextGiftDay, nextGift, view, days, dayCell)

    void Refresh() override;
    void OnShow() override;

private:
    void Take(int);  // ignores the tapped day, as only one gift is ever ready
};
