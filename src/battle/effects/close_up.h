#pragma once
#include "base/standstill.h"
#include "dialog_effect.h"

// A moment of the story in the middle of a battle: game time stands still, the camera looks at its unit, and that one
// speaks and moves all the same. It ends with the unit, too.
class CloseUp : public Component {
public:
    float size = 3.6f;  // half of the height that is seen
    Vec2 middle{0, 1};  // from its feet
    Vec2 mouth{0.3f, 1.8f};
    FIELDS(Component, size, middle, mouth)

    static constexpr float kFlight = 1;  // real seconds that the camera needs for each way
    auto Begin() {                       // until the camera is there
        FlyThere();
        return Standstill::Moment(kFlight);
    }
    // co_await scene.Say(key): until the line has been read, or the player touches the screen.
    auto Say(const std::string& key) {
        constexpr float kLine = 2;
        Speak(key);
        return Until([this, left = kLine]() mutable { return (left -= m_standstill.Delta()) <= 0 || m_isHurried; });
    }
    void End();  // the battle goes on when the camera is back
    // Also without a scene, for so long; 0: until the next line. What was said before is gone.
    void Speak(const std::string& key, float seconds = 0);

protected:
    void OnDisable() override;

private:
    void FlyThere();
    void Hush();
    void Hurry() { m_isHurried = true; }
    void Hold(bool isHeld);
    void Resume() { Hold(false); }
    Standstill m_standstill;
    bool m_isHurried = false;
    LifeRef<DialogEffect> m_bubble;
};
