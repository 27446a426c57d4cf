#pragma once
#include "engine/engine.h"

class Text;

// Shows developers the frame time and the frames per second, in the Text of the same object.
class FPS : public Component {
public:
    static void Show(bool isShown);

protected:
    void OnCreate() override { s_instance = this; }
    void OnUpdate() override;

private:
    static inline Ref<FPS> s_instance;
    float m_time = 0, m_smoothedDelta = 0;
    int m_frames = 0;
};
