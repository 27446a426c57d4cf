#include "bite_skill.h"
#include "design_data/map_effect_data.h"
#include "frame/effect_id_constants.h"
#include "profile/base_data.h"
#include "units/effects/bleed_effect.h"
#include "units/effects/effect_spawner.h"

// Blood is lost, and strength with it.
class BleedingBiteSkill : public BiteSkill {
    void Wound(BaseUnit& victim) override {
        const auto row =
            BaseData::Instance().GetLocalData<BleedAffectStatData>(LocalDataType::BLEED_AFFECT_STAT_DATA, 0);
        auto* bleed = EffectSpawner::GetEffect<BleedEffect>(EffectIdConstants::BLEED);
        bleed->SetBleedData(data.time, enemy, &victim, std::max(data.value, data.value_per_time),
                            row ? row->ReduceAttackPercent : 0);
        bleed->Init();
    }
};
REGISTER_COMPONENT(BleedingBiteSkill)
