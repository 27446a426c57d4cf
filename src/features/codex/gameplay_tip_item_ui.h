#pragma once
#include "engine/engine.h"

// A tip in the list of a GameplayTipsPanel.
class GameplayTipItemUI : public Component {
public:
    int index = 0;       // part of the tip's text keys
    std::string sprite;  // shown when the tip is selected
    FIELDS(Component, index, sprite)
};
