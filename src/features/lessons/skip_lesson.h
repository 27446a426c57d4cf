#pragma once
#include "engine/engine.h"

// The button that ends the first lesson. It asks first.
class SkipLesson : public Component {
public:
    static inline Event<> Skipped;
    OPERATIONS(Component, Ask)
    void Ask();
};
