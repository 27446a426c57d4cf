#pragma once
#include "../touch_simulator.h"
#include "battle/units/base_skill.h"

#include <map>

class BaseTower;
class Button;
class Screen;

// Simulates touches in a battle and checks that a player could have intended each of their actions. The button that
// buys, builds, sells, uses, calls or answers must have been under the finger when the series of taps began, or have
// been visible on a new screen since. It must not have appeared by itself a moment ago.
class CheckedTouches : public TouchSimulator, public Tracked {
public:
    explicit CheckedTouches(std::function<void(float)> wait);

    std::string violation;  // describes the first unintended action; empty without one
    void SendTouch(uint32_t type, int64_t finger, Vec2 at) override;
    // Waits until another widget appears at this place by itself. Returns false if none does in this time.
    bool WaitForChangeAt(Vec2 at, float seconds);

private:
    struct TouchStart {
        Vec2 position;
        std::string targetName, whyUnintended;  // whyUnintended: empty if the player meant the target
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
    double m_screenChangedAt = -1;  // when m_frontScreen last changed
    Vec2 m_appearedPosition;        // where a widget last appeared by itself
    double m_appearedAt = -1;
    std::string m_pressedWidget, m_actions;  // of the touch that is being handled
};
