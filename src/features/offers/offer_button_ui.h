#pragma once
#include "features/worldmap/hub_button_ui.h"
#include "screens/screen_part.h"
#include "screens/time_remain_ui.h"

// The button of an offer or an event, with the time that it still has; when nothing is left it goes. Each tells how
// long that is:
//     static const OfferButtonUI::Clock clock("StarterPackScene", [] { return Offer().SecondsLeft(); });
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
