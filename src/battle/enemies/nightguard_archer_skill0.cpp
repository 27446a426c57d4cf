#include "base_enemy_skill.h"
#include "base_ranged_enemy.h"
#include "battle/effects/effect_spawner.h"
#include "battle/missiles/arrow.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/statuses/damage_taken_effect.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"

// An arrow that makes its victim take more damage for a while.
class NightguardArcherSkill0 : public BaseEnemySkill {
public:
    EffectId::Value mark{};  // on the weakened victim
    FIELDS(BaseEnemySkill, mark)
    OPERATIONS(BaseEnemySkill, ShootArrow)
    bool CanPlay() override { return BaseEnemySkill::CanPlay() && Opponent(); }
    void PlaySkill() override {
        m_target = Opponent();
        enemy->Face(m_target->Position());
        StartClip("skill0");
    }
    void ShootArrow() {
        BaseUnit* unit = m_target;
        if (!unit || unit->isDead) return SetReady(true);
        enemy->PlaySkillSound(0);
        const auto* shooter = enemy->As<BaseRangedEnemy>();
        const Vec3 from = shooter ? shooter->GetFirePoint() : enemy->EffectPoint();
        if (auto* arrow = BulletSpawner::GetBullet<Arrow>(BulletId::NIGHTGUARD_ARCHER_SKILL_BULLET, from))
            arrow->Init(data.value, 0.55f, enemy, unit, Bind<&NightguardArcherSkill0::OnHit>(this));
    }

private:
    void OnHit(BaseUnit* unit) {
        if (!unit || unit->isDead) return;
        auto* debuff = EffectSpawner::GetEffect<DamageTakenEffect>(mark);
        debuff->SetDamageTakenChange(unit, data.Ratio(), data.time);
        debuff->Init();
    }
    PooledRef<BaseUnit> m_target;
};
REGISTER_COMPONENT(NightguardArcherSkill0)
