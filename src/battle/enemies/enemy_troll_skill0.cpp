#include "base_enemy_skill.h"
#include "ids/effect_id.h"

// A stomp that stuns all ground units around the troll.
class EnemyTrollSkill0 : public BaseEnemySkill {
public:
    EffectId::Value skillEffect{};
    FIELDS(BaseEnemySkill, skillEffect)
    OPERATIONS(BaseEnemySkill, Stomp)

    void PlaySkill() override { StartClip("skill0"); }
    void Stomp() {
        Effect::Show(skillEffect, enemy->Position()).FillCircle(data.radius);
        enemy->PlaySkillSound(0);
        for (BaseUnit* unit : enemy->OpponentsWithin(data.radius))
            if (!unit->IsType(UnitType::FLY)) Afflict::Stun(*unit, data.time);
    }
};
REGISTER_COMPONENT(EnemyTrollSkill0)
