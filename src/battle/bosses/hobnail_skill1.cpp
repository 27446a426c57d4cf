#include "base/chance.h"
#include "battle/enemies/base_enemy_skill.h"
#include "ids/effect_id.h"

// Fells whoever blocks him, whatever health is left.
class HobnailSkill1 : public BaseEnemySkill {
public:
    EffectId::Value effect{};
    FIELDS(BaseEnemySkill, effect)
    OPERATIONS(BaseEnemySkill, ReadySkill1, DealDamage)

    bool CheckCondition() override { return isReady && enemy->target; }
    void PlaySkill() override {
        m_target = enemy->target;
        StartClip("skill1", Chance::Range(1, 3));
    }
    void ReadySkill1() {
        if (m_target) Effect::Show(effect, m_target->SeenPoint()).FaceRight(enemy->IsFacingRight());
    }
    void DealDamage() {
        if (BaseUnit* unit = m_target)
            unit->EventGetAttacked({BaseUnit::kKnockOut, DamageType::KO, AttackType::MELEE, enemy});
        m_target = nullptr;
    }

private:
    LifeRef<BaseUnit> m_target;
};
REGISTER_COMPONENT(HobnailSkill1)
