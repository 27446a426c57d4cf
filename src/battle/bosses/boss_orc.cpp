#include "battle/enemies/enemy_mage.h"
#include "ids/effect_id.h"

// His ladle hits everybody in reach at once; at others he throws what is in it.
class BossOrc : public EnemyMage {
public:
    EffectId::Value efAttack{}, efAttackRange{};  // the effects on his ladle as he strikes and throws
    float reach = 1;                              // of the ladle
    FIELDS(EnemyMage, efAttack, efAttackRange, reach)

    void Attack() override {
        const float damage = std::max(GetDamageRandom(), 0.f);
        for (BaseUnit* unit : FoesWithin(reach)) EventAttack({damage, damageType, AttackType::MELEE, this, unit});
        Effect::Show(efAttack, Position() + Vec3{Direction().x > 0 ? 0.5f : -0.5f, 0, 0});
        Effect::Show(EffectId::AROUND_GREEN, Position()).Fill(reach);
    }

protected:
    void Shoot(BaseUnit* unit, float damage) override {
        Effect::Show(efAttackRange, GetFirePoint());
        EnemyMage::Shoot(unit, damage);
    }
};
REGISTER_COMPONENT(BossOrc)
