#include "base_skill_enemy.h"

// A stab of his lance, and a fire that takes a share of the victim's full health each second.
class EnemyCorruptedCentaurSkill0 : public BaseSkillEnemy {
public:
    OPERATIONS(BaseSkillEnemy, ReadySkill0)
    bool CheckCondition() override { return BaseSkillEnemy::CheckCondition() && enemy->target; }
    void PlaySkill() override {
        StartCooldown();
        enemy->myAnim->SetTrigger("skill0");
        enemy->PlaySkillSound(0);
    }
    void ReadySkill0() {
        BaseUnit* unit = enemy->target;
        if (enemy->isDead || !unit) return;
        unit->EventGetAttacked({data.value, data.damageType, AttackType::DAMAGE_OVER_TIME, enemy});
        Afflict::Burn(*unit, data.Ratio() * unit->maxHealth, data.time, enemy);
    }
};
REGISTER_COMPONENT(EnemyCorruptedCentaurSkill0)
