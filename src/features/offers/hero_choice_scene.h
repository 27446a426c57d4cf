#pragma once
#include "offer_expiry.h"
#include "screens/rewards/choice_scene.h"
#include "screens/rewards/list_item_view_ui.h"

// A pack with heroes whom the player chooses among those he lacks.
class HeroChoiceScene : public ChoiceScene {
public:
    Ref<Text> price;
    Ref<ListItemViewUI> gifts;  // that come with them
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
