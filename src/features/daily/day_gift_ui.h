#pragma once
#include "design/goods/gifts.h"
#include "screens/rewards/list_item_view_ui.h"
#include "ui/button.h"
#include "ui/text.h"

// A day of a row of gifts: taken, to be taken now, or still to come.
class DayGiftUI : public Component {
public:
    Ref<Text> day;
    Ref<ItemViewUI> gift;
    Ref<ListItemViewUI> gifts;  // in its place, where a day may have several
    Ref<Node> ready, taken;
    FIELDS(Component, day, gift, gifts, ready, taken)
    OPERATIONS(Component, Take)
    enum State { COMING, READY, TAKEN };
    Event<int> wanted;  // with its number
    void Take() {
        if (ready->IsActiveSelf()) wanted.Raise(m_number);
    }
    void Show(int number, const BaseItem& item, State state);
    void Show(int number, const Gifts& items, State state);

private:
    void ShowDay(int number, State state);
    int m_number = 0;  // from 1
};
