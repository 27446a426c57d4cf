#pragma once
#include "engine/engine.h"

// Shows a small ring of light where the player touches the screen. Its children are the rings, which take turns.
class TouchEffect : public Component {
protected:
    void OnUpdate() override;

private:
    double m_lastTouch = -1;
    size_t m_next = 0;
};
