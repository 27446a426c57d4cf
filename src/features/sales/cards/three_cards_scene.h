#pragma once
#include "features/events/live_event_scene.h"

// Three packs, each with a gift that the player chooses.
class ThreeCardsScene : public LiveEventScene {
public:
    Ref<Node> shelf, card;              // card: a template with a PickCardUI
    std::vector<std::string> pictures;  // of the packs
    FIELDS(LiveEventScene, shelf, card, pictures)

protected:
    LiveEventData& Data() const override;
    void Show() override;
};
