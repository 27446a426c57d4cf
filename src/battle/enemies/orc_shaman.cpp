#include "base_enemy_skill.h"
#include "base_ranged_enemy.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/life_steal_wisp.h"
#include "ids/bullet_id.h"

// The shaman's attack hits at once. Two wisps then fly back and heal the shaman. The first skill only holds the share
// of the damage that each wisp heals.
class OrcShaman : public BaseRangedEnemy {
public:
    BulletId::Value bulletId{};
    FIELDS(BaseRangedEnemy, bulletId)
    bool NeedsSkill() const override { return true; }

protected:
    void Shoot(BaseUnit* unit, float damage) override {
        for (const int side : {1, -1})
            if (auto* wisp = BulletSpawner::GetBullet<LifeStealWisp>(bulletId, unit->EffectPoint()))
                wisp->Init(damage * skills[0]->data.Ratio(), side, this, GetFirePoint());
        LaunchAttack({damage, DamageType::MAGIC, AttackType::RANGED, this, unit});
    }
};
REGISTER_COMPONENT(OrcShaman)
