#include "base_enemy_skill.h"
#include "ids/effect_id.h"

// Stomps: everybody on the ground around him is stunned.
class EnemyTrollSkill0 : public BaseEnemySkill {
public:
    EffectId::Value skillEffect{};
    FIELDS(BaseEnemySkill, skillEffect)
    OPERATIONS(BaseEnemySkill, ReadySkill)

    void PlaySkill() override { StartClip("skill0"); }
    void ReadySkill() {
        Effect::Show(skillEffect, enemy->Position()).Fill(data.region);
        enemy->PlaySkillSound(0);
        for (BaseUnit* unit : enemy->FoesWithin(data.region))
            if (!unit->IsType(UnitType::FLY)) Afflict::Stun(*unit, data.time);
    }
};
REGISTER_COMPONENT(EnemyTrollSkill0)
