#pragma once
#include "archer.h"

// An archer whose arrows may put enemies to sleep.
class NightElfArcher : public Archer {
public:
    OPERATIONS(Archer, SleepAttack)
    void SleepAttack();

protected:
    std::string ChooseAttackClip() override;
};
