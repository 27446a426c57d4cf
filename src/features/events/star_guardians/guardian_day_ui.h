#pragma once
#include "design/goods/gifts.h"
#include "screens/rewards/list_item_view_ui.h"
#include "ui/button.h"
#include "ui/text.h"

// A day of the event with its gifts. A missed day can be bought.
class GuardianDayUI : public Component {
public:
    Ref<Text> name;
    Ref<ListItemViewUI> gifts;
    Ref<Node> ready, taken;
    Ref<Button> take, buy;
    FIELDS(Component, name, gifts, ready, taken, take, buy)
    OPERATIONS(Component, Tap)

    enum State { COMING, READY, MISSED, TAKEN };
    Event<int> tapped;
    void Show(int day, const Gifts& content, State state, const BaseItem& price);
    void Tap() { tapped.Raise(m_day); }

private:
    int m_day = 0;  // from 0
};
