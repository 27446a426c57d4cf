#pragma once
#include "arrow.h"

// Puts its victim to sleep.
class SleepArrow : public Arrow {
public:
    float sleepTime = 2;
    FIELDS(Arrow, sleepTime)

protected:
    void Strike(BaseUnit& victim) override;
};
