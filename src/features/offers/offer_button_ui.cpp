#include "offer_button_ui.h"

#include <map>

REGISTER_COMPONENT(OfferButtonUI)

static auto& TimeSources() {
    static std::map<std::string, std::function<int64_t()>> all;
    return all;
}

OfferButtonUI::TimeSource::TimeSource(const std::string& scene, std::function<int64_t()> secondsLeft) {
    TimeSources()[scene] = std::move(secondsLeft);
}

void OfferButtonUI::OnEnable() {
    HubButtonUI::OnEnable();
    Refresh();
}

// Several offers can share a button. When one ends, the button shows the time of the next.
void OfferButtonUI::Refresh() {
    const int64_t left = TimeSources().at(scene)();
    if (left > 0) clock->StartCountdown(left, clock->formatType);
    else GetNode().SetActive(false);
}
