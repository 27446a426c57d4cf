#pragma once
#include "battle/units/status_effect.h"

// What a unit suffers: a stun, a slow, a poison. Of two of one type and priority the worse one stays, of equals the one
// that lasts longer, and only then the later one.
class HarmEffect : public StatusEffect {
public:
    void HandleOnNewEffectAdded(StatusEffect& effect) override;

protected:
    virtual float Severity() const { return 1; }
    virtual float ActualDuration(float time) const;  // how long it really lasts
    double EndTime() const { return IsOnUnit() ? m_endTime : EndTimeAfter(duration); }
    void StartDuration(float time) override;

private:
    double EndTimeAfter(float time) const;
    double m_endTime = 0;  // by the game's clock
};
