#include "stunning_blows.h"

#include "design_data/upgrade_purple_data.h"
#include "frame/effect_id_constants.h"
#include "frame/random_utils.h"
#include "units/effects/afflict.h"
#include "units/effects/effect_spawner.h"
#include "units/effects/reduce_take_damage_effect.h"

StunningBlows StunningBlows::Of(const UpgradeBarrackPurpleData& data, int purpleLevel) {
    constexpr int kStuns = 5;
    if (purpleLevel < kStuns) return {};
    return {data.attack_rate_percent, data.stun_time, data.bonus_damage_from_stun_percent};
}

void StunningBlows::Land(BaseUnit* victim) const {
    if (attackRate <= 0 || !victim || victim->isDead || !RandomUtils::GetBool(attackRate)) return;
    Afflict::Stun(*victim, stunTime);
    auto* weak = EffectSpawner::GetEffect<ReduceTakeDamageEffect>(EffectIdConstants::REDUCE_TAKE_DAMAGE_ATTACK);
    weak->SetAttackDamageChange(bonusDamageFromStunPercent, stunTime, victim);
    weak->Init();
}
