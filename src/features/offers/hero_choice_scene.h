#pragma once
#include "offer_expiry.h"
#include "screens/rewards/choice_scene.h"
#include "screens/rewards/list_item_view_ui.h"

// Sells a pack with heroes that the player chooses among the locked ones.
class HeroChoiceScene : public ChoiceScene {
public:
    Ref<Text> price;
    Ref<ListItemViewUI> gifts;  // in addition to the heroes
    FIELDS(ChoiceScene, price, gifts)
    OPERATIONS(ChoiceScene, Buy)

    void OnOpen() override;
    std::string ExpiredMessage() const override;
    void Buy();

protected:
    std::string Details(int chosen) const override;

private:
    OfferExpiry m_expiry;
};
