#pragma once
#include "offer_expiry.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"

// Offers packs to new players, for an hour. The server chooses one of two variants; in the first, the player may buy
// only one pack.
class StarterPackScene : public Screen {
public:
    Ref<TimeRemainUI> clock;
    Ref<Text> chooseOne;
    Ref<Node> packs, card;                      // card: a template
    std::vector<std::string> titles, pictures;  // of the packs
    FIELDS(Screen, clock, chooseOne, packs, card, titles, pictures)

    void Refresh() override;
    std::string ExpiredMessage() const override;

private:
    OfferExpiry m_expiry;
};
