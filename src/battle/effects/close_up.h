#pragma once
#include "base/time_freeze.h"
#include "dialog_effect.h"

// A short scene in a battle: game time stops, and the camera zooms in on a unit, which speaks and stays animated. The
// scene ends early if the unit is disabled.
class CloseUp : public Component {
public:
    float size = 3.6f;        // half the visible height, in scene units
    Vec2 cameraOffset{0, 1};  // from the unit's feet
    Vec2 bubbleOffset{0.3f, 1.8f};
    FIELDS(Component, size, cameraOffset, bubbleOffset)

    static constexpr float kZoomTime = 1;  // real seconds to zoom in, and to zoom out
    auto Begin() {                         // co_await the result to wait until the camera has arrived
        ZoomIn();
        return TimeFreeze::WaitSeconds(kZoomTime);
    }
    // co_await the result to wait until the player has had time to read the line, or touches the screen.
    auto Say(const std::string& key) {
        constexpr float kLineTime = 2;
        ShowLine(key);
        return Until([this, remaining = kLineTime]() mutable {
            return (remaining -= m_timeFreeze.DeltaTime()) <= 0 || m_isLineSkipped;
        });
    }
    auto End() {  // zooms out; co_await the result to wait until the battle continues
        ZoomOut();
        return TimeFreeze::WaitSeconds(kZoomTime);
    }
    // Shows a line without waiting for it. Also works without Begin. With `seconds` 0 the line stays until the next
    // line or End.
    void ShowLine(const std::string& key, float seconds = 0);

protected:
    void OnDisable() override;

private:
    void ZoomIn();
    void ZoomOut();
    void HideLine();
    void SkipLine() { m_isLineSkipped = true; }
    void SetTimeFrozen(bool isFrozen);
    void Resume() { SetTimeFrozen(false); }
    TimeFreeze m_timeFreeze;
    bool m_isLineSkipped = false;
    PooledRef<DialogEffect> m_bubble;
};
