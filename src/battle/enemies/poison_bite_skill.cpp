#include "bite_skill.h"

// Poison hurts and makes slow.
class PoisonBiteSkill : public BiteSkill {
    void Wound(BaseUnit& victim) override { Afflict::Poison(victim, data.valuePerTime, data.time, enemy); }
};
REGISTER_COMPONENT(PoisonBiteSkill)
