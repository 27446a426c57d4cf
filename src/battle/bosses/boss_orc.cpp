#include "battle/enemies/enemy_mage.h"
#include "ids/effect_id.h"

// His ladle hits everybody in reach at once; at others he throws what is in it.
class BossOrc : public EnemyMage {
public:
    EffectId::Value attackEffect{}, rangedAttackEffect{};  // the effects on his ladle as he strikes and throws
    float reach = 1;                                       // of the ladle
    FIELDS(EnemyMage, attackEffect, rangedAttackEffect, reach)

    void Attack() override {
        const float damage = std::max(RollDamage(), 0.f);
        for (BaseUnit* unit : OpponentsWithin(reach)) LaunchAttack({damage, damageType, AttackType::MELEE, this, unit});
        Effect::Show(attackEffect, Position() + Vec3{Direction().x > 0 ? 0.5f : -0.5f, 0, 0});
        Effect::Show(EffectId::AROUND_GREEN, Position()).FillCircle(reach);
    }

protected:
    void Shoot(BaseUnit* unit, float damage) override {
        Effect::Show(rangedAttackEffect, GetFirePoint());
        EnemyMage::Shoot(unit, damage);
    }
};
REGISTER_COMPONENT(BossOrc)
