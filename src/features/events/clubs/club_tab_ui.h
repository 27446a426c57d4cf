#pragma once
#include "club_data.h"
#include "screens/screen_part.h"

// The tab of a club. If no club is open, all tabs are hidden.
class ClubTabUI : public Component, public ScreenPart {
public:
    bool isSupper = false;
    Ref<Node> tabs, badge;
    FIELDS(Component, isSupper, tabs, badge)

    ClubData& Club() const;
    void Refresh() override;

protected:
    void OnCreate() override;
};
