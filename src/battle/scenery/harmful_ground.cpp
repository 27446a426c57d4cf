#include "harmful_ground.h"

#include "battle/effects/effect_spawner.h"
#include "battle/statuses/poison_effect.h"
#include "design/maps/map_effect_data.h"
#include "design/maps/map_tables.h"

REGISTER_COMPONENT(HarmfulGround)

void HarmfulGround::OnContactBegin(Collider& other) {
    BaseUnit* unit = other.Get<BaseUnit>();
    if (!unit || unit->IsType(UnitType::FLY)) return;
    m_victims.push_back(unit);
    Hurt(*unit);
}

void HarmfulGround::OnContactEnd(Collider& other) {
    BaseUnit* unit = other.Get<BaseUnit>();
    std::erase_if(m_victims, [unit](const LifeRef<BaseUnit>& victim) { return !victim || victim.Get() == unit; });
    if (Status* burn = unit ? unit->FindEffect(effect) : nullptr) burn->OnGetRemove();
}

void HarmfulGround::DealDamage() {
    const auto victims = m_victims;
    for (const LifeRef<BaseUnit>& victim : victims)
        if (victim && !victim->isDead) Hurt(*victim);
}

void HarmfulGround::Hurt(BaseUnit& unit) const {
    if (Status* present = unit.FindEffect(effect)) return present->IncreaseTime();
    const auto poison = Tables::poison[0];
    const bool slows = isSlowing && poison;
    auto* burn = EffectSpawner::GetEffect<PoisonEffect>(effect);
    burn->SetPoisonData(effectTime, &unit, damagePerSec + unit.maxHealth * damageOfHealth, nullptr,
                        slows ? poison->reduceMoveSpeedPercent : 0, slows ? poison->reduceAttackSpeedPercent : 0);
    burn->Init();
}
