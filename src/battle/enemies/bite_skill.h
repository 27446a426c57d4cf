#pragma once
#include "base_skill_enemy.h"

// A wound that goes on hurting: the first blow that does harm after each cooldown leaves one.
class BiteSkill : public BaseSkillEnemy {
public:
    BiteSkill() { isPassive = true; }
    bool isInstinct = false;  // it needs neither a clear head nor a voice
    FIELDS(BaseSkillEnemy, isInstinct)

protected:
    void OnCreate() override;
    virtual void Wound(BaseUnit& victim) = 0;

private:
    void HandleOnDealDamage(const Hit& hit);
};
