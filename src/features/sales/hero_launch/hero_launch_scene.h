#pragma once
#include "features/events/live_event_scene.h"
#include "features/sales/sale_card_ui.h"

// He is on the way, is here, or has friends.
enum class HeroSale { BEFORE, LAUNCH, BLESSING };
ENUM_NAMES(HeroSale, BEFORE, LAUNCH, BLESSING)

// Three sales, each with packs around a hero.
class HeroLaunchScene : public LiveEventScene {
public:
    HeroSale sale = HeroSale::LAUNCH;
    Ref<Node> cardList, card;  // card: a template with a SaleCardUI
    Ref<Text> description;     // may be absent
    FIELDS(LiveEventScene, sale, cardList, card, description)

protected:
    LiveEventData& Data() const override;
    void Show() override;
};
