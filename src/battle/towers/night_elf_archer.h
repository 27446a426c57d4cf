#pragma once
#include "archer.h"

// An archer whose arrows may put enemies to sleep. The tower then turns to the next enemy.
class NightElfArcher : public Archer {
public:
    OPERATIONS(Archer, SleepAttack)
    void SleepAttack();

protected:
    std::string ChooseAttackClip() override;

private:
    void HandleOnSleepArrowLanded(BaseUnit* victim);
};
