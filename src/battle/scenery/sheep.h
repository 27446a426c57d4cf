#pragma once
#include "battle/tap_target.h"
#include "picture/animator.h"

// A sheep that chews now and then, and jumps when it is tapped.
class Sheep : public Component, public TapTarget {
public:
    std::string bleat;
    FIELDS(Component, bleat)
    void HandleTap() override;

protected:
    void OnStart() override { ScheduleChewing(); }

private:
    void ScheduleChewing();
    void Chew();
};
