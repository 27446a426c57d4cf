#include "base/random.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/fly_to_position_bullet.h"
#include "battle/statuses/affect_stat_effect.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "throne_skill.h"

// A bolt at a random hero, anywhere on the map. The place is marked long before, so that units can leave it. Units that
// stay are damaged, and weaker for a while.
class ThroneBolt : public ThroneSkill {
public:
    Vec2 firePoint;                       // where the bolt grows; for a figure that faces left
    EffectId::Value warning{}, circle{};  // before the bolt lands, and when it does
    FIELDS(ThroneSkill, firePoint, warning, circle)

    bool CanPlay() override { return ThroneSkill::CanPlay() && !enemy->OpponentsWithin(kReach).empty(); }
    void PlaySkill() override {
        constexpr float kGrowTime = 2.24f;
        StartClip("skill0", 0);
        const Vec3 place = PickTargetPosition();
        auto* bolt =
            BulletSpawner::GetBullet<FlyToPositionBullet>(BulletId::DORMUND_DOWN_BULLET, enemy->FigurePoint(firePoint));
        if (!bolt) return;
        m_marker = &Effect::Show(warning, place).FillCircle(data.radius);
        bolt->Init(place, Bind<&ThroneBolt::Land>(this), kGrowTime);
    }

private:
    Vec3 PickTargetPosition() const {
        if (const std::vector<BaseHero*> heroes = HeroSpawner::LivingHeroes(); !heroes.empty())
            return Random::Pick(heroes)->Position();
        const std::vector<BaseUnit*> others = enemy->OpponentsWithin(kReach);
        return others.empty() ? Vec3() : others[0]->Position();
    }
    void Land(const Vec3& place) {
        if (Effect* marker = m_marker) marker->End();
        enemy->PlaySkillSound(1);
        Effect::Show(circle, place).FillCircle(data.radius);
        for (BaseUnit* unit : BaseEnemy::OpponentsWithin(place, data.radius)) {
            unit->ReceiveAttack({data.value, data.damageType, AttackType::AOE, enemy});
            if (unit->isDead) continue;
            const auto weaken = [&](float share, EFFECT_TYPE type, StatType stat) {
                AffectStatEffect::ChangeStat(*unit, type, stat, {.fraction = -share}, data.time);
            };
            weaken(data.Ratio(), EFFECT_TYPE::REDUCE_DAMAGE, StatType::DAMAGE);
            weaken(data.Ratio1(), EFFECT_TYPE::ARMOR, StatType::ARMOR);
            weaken(data.Ratio2(), EFFECT_TYPE::RESISTANCE, StatType::RESISTANCE);
        }
    }
    PooledRef<Effect> m_marker;
};
REGISTER_COMPONENT(ThroneBolt)
