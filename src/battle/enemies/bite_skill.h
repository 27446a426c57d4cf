#pragma once
#include "base_enemy_skill.h"

// A wound that goes on hurting: the first blow that does harm after each cooldown leaves one.
class BiteSkill : public BaseEnemySkill {
public:
    BiteSkill() { isPassive = true; }
    bool worksWhenStunned = false;  // it needs neither a clear head nor a voice
    FIELDS(BaseEnemySkill, worksWhenStunned)

protected:
    void OnCreate() override;
    virtual void Wound(BaseUnit& victim) = 0;

private:
    void HandleOnDealDamage(const Hit& hit);
};
