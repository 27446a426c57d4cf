#pragma once
#include "screens/ss_controller.h"
#include "ui/scroll_view.h"

// The packs that the player's deeds have opened, each with its own clock.
class DeedOffersScene : public SSController {
public:
    Ref<ScrollView> view;
    Ref<Node> packs, card;              // card: a template
    std::vector<std::string> pictures;  // by deed
    FIELDS(SSController, view, packs, card, pictures)

    void OnSet(const std::any& data) override;
    void OnShow() override;

private:
    void Show();
};
