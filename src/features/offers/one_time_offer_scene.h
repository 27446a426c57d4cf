#pragma once
#include "offer_expiry.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"

struct OneTimeOfferParams {
    static constexpr const char* scene = "OneTimeOfferScene";
};

// Shows the one-time offers, one map at a time. Starts with the first map, or with the last map if opened with
// OneTimeOfferParams.
class OneTimeOfferScene : public ScreenWithData<OneTimeOfferParams> {
public:
    Ref<Text> mapText;
    Ref<TimeRemainUI> clock;
    Ref<Node> packs, card, previous, next;      // card: a template
    std::vector<std::string> titles, pictures;  // of a map's packs, the free one first
    FIELDS(Screen, mapText, clock, packs, card, previous, next, titles, pictures)
    OPERATIONS(Screen, SwitchMap)

    void OnOpen() override {}  // the screen can also open without params
    void OnOpenWith(const OneTimeOfferParams&) override;
    void OnShow() override;
    void Refresh() override;
    std::string ExpiredMessage() const override;
    void SwitchMap(int direction);

private:
    void Show();
    std::vector<int> m_maps;
    size_t m_index = 0;
    OfferExpiry m_expiry{true};
};
