#pragma once
#include "archer.h"

// The archer of a HighElfTower, with shots for both of the tower's skills: DamageIgnoreArmor and ComboShotSkill.
class HighElfArcher : public Archer {
public:
    OPERATIONS(Archer, ResistanceAttack, QuickAttack)
    void ResistanceAttack();
    void QuickAttack();

protected:
    std::string ChooseAttackClip() override;
};
