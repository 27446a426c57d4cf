#pragma once
#include "engine/engine.h"

class BaseUnit;

// Several may make a unit faster or slower at once. Its speed is worked out anew from its own each time one of them
// comes or goes, so the order in which they do leaves no trace.
class Pace : public Component {
public:
    // For as long as `who` wants, it goes so many times as fast; 1 ends it.
    static void Change(BaseUnit& unit, const Component* who, float ratio);
    void Forget() { m_ratios.clear(); }

private:
    std::vector<std::pair<const Component*, float>> m_ratios;
};
