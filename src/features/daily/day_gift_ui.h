#pragma once
#include "screens/rewards/item_view_ui.h"
#include "ui/button.h"
#include "ui/text.h"

// A day of a row of gifts: taken, to be taken now, or still to come.
class DayGiftUI : public Component {
public:
    Ref<Text> day;
    Ref<ItemViewUI> gift;
    Ref<Node> ready, taken;
    FIELDS(Component, day, gift, ready, taken)
    OPERATIONS(Component, Take)
    enum State { COMING, READY, TAKEN };
    Event<> Wanted;
    void Take() {
        if (ready->IsActiveSelf()) Wanted.Raise();
    }
    void Show(int number, const BaseItem& item, State state);
};
