#pragma once
#include "engine/engine.h"

// Asks whether the game may write down how it is played.
class AnalyticsLogButton : public Component {
public:
    OPERATIONS(Component, Ask)
    void Ask();
};
