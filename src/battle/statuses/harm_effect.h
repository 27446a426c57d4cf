#pragma once
#include "battle/units/status.h"

// What a unit suffers: a stun, a slow, a poison. Of two of one type and priority the worse one stays, of equals the one
// that lasts longer, and only then the later one.
class HarmEffect : public Status {
public:
    void HandleOnNewEffectAdded(Status& effect) override;

protected:
    virtual float Severity() const { return 1; }
    virtual float TimeOnUnit(float time) const;  // how long it really lasts
    double EndsAt() const { return IsOnUnit() ? m_end : EndOf(liveTime); }
    void ApplyLiveTime(float time) override;

private:
    double EndOf(float time) const;
    double m_end = 0;  // by the game's clock
};
