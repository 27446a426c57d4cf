#pragma once
#include "arrow.h"

// Whom it hits falls asleep.
class SleepArrow : public Arrow {
public:
    float sleepTime = 2;
    FIELDS(Arrow, sleepTime)

protected:
    void Strike(BaseUnit& victim) override;
};
