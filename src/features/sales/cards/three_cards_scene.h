#pragma once
#include "features/events/live_event_scene.h"

// Three packs, each with a gift that the player chooses.
class ThreeCardsScene : public LiveEventScene {
public:
    Ref<Node> cardList, card;           // card: a template with a CustomPackCardUI
    std::vector<std::string> pictures;  // of the packs
    FIELDS(LiveEventScene, cardList, card, pictures)

protected:
    LiveEventData& Data() const override;
    void Show() override;
};
