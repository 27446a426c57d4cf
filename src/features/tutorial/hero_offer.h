#pragma once
#include "dialog_popup_scene.h"

// Offers the hero who helped out in the first battle. Opens once on the world map, when the player can pay the price.
class HeroOffer : public Component {
public:
    int hero = 0;
    std::vector<Conversation> conversations;  // exactly one
    FIELDS(Component, hero, conversations)

    static bool Open();  // false if there is nothing to offer

private:
    void ShowPrice() const;
};
