#include "harmful_ground.h"

#include "battle/battle.h"
#include "battle/effects/effect_spawner.h"
#include "battle/map_controller.h"
#include "battle/statuses/poison_effect.h"
#include "design/maps/map_effect_data.h"
#include "design/maps/map_tables.h"

REGISTER_COMPONENT(HarmfulGround)

void HarmfulGround::OnStart() {
    constexpr float kSquadRadius = 0.9f;  // from the middle of a squad to its outermost soldier
    InvokeRepeating<&HarmfulGround::DealDamage>(damageInterval, damageInterval);
    if (MapController* map = Battle::Current().map)
        map->AddHarmfulArea(GetNode().Position(), Get<Collider>()->Radius() + kSquadRadius);
}

void HarmfulGround::OnContactBegin(Collider& other) {
    BaseUnit* unit = other.Get<BaseUnit>();
    if (!unit || unit->IsType(UnitType::FLY)) return;
    m_victims.push_back({unit, {}});
    Hurt(m_victims.back());
}

void HarmfulGround::OnContactEnd(Collider& other) {
    BaseUnit* unit = other.Get<BaseUnit>();
    std::erase_if(m_victims, [unit](const Victim& victim) {
        const bool isOut = !victim.unit || victim.unit.Get() == unit;
        if (isOut && victim.burn) victim.burn->Remove();
        return isOut;
    });
}

void HarmfulGround::DealDamage() {
    for (Victim& victim : m_victims)
        if (victim.unit && !victim.unit->isDead) Hurt(victim);
}

void HarmfulGround::Hurt(Victim& victim) const {
    if (victim.burn) return victim.burn->RestartDuration();
    BaseUnit& unit = *victim.unit;
    const auto poison = Tables::poison[0];
    const bool slows = isSlowing && poison;
    auto* burn = EffectSpawner::GetEffect<PoisonEffect>(effect);
    burn->SetPoisonData(&unit, damagePerSec + unit.maxHealth * healthSharePerSec, effectTime, nullptr,
                        slows ? poison->moveSpeedReduction : 0, slows ? poison->attackSpeedReduction : 0);
    burn->Init();
    if (burn->IsOnUnit()) victim.burn = burn;
}
