#pragma once
#include "features/worldmap/hub_button_ui.h"
#include "screens/time_remain_ui.h"

// Opens the champion pack that is on offer. Has a clock only if the offer has an end.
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
