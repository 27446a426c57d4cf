#include "battle/statuses/afflict.h"
#include "battle/towers/soldier_skills.h"
#include "soldier.h"

// A soldier whose attack clip hits twice, with half the damage each. Both hits are physical, whatever the damage type.
// The bleed skill adds a clip with a single hit that makes the target bleed.
class ElfWarrior : public Soldier {
public:
    OPERATIONS(Soldier, BleedAttack)

    void Attack() override {
        if (target) Strike(*target, RollDamage() / 2, DamageType::PHYSICS);
    }

    void BleedAttack() {
        const bool isTargetGone = !target || target->isDead;
        BaseUnit* victim = isTargetGone ? FindEnemyInRange() : target.Get();
        if (!victim) {
            mySkills[0].isReady = true;  // ends the cooldown
            return;
        }
        Strike(*victim, RollDamage(), damageType);
        if (const auto bleed = FindSkill<BleedSkill>())
            Afflict::Bleed(*victim, bleed.skill->damage[bleed.level], bleed.skill->duration[bleed.level], this);
    }

private:
    void Strike(BaseUnit& victim, float damage, DamageType type) {
        LaunchAttack({damage, type, AttackType::MELEE, this, &victim});
        attackSound.Play();
    }
};
REGISTER_COMPONENT(ElfWarrior)
