#pragma once
#include "archer.h"

// Its arrows may put to sleep.
class NightElfArcher : public Archer {
public:
    OPERATIONS(Archer, SleepAttack)
    void SleepAttack();

protected:
    std::string ChooseAttackClip() override;
};
