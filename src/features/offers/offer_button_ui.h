#pragma once
#include "features/worldmap/hub_button_ui.h"
#include "screens/time_remain_ui.h"

// An offer's button on the map, with the time that it still has; then it goes. Each offer tells how long that is:
//     static const OfferButtonUI::Clock clock("StarterPackScene", [] { return Offer().GetTimeRemain(); });
class OfferButtonUI : public HubButtonUI {
public:
    struct Clock {
        Clock(const std::string& scene, std::function<int64_t()> secondsLeft);
    };

    Ref<TimeRemainUI> clock;
    FIELDS(HubButtonUI, clock)

protected:
    void OnEnable() override;

private:
    void Hide() { GetNode().SetActive(false); }
};
