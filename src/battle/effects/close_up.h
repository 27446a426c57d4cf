#pragma once
#include "base/time_freeze.h"
#include "dialog_effect.h"

// A moment of the story in the middle of a battle: game time stands still, the camera looks at its unit, and that one
// speaks and moves all the same. It ends with the unit, too.
class CloseUp : public Component {
public:
    float size = 3.6f;        // half of the height that is seen
    Vec2 cameraOffset{0, 1};  // from its feet
    Vec2 bubbleOffset{0.3f, 1.8f};
    FIELDS(Component, size, cameraOffset, bubbleOffset)

    static constexpr float kZoomTime = 1;  // real seconds that the camera needs for each way
    auto Begin() {                         // until the camera is there
        ZoomIn();
        return TimeFreeze::WaitSeconds(kZoomTime);
    }
    // co_await scene.Say(key): until the line has been read, or the player touches the screen.
    auto Say(const std::string& key) {
        constexpr float kLineTime = 2;
        ShowLine(key);
        return Until([this, remaining = kLineTime]() mutable {
            return (remaining -= m_timeFreeze.DeltaTime()) <= 0 || m_isLineSkipped;
        });
    }
    void End();  // the battle goes on when the camera is back
    // Also without a scene, for so long; 0: until the next line. What was said before is gone.
    void ShowLine(const std::string& key, float seconds = 0);

protected:
    void OnDisable() override;

private:
    void ZoomIn();
    void HideLine();
    void SkipLine() { m_isLineSkipped = true; }
    void SetTimeFrozen(bool isFrozen);
    void Resume() { SetTimeFrozen(false); }
    TimeFreeze m_timeFreeze;
    bool m_isLineSkipped = false;
    PooledRef<DialogEffect> m_bubble;
};
