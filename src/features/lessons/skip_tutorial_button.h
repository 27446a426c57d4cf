#pragma once
#include "engine/engine.h"

// The button that ends the first lesson and wins its battle, also from within a conversation. It asks first.
class SkipTutorialButton : public Component {
public:
    static inline Event<> Skipped;
    OPERATIONS(Component, Ask)
    void Ask();
};
