#pragma once
#include "features/lessons/dialog_popup_scene.h"

// Tells a player who has just won his way to the cup what it is, once, and then leads him to its first battle.
class CupTutorial : public Component {
public:
    std::vector<Conversation> conversations;
    FIELDS(Component, conversations)

    static bool Open();                 // on the world map; false when there is nothing to tell
    static void HighlightPlayButton();  // in the arena, on the first visit
};
