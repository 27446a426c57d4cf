#include "battle/enemies/base_enemy_skill.h"
#include "ids/effect_id.h"

// Soup for all: when he or one of his around him is badly hurt, he heals some of the wounded.
class BossOrcSkill0 : public BaseEnemySkill {
public:
    EffectId::Value efHealth{};  // the effect on each who is healed
    FIELDS(BaseEnemySkill, efHealth)
    OPERATIONS(BaseEnemySkill, ReadySkill0)

    bool CheckCondition() override {
        if (!BaseEnemySkill::CheckCondition()) return false;
        const std::vector<BaseUnit*> friends = enemy->FriendsWithin(data.region);
        return std::any_of(friends.begin(), friends.end(),
                           [this](const BaseUnit* unit) { return unit->health < unit->maxHealth * data.Ratio(); });
    }
    void PlaySkill() override { StartClip("skill0"); }
    void ReadySkill0() {
        constexpr size_t kMost = 4;
        enemy->PlaySkillSound(1);
        Effect::Show(EffectId::AROUND_GREEN, enemy->Position()).Fill(data.region);
        std::vector<BaseUnit*> wounded = enemy->FriendsWithin(data.region);
        std::erase_if(wounded, [](const BaseUnit* unit) { return unit->health >= unit->maxHealth; });
        const auto need = [this](const BaseUnit* unit) { return unit == enemy ? -1 : unit->health / unit->maxHealth; };
        std::stable_sort(wounded.begin(), wounded.end(),
                         [&](const BaseUnit* a, const BaseUnit* b) { return need(a) < need(b); });
        if (wounded.size() > kMost) wounded.resize(kMost);
        for (BaseUnit* unit : wounded) {
            unit->Heal(data.value);
            Effect::Show(efHealth, unit->Position()).Follow(unit->GetNode(), unit->HeightRatio());
        }
    }
};
REGISTER_COMPONENT(BossOrcSkill0)
