#include "base/random.h"
#include "base_enemy_skill.h"
#include "base_ranged_enemy.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/snow_ball.h"
#include "ids/bullet_id.h"

// Some of the troll's snowballs freeze their victim. The first skill only holds the numbers for it.
class IceTrollRanger : public BaseRangedEnemy {
public:
    bool NeedsSkill() const override { return true; }

protected:
    void Shoot(BaseUnit* unit, float damage) override {
        const EnemySkillData& numbers = skills[0]->data;
        if (auto* ball = BulletSpawner::GetBullet<SnowBall>(BulletId::SNOW_BALL, GetFirePoint()))
            ball->Init(damage, Random::Roll(numbers.Ratio()), numbers.time, 0.3f, this, unit);
    }
};
REGISTER_COMPONENT(IceTrollRanger)
