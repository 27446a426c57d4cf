#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/statuses/damage_taken_effect.h"
#include "battle/statuses/healing_effect.h"
#include "ids/effect_id.h"

// Heals and shields the Queen and the allies nearby who have the smallest share of health left.
class QueenWillowmereSkill1 : public BaseEnemySkill {
public:
    EffectId::Value circle{};
    FIELDS(BaseEnemySkill, circle)
    OPERATIONS(BaseEnemySkill, HealAllies)
    bool CanPlay() override {
        return BaseEnemySkill::CanPlay() && (Opponent() || enemy->AlliesWithin(data.range).size() > 1);
    }
    void PlaySkill() override { StartClip("skill1"); }
    void HealAllies() {
        enemy->PlaySkillSound(1);
        Effect::Show(circle, enemy->Position()).FillCircle(data.range);
        std::vector<BaseUnit*> units = enemy->AlliesByHealth(data.range);
        if (units.size() > size_t(data.value)) units.resize(size_t(data.value));
        for (BaseUnit* unit : units) {
            auto* healing = EffectSpawner::GetEffect<HealingEffect>(EffectId::WILLOWMERE_HEALING_BUFF);
            healing->SetHealingData(unit, data.valuePerTime, data.time);
            healing->Init();
            auto* shield = EffectSpawner::GetEffect<DamageTakenEffect>(EffectId::REDUCE_TAKE_DAMAGE_ATTACK);
            shield->SetDamageTakenChange(unit, -data.Ratio(), data.time);
            shield->Init();
        }
    }
};
REGISTER_COMPONENT(QueenWillowmereSkill1)
