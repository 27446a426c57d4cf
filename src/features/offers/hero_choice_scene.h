#pragma once
#include "offer_end.h"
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
    std::string Ended() const override;
    void Buy();

protected:
    std::string Details(int chosen) const override;

private:
    OfferEnd m_end;
};
