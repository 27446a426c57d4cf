#pragma once
#include "features/events/live_event_scene.h"
#include "features/sales/sale_card_ui.h"

// A hero is on the way, is here, or has friends: three sales, each with packs around him.
class HeroLaunchScene : public LiveEventScene {
public:
    EventType sale = EventType::TAVISH_LAUNCH;
    Ref<Node> shelf, card;  // card: a template with a SaleCardUI
    Ref<Text> words;        // may be absent
    FIELDS(LiveEventScene, sale, shelf, card, words)

protected:
    LiveEventData& Data() const override;
    void Show() override;
};
