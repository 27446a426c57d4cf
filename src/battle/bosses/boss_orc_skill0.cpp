#include "battle/enemies/base_enemy_skill.h"
#include "ids/effect_id.h"

// When the boss or an ally nearby is badly wounded, the boss heals the most wounded of them, himself first.
class BossOrcSkill0 : public BaseEnemySkill {
public:
    EffectId::Value healEffect{};  // on each healed unit
    EffectId::Value circle{};      // fills the range
    FIELDS(BaseEnemySkill, healEffect, circle)
    OPERATIONS(BaseEnemySkill, HealWounded)

    bool CanPlay() override {
        if (!BaseEnemySkill::CanPlay()) return false;
        const std::vector<BaseUnit*> allies = enemy->AlliesWithin(data.radius);
        return std::any_of(allies.begin(), allies.end(),
                           [this](const BaseUnit* unit) { return unit->health < unit->maxHealth * data.Ratio(); });
    }
    void PlaySkill() override { StartClip("skill0"); }
    void HealWounded() {
        constexpr size_t kMaxHealed = 4;
        enemy->PlaySkillSound(1);
        Effect::Show(circle, enemy->Position()).FillCircle(data.radius);
        std::vector<BaseUnit*> wounded = enemy->AlliesByHealth(data.radius);
        std::erase_if(wounded, [](const BaseUnit* unit) { return unit->health >= unit->maxHealth; });
        if (wounded.empty()) SetReady(true);
        if (wounded.size() > kMaxHealed) wounded.resize(kMaxHealed);
        for (BaseUnit* unit : wounded) {
            unit->Heal(data.value);
            Effect::Show(healEffect, unit->Position()).Follow(unit->GetNode(), unit->HeightRatio());
        }
    }
};
REGISTER_COMPONENT(BossOrcSkill0)
