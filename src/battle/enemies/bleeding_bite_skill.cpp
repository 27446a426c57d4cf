#include "battle/statuses/afflict.h"
#include "bite_skill.h"

// Blood is lost, and strength with it.
class BleedingBiteSkill : public BiteSkill {
    void Wound(BaseUnit& victim) override {
        Afflict::Bleed(victim, std::max(data.value, data.valuePerTime), data.time, enemy);
    }
};
REGISTER_COMPONENT(BleedingBiteSkill)
