#include "battle/enemies/base_ranged_enemy.h"
#include "ids/effect_id.h"

// A ranged enemy that shoots a beam, which hits at once.
class BeamEnemy : public BaseRangedEnemy {
public:
    EffectId::Value beam{}, impact{};
    FIELDS(BaseRangedEnemy, beam, impact)

protected:
    void Shoot(BaseUnit* unit, float damage) override {
        Effect::Show(beam, GetFirePoint()).StretchTo(unit->DrawnEffectPoint());
        Effect::Show(impact, unit->DrawnEffectPoint());
        if (!unit->isDead) LaunchAttack({damage, rangedDamageType, AttackType::RANGED, this, unit});
    }
};
REGISTER_COMPONENT(BeamEnemy)
