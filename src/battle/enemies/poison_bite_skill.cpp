#include "bite_skill.h"

// Poison hurts and makes slow.
class PoisonBiteSkill : public BiteSkill {
    void Wound(BaseUnit& victim) override { Poison(&victim, data.time, data.value_per_time); }
};
REGISTER_COMPONENT(PoisonBiteSkill)
