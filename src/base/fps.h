#pragma once
#include "engine/engine.h"

class Text;

// For developers: how long a frame takes, and how many there are in a second. Stands beside a Text.
class FPS : public Component {
public:
    static void Show(bool isShown);

protected:
    void OnCreate() override { s_instance = this; }
    void OnUpdate() override;

private:
    static inline Ref<FPS> s_instance;
    float m_time = 0, m_smooth = 0;
    int m_frames = 0;
};
