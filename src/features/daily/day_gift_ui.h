#pragma once
#include "design/goods/gifts.h"
#include "screens/rewards/list_item_view_ui.h"
#include "ui/button.h"
#include "ui/text.h"

// A day in a row of gifts: taken, ready, or still to come.
class DayGiftUI : public Component {
public:
    Ref<Text> dayText;
    Ref<ItemViewUI> gift;
    Ref<ListItemViewUI> gifts;  // replaces `gift` where a day may have several
    Ref<Node> readyMark, takenMark;
    FIELDS(Component, dayText, gift, gifts, readyMark, takenMark)
    OPERATIONS(Component, Take)
    enum State { COMING, READY, TAKEN };
    static State StateOf(bool isTaken, bool isReady);
    Event<int> tapped;  // the number of the day
    void Take() {
        if (readyMark->IsActiveSelf()) tapped.Raise(m_day);
    }
    void Show(int number, const BaseItem& item, State state);
    void Show(int number, const Gifts& items, State state);

private:
    void ShowDay(int number, State state);
    int m_day = 0;  // from 1
};
