#pragma once
#include "features/offers/offer_end.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"

// All purple towers at once, for whoever has none of them.
class FourTowersScene : public Screen {
public:
    Ref<TimeRemainUI> clock;
    Ref<Node> towers, tower;  // tower: a template with a PurpleTowerUI
    Ref<Text> price, before, favour;
    FIELDS(Screen, clock, towers, tower, price, before, favour)
    OPERATIONS(Screen, Buy)

    void Refresh() override;
    std::string Ended() const override;
    void Buy();

private:
    OfferEnd m_end;
};
