#include "offer_button_ui.h"

#include <map>

REGISTER_COMPONENT(OfferButtonUI)

static auto& Clocks() {
    static std::map<std::string, std::function<int64_t()>> all;
    return all;
}

OfferButtonUI::Clock::Clock(const std::string& scene, std::function<int64_t()> secondsLeft) {
    Clocks()[scene] = std::move(secondsLeft);
}

void OfferButtonUI::OnEnable() {
    HubButtonUI::OnEnable();
    clock->onFinished.Set<&OfferButtonUI::Hide>(this);
    clock->SetTimeRemain(Clocks().at(scene)(), clock->formatType);
}
