#include "base/sound/sound_manager.h"
#include "battle/statuses/afflict.h"
#include "battle/towers/soldier_skills.h"
#include "soldier.h"

// His staff has two blades, and a blow is one cut with each: half the damage, always by the edge. What he has learnt
// makes every now and then a cut that goes on hurting.
class ElfWarrior : public Soldier {
public:
    OPERATIONS(Soldier, BleedAttack)

    void Attack() override {
        if (target) Strike(std::max(RollDamage(), 0.f) / 2, DamageType::PHYSICS);
    }

    void BleedAttack() {
        BaseUnit* victim = target;
        if (!victim) return;
        Strike(std::max(RollDamage(), 0.f), damageType);
        if (const auto bleed = FindSkill<BleedSkill>())
            Afflict::Bleed(*victim, bleed.skill->damage[bleed.level], bleed.skill->duration[bleed.level], this);
    }

private:
    void Strike(float damage, DamageType type) {
        LaunchAttack({damage, type, AttackType::MELEE, this, target});
        SoundManager::PlayBarrackCast();
    }
};
REGISTER_COMPONENT(ElfWarrior)
