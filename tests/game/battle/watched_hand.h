#pragma once
#include "../hand.h"
#include "battle/units/base_skill.h"

#include <deque>
#include <map>

class BaseTower;

// A hand that plays a battle, and somebody who looks at what it does: whatever it buys, builds, sells, uses, calls or
// answers must have been in sight.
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
        std::string meaning;
        double pressed = 0, left = 0;
        double cameAt = -1;      // what lies there, by itself; negative: long ago, or nobody knows
        bool isHeard = true;     // not while a screen opens or closes
        bool isAsAimed = false;  // chooses a place for what he had chosen before: another finger has changed nothing
    };
    static std::string MeaningOf(Vec2 pixel);
    static std::string Aimed();
    void Judge(const Touched& press);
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
    std::deque<Touched> m_taps;  // the last ones
    Touched m_lurking;
    std::string m_deeds;         // of what is being handled
    std::string m_pressed;       // meanwhile
    bool m_isElsewhere = false;  // than where it was pressed
};
