#include "base_enemy_skill.h"
#include "battle/effects/effect_spawner.h"
#include "battle/statuses/poison_effect.h"
#include "ids/effect_id.h"

// A stab of his lance, and a poison that takes a share of the victim's full health each second. It makes nobody slower.
class EnemyCorruptedCentaurSkill0 : public BaseEnemySkill {
public:
    OPERATIONS(BaseEnemySkill, ReadySkill0)
    bool CheckCondition() override { return BaseEnemySkill::CheckCondition() && enemy->target; }
    void PlaySkill() override {
        StartCooldown();
        enemy->myAnim->SetTrigger("skill0");
        enemy->PlaySkillSound(0);
    }
    void ReadySkill0() {
        BaseUnit* unit = enemy->target;
        if (enemy->isDead || !unit) return;
        unit->EventGetAttacked({data.value, data.damageType, AttackType::DAMAGE_OVER_TIME, enemy});
        if (unit->isDead) return;
        auto* poison = EffectSpawner::GetEffect<PoisonEffect>(EffectId::POISON);
        poison->SetPoisonData(data.time, unit, data.Ratio() * unit->maxHealth, enemy);
        poison->Init();
    }
};
REGISTER_COMPONENT(EnemyCorruptedCentaurSkill0)
