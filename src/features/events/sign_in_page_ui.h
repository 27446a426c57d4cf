#pragma once
#include "design/goods/gift_list_data.h"
#include "screens/time_remain_ui.h"
#include "sign_in_days.h"

// The gifts of a sign-in calendar, and a countdown to the next one. Gifts that can no longer be reached are left out.
class SignInPageUI : public Component {
public:
    Ref<Node> days, dayCell;  // dayCell: a template
    Ref<TimeRemainUI> untilNext;
    FIELDS(Component, days, dayCell, untilNext)

    Event<int> tapped;                                                                          // the gift's index
    void Show(const SignInDays& record, const Rows<GiftListData>& gifts, int64_t secondsLeft);  // until the event ends

private:
    void OnDayTapped(int day) { tapped.Raise(day - 1); }
};
