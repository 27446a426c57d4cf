#pragma once
#include "base_enemy_skill.h"

// Passive: after each cooldown the next melee hit that does damage also leaves a lasting wound.
class BiteSkill : public BaseEnemySkill {
public:
    BiteSkill() { isPassive = true; }
    bool worksWhenStunned = false;  // also bites while stunned or silenced
    FIELDS(BaseEnemySkill, worksWhenStunned)

protected:
    void OnCreate() override;
    virtual void Wound(BaseUnit& victim) = 0;

private:
    void HandleOnDealDamage(const Hit& hit);
};
