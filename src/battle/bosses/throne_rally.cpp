#include "battle/effects/effect_spawner.h"
#include "battle/statuses/affect_stat_effect.h"
#include "battle/statuses/anti_debuff_effect.h"
#include "ids/effect_id.h"
#include "throne_skill.h"

// Strengthens the King's allies on the half of the map, left or right, where more of them are. For a while they deal
// more damage, attack faster and are immune to debuffs.
class ThroneRally : public ThroneSkill {
public:
    OPERATIONS(ThroneSkill, Rally)
    bool CanPlay() override { return ThroneSkill::CanPlay() && !enemy->AlliesWithin(kReach).empty(); }
    void PlaySkill() override {
        const std::vector<BaseUnit*> all = enemy->AlliesWithin(kReach);
        m_isRight = 2 * std::ranges::count_if(all, IsRight) > std::ssize(all);
        enemy->myAnim->SetFacingRight(m_isRight);
        StartClip("skill1", 2);
        Effect::Show(EffectId::DORMUND_DOWN_INIT_BUFF, enemy->EffectHeadPoint());
    }
    void Rally() {
        for (BaseUnit* unit : enemy->AlliesWithin(kReach)) {
            if (IsRight(unit) != m_isRight) continue;
            AffectStatEffect::ChangeStat(*unit, EFFECT_TYPE::ATTACK_DAMAGE, StatType::DAMAGE,
                                         {.fraction = data.Ratio()}, data.time);
            AffectStatEffect::ChangeStat(*unit, EFFECT_TYPE::ATTACK_SPEED, StatType::ATTACK_SPEED,
                                         {.fraction = data.Ratio1()}, data.time);
            auto* shield = EffectSpawner::GetEffect<AntiDebuffEffect>(EffectId::DORMUND_DOWN_ANTI_DEBUFF);
            shield->SetData(unit, data.time, unit->HeightRatio());
            shield->Init();
        }
    }

private:
    static bool IsRight(const BaseUnit* unit) { return unit->Position().x > 0; }
    bool m_isRight = false;
};
REGISTER_COMPONENT(ThroneRally)
