#include "offer_button_ui.h"

#include "player/base_user.h"
#include "trigger_event_data.h"

REGISTER_COMPONENT(OfferButtonUI)

static int64_t SecondsLeft(const std::string& scene) {
    const TriggerEventData& data = Profile<TriggerEventData>();
    return scene == "OneTimeOfferScene" ? data.maps.SecondsLeft() : 0;
}

void OfferButtonUI::OnEnable() {
    HubButtonUI::OnEnable();
    clock->onFinished.Clear();
    clock->onFinished.Add<&OfferButtonUI::Hide>(this);
    clock->SetTimeRemain(::SecondsLeft(scene));
}
