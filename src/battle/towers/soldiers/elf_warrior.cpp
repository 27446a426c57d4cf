#include "battle/statuses/afflict.h"
#include "battle/towers/soldier_skills.h"
#include "soldier.h"

// A soldier whose attack clip hits twice, with half the damage each. Both hits are physical, whatever the damage type.
// The bleed skill adds a clip with a single hit that makes the target bleed.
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
        attackSound.Play();
    }
};
REGISTER_COMPONENT(ElfWarrior)
