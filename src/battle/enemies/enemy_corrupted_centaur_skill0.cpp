#include "base_enemy_skill.h"

// A stab with a lance. Its poison takes a share of the victim's full health each second.
class EnemyCorruptedCentaurSkill0 : public BaseEnemySkill {
public:
    OPERATIONS(BaseEnemySkill, PlaySwingSound, Stab)
    bool CanPlay() override { return BaseEnemySkill::CanPlay() && enemy->target; }
    void PlaySkill() override { StartClip("skill0"); }
    void PlaySwingSound() { enemy->PlaySkillSound(0); }  // the sound includes the hit
    void Stab() {
        BaseUnit* unit = enemy->target;
        if (!unit || unit->isDead) return SetReady(true);
        unit->ReceiveAttack({data.value, data.damageType, AttackType::DAMAGE_OVER_TIME, enemy});
        Afflict::MildPoison(*unit, data.Ratio() * unit->maxHealth, data.time, enemy);
    }
};
REGISTER_COMPONENT(EnemyCorruptedCentaurSkill0)
