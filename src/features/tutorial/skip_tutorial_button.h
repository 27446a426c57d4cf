#pragma once
#include "engine/engine.h"

// Ends the first tutorial and wins its battle, after a confirmation. Also available in conversations.
class SkipTutorialButton : public Component {
public:
    static inline Event<> Skipped;
    OPERATIONS(Component, Ask)
    void Ask();
};
