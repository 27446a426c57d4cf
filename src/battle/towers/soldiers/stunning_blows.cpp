#include "stunning_blows.h"

#include "base/chance.h"
#include "battle/effects/effect_spawner.h"
#include "battle/statuses/afflict.h"
#include "battle/statuses/damage_taken_effect.h"
#include "design/upgrades/upgrade_purple_data.h"
#include "ids/effect_id.h"

StunningBlows StunningBlows::Of(const UpgradeBarrackPurpleData& data, int purpleLevel) {
    constexpr int kStuns = 5;
    if (purpleLevel < kStuns) return {};
    return {data.attackRatePercent, data.stunTime, data.bonusDamageFromStunPercent};
}

void StunningBlows::Land(BaseUnit* victim) const {
    if (attackRate <= 0 || !victim || victim->isDead || !Chance::GetBool(attackRate)) return;
    Afflict::Stun(*victim, stunTime);
    auto* weak = EffectSpawner::GetEffect<DamageTakenEffect>(EffectId::REDUCE_TAKE_DAMAGE_ATTACK);
    weak->SetDamageTakenChange(bonusDamageFromStunPercent, stunTime, victim);
    weak->Init();
}
