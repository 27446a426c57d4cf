#pragma once
#include "engine/engine.h"

// Asks whether the game may log how it is played.
class AnalyticsLogButton : public Component {
public:
    OPERATIONS(Component, Ask)
    void Ask();
};
