#pragma once
#include "archer.h"

// An archer whose arrows may deal damage according to the target's resistance. Also shoots the tower's bursts of quick
// arrows.
class HighElfArcher : public Archer {
public:
    OPERATIONS(Archer, ResistanceAttack, QuickAttack)
    void ResistanceAttack();
    void QuickAttack();

protected:
    std::string ChooseAttackClip() override;
};
