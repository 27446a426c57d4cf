#pragma once
#include "features/events/live_event_scene.h"
#include "features/sales/sale_card_ui.h"

// The sales before a new hero's release, at the release, and some time later.
enum class HeroSale { BEFORE, LAUNCH, BLESSING };
ENUM_NAMES(HeroSale, BEFORE, LAUNCH, BLESSING)

// The screen of a HeroSale.
class HeroLaunchScene : public LiveEventScene {
public:
    HeroSale sale = HeroSale::LAUNCH;
    Ref<Node> cardList, card;  // card: a template with a SaleCardUI
    Ref<Text> description;     // null for BLESSING
    FIELDS(LiveEventScene, sale, cardList, card, description)

protected:
    LiveEventData& Data() const override;
    void Show() override;
};
