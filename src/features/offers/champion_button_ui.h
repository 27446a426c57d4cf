#pragma once
#include "features/worldmap/hub_button_ui.h"
#include "screens/time_remain_ui.h"

// Leads to the champion pack that the player is offered. It has a clock only where somebody has set an end.
class ChampionButtonUI : public HubButtonUI {
public:
    Ref<TimeRemainUI> clock;
    FIELDS(HubButtonUI, clock)

protected:
    void OnEnable() override;
    ScreenTarget Target() const override;

private:
    void Hide() { GetNode().SetActive(false); }
};
