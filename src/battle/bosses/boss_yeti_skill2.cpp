#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/statuses/berserk_effect.h"
#include "ids/effect_id.h"

// Roar: the yeti and its allies nearby deal more damage and attack faster for a while.
class BossYetiSkill2 : public BaseEnemySkill {
public:
    EffectId::Value roarEffect{}, circle{};
    EffectId::Value rageEffect{};  // on each ally
    FIELDS(BaseEnemySkill, roarEffect, circle, rageEffect)
    OPERATIONS(BaseEnemySkill, Roar)
    bool CanPlay() override { return BaseEnemySkill::CanPlay() && enemy->target; }
    void PlaySkill() override { StartClip("skill2"); }
    void Roar() {
        enemy->PlaySkillSound(3);
        Effect::Show(roarEffect, enemy->EffectHeadPoint()).SetFacingRight(enemy->IsFacingRight());
        Effect::Show(circle, enemy->Position()).FillCircle(data.range);
        for (BaseUnit* unit : enemy->AlliesWithin(data.range)) {
            auto* rage = EffectSpawner::GetEffect<BerserkEffect>(rageEffect);
            rage->SetBerserkData(unit, data.value / 100, data.Ratio(), 0, data.time);
            rage->Init();
        }
    }
};
REGISTER_COMPONENT(BossYetiSkill2)
