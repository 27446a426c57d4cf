#include "stunning_blows.h"

#include "base/random.h"
#include "battle/effects/effect_spawner.h"
#include "battle/statuses/afflict.h"
#include "battle/statuses/damage_taken_effect.h"
#include "design/upgrades/purple_upgrade_data.h"
#include "ids/effect_id.h"

StunningBlows StunningBlows::FromUpgrade(const UpgradeBarrackPurpleData& data, int purpleLevel) {
    constexpr int kStunLevel = 5;
    if (purpleLevel < kStunLevel) return {};
    return {data.stunChance, data.stunTime, data.bonusDamageFromStunFraction};
}

void StunningBlows::ApplyTo(BaseUnit* victim) const {
    if (stunChance <= 0 || !victim || victim->isDead || !Random::Roll(stunChance)) return;
    Afflict::Stun(*victim, stunTime);
    auto* vulnerability = EffectSpawner::GetEffect<DamageTakenEffect>(EffectId::REDUCE_TAKE_DAMAGE_ATTACK);
    vulnerability->SetDamageTakenChange(victim, damageTakenIncrease, stunTime);
    vulnerability->Init();
}
