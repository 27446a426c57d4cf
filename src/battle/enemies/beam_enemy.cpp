#include "base_ranged_enemy.h"

// Its shot is a beam, which hits at once.
class BeamEnemy : public BaseRangedEnemy {
public:
    int beam = 0, impact = 0;  // effects
    FIELDS(BaseRangedEnemy, beam, impact)

protected:
    void Shoot(BaseUnit* unit, float damage) override {
        Effect::Show(beam, GetFirePoint()).ReachTo(unit->EffectPoint());
        Effect::Show(impact, unit->EffectPoint());
        if (!unit->isDead) EventAttack(damage, damageRangeType, AttackType::RANGED, this, unit);
    }
};
REGISTER_COMPONENT(BeamEnemy)
