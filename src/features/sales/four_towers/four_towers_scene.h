#pragma once
#include "features/offers/offer_expiry.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"

// Sells all purple towers at once, to players who have none.
class FourTowersScene : public Screen {
public:
    Ref<TimeRemainUI> clock;
    Ref<Node> towers, tower;  // tower: a template with a PurpleTowerUI
    Ref<Text> price, oldPrice, vipPoints;
    FIELDS(Screen, clock, towers, tower, price, oldPrice, vipPoints)
    OPERATIONS(Screen, Buy)

    void Refresh() override;
    std::string ExpiredMessage() const override;
    void Buy();

private:
    OfferExpiry m_expiry;
};
