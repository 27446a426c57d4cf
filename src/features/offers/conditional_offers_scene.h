#pragma once
#include "offer_expiry.h"
#include "screens/screen.h"
#include "ui/scroll_view.h"

// The open conditional offers, each with its own clock.
class ConditionalOffersScene : public Screen {
public:
    Ref<ScrollView> view;
    Ref<Node> packs, card;              // card: a template
    std::vector<std::string> pictures;  // by condition
    FIELDS(Screen, view, packs, card, pictures)

    void Refresh() override;
    std::string ExpiredMessage() const override;
    void OnShow() override;

private:
    OfferExpiry m_expiry{true};
};
