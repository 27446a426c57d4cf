#pragma once
#include "dialog_popup_scene.h"

// Somebody who helped out in the first battle would like to stay: says so on the world map, once, when the player can
// pay.
class HeroOffer : public Component {
public:
    int hero = 0;
    std::vector<Conversation> conversations;  // one
    FIELDS(Component, hero, conversations)

    static bool Open();  // false when there is nothing to say

private:
    void ShowPrice() const;
};
