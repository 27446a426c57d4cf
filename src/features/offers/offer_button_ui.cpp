#include "offer_button_ui.h"

#include "player/base_user.h"
#include "player/shop/shop_data.h"
#include "trigger_event_data.h"

REGISTER_COMPONENT(OfferButtonUI)

static int64_t SecondsLeft(const std::string& scene) {
    if (scene == "StarterPackScene") return Profile<ShopData>().StarterPack().GetTimeRemain();
    return scene == "OneTimeOfferScene" ? Profile<TriggerEventData>().maps.SecondsLeft() : 0;
}

void OfferButtonUI::OnEnable() {
    HubButtonUI::OnEnable();
    clock->onFinished.Clear();
    clock->onFinished.Add<&OfferButtonUI::Hide>(this);
    clock->SetTimeRemain(::SecondsLeft(scene));
}
