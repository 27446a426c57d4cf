#pragma once
#include "../touch_simulator.h"
#include "battle/units/base_skill.h"

#include <map>

class BaseTower;
class Button;
class Screen;

// A hand that plays a battle, and somebody who looks at what it does: whatever it buys, builds, sells, uses, calls or
// answers lay there when its series of taps began, or has been seen since on another screen, and had not come by itself
// a moment ago.
class CheckedTouches : public TouchSimulator, public Tracked {
public:
    explicit CheckedTouches(std::function<void(float)> wait);

    std::string violation;  // the first thing that was done without: nothing, if all is well
    void SendTouch(uint32_t type, int64_t finger, Vec2 at) override;
    // Lies in wait there until something else comes there by itself: true, or until the time is over.
    bool WaitForChangeAt(Vec2 at, float seconds);

private:
    struct TouchStart {
        Vec2 position;
        std::string targetName, whyUnintended;  // why it does not mean what it lies on
        Ref<const Button> button;
    };
    struct TapSeries {
        Vec2 position;
        std::string targetName;
        double startTime = -1, lastTapTime = -1;
    };
    std::string WhyUnintended(Vec2 at, const std::string& target);
    void RecordAction(const std::string& action) { m_actions += action + " "; }
    void OnTowerBuilt(BaseTower*) { RecordAction("builds"); }
    void OnTowerSold(BaseTower*) { RecordAction("sells"); }
    void OnSkillUpgraded(BaseSkill*, int) { RecordAction("learns"); }
    void OnItemUsed(int, int) { RecordAction("uses an item"); }
    void OnWaveCalled(int) { RecordAction("calls a wave"); }
    void OnRallyDone(const Vec3&, bool isDone) {
        if (isDone) RecordAction("sends a troop");
    }
    void OnCurrencySpent(int) { RecordAction("pays"); }
    void OnUiSound(const std::string&);

    std::map<int64_t, TouchStart> m_touches;
    TapSeries m_tapSeries;
    Screen* m_frontScreen = nullptr;
    double m_screenChangedAt = -1;  // when it came
    Vec2 m_appearedPosition;        // something has come there, and when
    double m_appearedAt = -1;
    std::string m_pressedWidget, m_actions;  // of the finger that is being handled
};
