#pragma once
#include "club_tab_ui.h"
#include "screens/screen_part.h"
#include "screens/time_remain_ui.h"
#include "ui/button.h"
#include "ui/text.h"

// A club's page on the daily gift screen.
class ClubUI : public Component, public ScreenPart {
public:
    Ref<ClubTabUI> tab;
    Ref<Node> days, dayCell;        // dayCell: a template
    Ref<Node> freeGift, emptyGift;  // emptyGift: replaces freeGift after it was taken
    Ref<Node> locked;               // shown to players who are not members
    Ref<Button> join;
    Ref<Text> joinLabel, vipPoints;  // vipPoints: included in the membership
    Ref<TimeRemainUI> untilNext;
    FIELDS(Component, tab, days, dayCell, freeGift, emptyGift, locked, join, joinLabel, vipPoints, untilNext)
    OPERATIONS(Component, TakeFree, Join, Explain)

    void TakeFree();
    void Join();  // buys the membership; for members, takes all ready gifts instead
    void Explain();
    void Refresh() override;

private:
    ClubData& Data() const { return tab->Club(); }
    void TakeDay(int number);  // from 1
    void Buy();
    void ClaimDays(const std::vector<int>& days);
};
