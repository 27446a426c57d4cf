#include "base_skill_enemy.h"
#include "ids/effect_id.h"

// Stomps: everybody on the ground around him is stunned.
class EnemyTrollSkill0 : public BaseSkillEnemy {
public:
    EffectId::Value skillEffect{};
    FIELDS(BaseSkillEnemy, skillEffect)
    OPERATIONS(BaseSkillEnemy, ReadySkill)

    void PlaySkill() override {
        StartCooldown();
        enemy->myAnim->SetTrigger("skill0");
    }
    void ReadySkill() {
        Effect::Show(skillEffect, enemy->Position()).Fill(data.region);
        enemy->PlaySkillSound(0);
        for (BaseUnit* unit : enemy->FoesWithin(data.region))
            if (!unit->IsType(UnitType::FLY)) Afflict::Stun(*unit, data.time);
    }
};
REGISTER_COMPONENT(EnemyTrollSkill0)
