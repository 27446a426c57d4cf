#pragma once
#include "design/goods/gift_list_data.h"
#include "screens/time_remain_ui.h"
#include "sign_in_days.h"

// The gifts of a sign-in calendar, and when the next one opens. Who comes late sees those that he can still have.
class SignInPageUI : public Component {
public:
    Ref<Node> days, dayCell;  // dayCell: a template
    Ref<TimeRemainUI> untilNext;
    FIELDS(Component, days, dayCell, untilNext)

    Event<int> tapped;  // a gift's place in the row
    void Show(const SignInDays& record, const Rows<GiftListData>& gifts, int64_t secondsLeft);  // of the event

private:
    void OnDayTapped(int day) { tapped.Raise(day - 1); }
};
