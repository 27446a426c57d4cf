#include "base/random.h"
#include "battle/enemies/base_enemy_skill.h"
#include "ids/effect_id.h"

// Kills the boss's blocker at once, whatever its health.
class HobnailSkill1 : public BaseEnemySkill {
public:
    EffectId::Value effect{};
    FIELDS(BaseEnemySkill, effect)
    OPERATIONS(BaseEnemySkill, ShowStrikeEffect, DealDamage)

    bool CanPlay() override { return isReady && enemy->target; }
    void PlaySkill() override {
        m_target = enemy->target;
        StartClip("skill1", Random::Range(1, 3));
    }
    void ShowStrikeEffect() {
        if (m_target && !m_target->isDead)
            Effect::Show(effect, m_target->DrawnEffectPoint()).SetFacingRight(enemy->IsFacingRight());
    }
    void DealDamage() {
        BaseUnit* unit = m_target;
        if (!unit || unit->isDead) return SetReady(true);
        unit->ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::MELEE, enemy});
    }

private:
    PooledRef<BaseUnit> m_target;
};
REGISTER_COMPONENT(HobnailSkill1)
