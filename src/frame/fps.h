#pragma once
#include "engine/engine.h"

class Text;

// For developers: how long a frame takes, and how many there are in a second. Stands beside a Text.
class FPS : public Component {
protected:
    void OnUpdate() override;

private:
    float m_time = 0, m_smooth = 0;
    int m_frames = 0;
};
