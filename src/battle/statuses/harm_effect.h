#pragma once
#include "battle/units/status_effect.h"

// Base class of harmful effects such as stuns, slows and poison. Of two effects with the same type and priority, the
// more severe one stays. If they are equally severe, the one that ends later stays.
class HarmEffect : public StatusEffect {
public:
    void HandleOnNewEffectAdded(StatusEffect& effect) override;

protected:
    virtual float Severity() const { return 1; }
    virtual float ActualDuration(float time) const;  // shorter for bosses
    double EndTime() const { return IsOnUnit() ? m_endTime : EndTimeAfter(duration); }
    void StartDuration(float time) override;

private:
    double EndTimeAfter(float time) const;
    double m_endTime = 0;  // game time
};
