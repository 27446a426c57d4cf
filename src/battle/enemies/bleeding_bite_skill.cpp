#include "battle/statuses/afflict.h"
#include "bite_skill.h"

// The bite's wound bleeds: it damages and weakens the victim for a while.
class BleedingBiteSkill : public BiteSkill {
    void Wound(BaseUnit& victim) override {
        Afflict::Bleed(victim, std::max(data.value, data.valuePerTime), data.time, enemy);
    }
};
REGISTER_COMPONENT(BleedingBiteSkill)
