#include "battle/enemies/enemy_mage.h"
#include "ids/effect_id.h"

// The boss's ladle hits all units in reach at once. At distant units the boss throws soup.
class BossOrc : public EnemyMage {
public:
    EffectId::Value attackEffect{}, rangedAttackEffect{};  // shown at the ladle
    EffectId::Value circle{};                              // fills the ladle's reach
    float reach = 1;
    FIELDS(EnemyMage, attackEffect, rangedAttackEffect, circle, reach)

    void Attack() override {
        const float damage = RollDamage();
        for (BaseUnit* unit : OpponentsWithin(reach)) LaunchAttack({damage, damageType, AttackType::MELEE, this, unit});
        Effect::Show(attackEffect, Position() + Vec3{Direction().x > 0 ? 0.5f : -0.5f, 0, 0});
        Effect::Show(circle, Position()).FillCircle(reach);
    }

protected:
    void Shoot(BaseUnit* unit, float damage) override {
        Effect::Show(rangedAttackEffect, GetFirePoint());
        EnemyMage::Shoot(unit, damage);
    }
};
REGISTER_COMPONENT(BossOrc)
