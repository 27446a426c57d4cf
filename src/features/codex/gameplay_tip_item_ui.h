#pragma once
#include "engine/engine.h"

// A tip in the codex's list.
class GameplayTipItemUI : public Component {
public:
    int index = 0;       // of its texts
    std::string sprite;  // shown on its page
    FIELDS(Component, index, sprite)
};
