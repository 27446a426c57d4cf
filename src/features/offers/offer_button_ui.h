#pragma once
#include "features/worldmap/hub_button_ui.h"
#include "screens/screen_part.h"
#include "screens/time_remain_ui.h"

// The map button of an offer or event, with the remaining time. It hides when no time is left. Each feature registers
// the time for its scene:
//     static const OfferButtonUI::TimeSource time("StarterPackScene", [] { return Offer().SecondsLeft(); });
class OfferButtonUI : public HubButtonUI, public ScreenPart {
public:
    struct TimeSource {
        TimeSource(const std::string& scene, std::function<int64_t()> secondsLeft);
    };

    Ref<TimeRemainUI> clock;
    FIELDS(HubButtonUI, clock)
    void Refresh() override;

protected:
    void OnEnable() override;
};
