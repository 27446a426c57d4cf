#include "bite_skill.h"

// The bite's poison damages and slows the victim for a while.
class PoisonBiteSkill : public BiteSkill {
    void Wound(BaseUnit& victim) override { Afflict::Poison(victim, data.valuePerTime, data.time, enemy); }
};
REGISTER_COMPONENT(PoisonBiteSkill)
