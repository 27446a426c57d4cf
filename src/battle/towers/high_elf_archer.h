#pragma once
#include "archer.h"

// Its arrows may turn the target's own resistance against it. For its tower it also shoots bursts of quick ones.
class HighElfArcher : public Archer {
public:
    OPERATIONS(Archer, ResistanceAttack, QuickAttack)
    void ResistanceAttack();
    void QuickAttack();

protected:
    std::string ChooseAttackClip() override;
};
