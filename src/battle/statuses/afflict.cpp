#include "afflict.h"

#include "battle/effects/effect_spawner.h"
#include "battle/units/base_unit.h"
#include "bleed_effect.h"
#include "design/maps/map_effect_data.h"
#include "design/maps/map_tables.h"
#include "frozen_effect.h"
#include "ids/effect_id.h"
#include "poison_effect.h"
#include "slow_effect.h"

template<class Effect>
static void AddEffect(int id, BaseUnit& unit, float seconds, float size = 1) {
    if (unit.isDead) return;
    auto* effect = EffectSpawner::GetEffect<Effect>(id);
    effect->SetData(&unit, seconds, size);
    effect->Init();
}

void Afflict::Stun(BaseUnit& unit, float seconds) { AddEffect<StunEffect>(EffectId::STUN, unit, seconds); }
void Afflict::Sleep(BaseUnit& unit, float seconds) { AddEffect<StunEffect>(EffectId::SLEEP, unit, seconds); }
void Afflict::Freeze(BaseUnit& unit, float seconds) {
    AddEffect<FrozenEffect>(EffectId::FROZEN, unit, seconds, unit.HeightRatio());
}

void Afflict::Slow(BaseUnit& unit, float percent, float seconds) {
    if (unit.isDead) return;
    auto* slow = EffectSpawner::GetEffect<SlowEffect>(EffectId::SLOW);
    slow->SetSlowData(&unit, percent, seconds);
    slow->Init();
}

static void AddPoison(int id, BaseUnit& unit, float damagePerSecond, float seconds, BaseUnit* attacker,
                      bool slows = false) {
    if (unit.isDead) return;
    const auto slowing = slows ? Tables::poison[0] : nullptr;
    auto* poison = EffectSpawner::GetEffect<PoisonEffect>(id);
    poison->SetPoisonData(&unit, damagePerSecond, seconds, attacker, slowing ? slowing->moveSpeedReduction : 0,
                          slowing ? slowing->attackSpeedReduction : 0);
    poison->Init();
}

void Afflict::Burn(BaseUnit& unit, float damagePerSecond, float seconds, BaseUnit* attacker) {
    AddPoison(EffectId::EFFECT_IGNITE_YELLOW, unit, damagePerSecond, seconds, attacker);
}

void Afflict::MildPoison(BaseUnit& unit, float damagePerSecond, float seconds, BaseUnit* attacker) {
    AddPoison(EffectId::POISON, unit, damagePerSecond, seconds, attacker);
}

void Afflict::Poison(BaseUnit& unit, float damagePerSecond, float seconds, BaseUnit* attacker) {
    AddPoison(EffectId::POISON, unit, damagePerSecond, seconds, attacker, true);
}

void Afflict::Bleed(BaseUnit& unit, float damage, float seconds, BaseUnit* attacker) {
    if (unit.isDead) return;
    const auto stats = Tables::bleeding[0];
    auto* bleed = EffectSpawner::GetEffect<BleedEffect>(EffectId::BLEED);
    bleed->SetBleedData(&unit, damage, seconds, attacker, stats ? stats->attackReduction : 0);
    bleed->Init();
}
