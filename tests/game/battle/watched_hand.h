#pragma once
#include "../hand.h"
#include "battle/units/base_skill.h"

#include <map>

class BaseTower;
class Button;
class Screen;

// A hand that plays a battle, and somebody who looks at what it does: whatever it buys, builds, sells, uses, calls or
// answers lay there when its series of taps began, or has been seen since on another screen, and had not come by itself
// a moment ago.
class WatchedHand : public Hand, public Tracked {
public:
    explicit WatchedHand(std::function<void(float)> wait);

    std::string unseen;  // the first thing that was done without: nothing, if all is well
    void Finger(uint32_t type, int64_t finger, Vec2 at) override;
    // Lies in wait there until something else comes there by itself: true, or until the time is over.
    bool Lurk(Vec2 at, float seconds);

private:
    struct Touched {
        Vec2 at;
        std::string on, wrong;  // why it does not mean what it lies on
        Ref<const Button> button;
    };
    struct Series {
        Vec2 at;
        std::string on;
        double since = -1, last = -1;
    };
    std::string WhyNot(Vec2 at, const std::string& on);
    void Note(const std::string& deed) { m_deeds += deed + " "; }
    void HearBuilt(BaseTower*) { Note("builds"); }
    void HearSold(BaseTower*) { Note("sells"); }
    void HearLearnt(BaseSkill*, int) { Note("learns"); }
    void HearUsed(int, int) { Note("uses an item"); }
    void HearWave(int) { Note("calls a wave"); }
    void HearRally(const Vec3&, bool isDone) {
        if (isDone) Note("sends a troop");
    }
    void HearPaid(int) { Note("pays"); }
    void HearSound(const std::string&);

    std::map<int64_t, Touched> m_fingers;
    Series m_series;
    Screen* m_front = nullptr;
    double m_turnedAt = -1;  // when it came
    Vec2 m_surprise;         // something has come there, and when
    double m_cameAt = -1;
    std::string m_pressed, m_deeds;  // of the finger that is being handled
};
