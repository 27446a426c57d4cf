#pragma once
#include "features/tutorial/dialog_popup_scene.h"

// Introduces the cup once, when the player has unlocked it, and then points to its first battle.
class CupTutorial : public Component {
public:
    std::vector<Conversation> conversations;
    FIELDS(Component, conversations)

    static bool Open();                 // on the world map; returns whether a conversation has opened
    static void HighlightPlayButton();  // on the cup screen, on the first visit
};
