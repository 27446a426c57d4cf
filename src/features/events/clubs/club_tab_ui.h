#pragma once
#include "club_data.h"
#include "screens/screen_part.h"
#include "screens/time_remain_ui.h"

// The tab of a club, with the time until it ends. If no club is open, all tabs are hidden.
class ClubTabUI : public Component, public ScreenPart {
public:
    bool isSupper = false;
    Ref<Node> tabs, badge;
    Ref<TimeRemainUI> clock;
    FIELDS(Component, isSupper, tabs, badge, clock)

    ClubData& Club() const;
    void Refresh() override;

protected:
    void OnCreate() override;
};
