#include "base/random.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/harmless_root.h"
#include "battle/statuses/affect_stat_effect.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// Roots break out of the ground in growing rings around the Queen. Each unit is hit once, and then deals less damage
// for a while.
class QueenWillowmereSkill3 : public BaseEnemySkill {
public:
    EffectId::Value circle{};
    FIELDS(BaseEnemySkill, circle)
    OPERATIONS(BaseEnemySkill, SpreadRoots)
    bool CanPlay() override { return BaseEnemySkill::CanPlay() && enemy->target; }
    void PlaySkill() override { StartClip("skill3", 1); }
    void SpreadRoots() {
        enemy->PlaySkillSound(2);
        Effect::Show(circle, enemy->Position()).FillCircle(data.radius);
        Start(Spreading());
    }

private:
    Routine Spreading() {
        constexpr int kRings = 5;
        const std::vector<BaseUnit*> units = enemy->OpponentsWithin(data.radius);
        m_targets.assign(units.begin(), units.end());
        const Vec3 centre = enemy->Position();
        for (int ring = 1; ring <= kRings; ++ring) {
            const int roots = 3 + 2 * ring;
            const float radius = data.radius * float(ring) / kRings;
            for (int i = 0; i < roots; ++i) {
                const float angle = 6.2832f * float(i) / float(roots) + Random::Range(-0.15f, 0.15f);
                const Vec3 place = centre + Vec3(std::cos(angle), std::sin(angle)) * radius;
                if (auto* root = BulletSpawner::GetBullet<HarmlessRoot>(BulletId::WILLOWMERE_TENTACLE_BULLET, place))
                    root->Init(0.9f, place);
            }
            HitWithin(centre, radius);
            co_await Seconds(0.15f);
        }
    }
    void HitWithin(const Vec3& centre, float radius) {
        for (BaseUnit* unit : BaseEnemy::OpponentsWithin(centre, radius)) {
            if (std::erase(m_targets, unit) == 0) continue;  // already hit, or too far away at the start
            unit->ReceiveAttack({data.value, data.damageType, AttackType::AOE, enemy});
            if (!unit->isDead)
                AffectStatEffect::ChangeStat(*unit, EFFECT_TYPE::REDUCE_DAMAGE, StatType::DAMAGE,
                                             {.fraction = -data.Ratio()}, data.time);
        }
    }
    std::vector<PooledRef<BaseUnit>> m_targets;
};
REGISTER_COMPONENT(QueenWillowmereSkill3)
