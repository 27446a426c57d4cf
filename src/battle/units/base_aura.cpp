#include "base_aura.h"

#include "aura_spawner.h"
#include "base/layer_constants.h"
#include "base_unit.h"

REGISTER_COMPONENT(AuraEffect)

void BaseAura::Init(float range, int level) {
    constexpr float kRefreshInterval = 0.1f;
    m_priority = level;
    Get<Collider>()->SetRadius(range);
    GetNode().SetLayer(myLayer);
    InvokeRepeating<&BaseAura::Refresh>(kRefreshInterval, kRefreshInterval);
}

void BaseAura::DestroyAura() {
    CancelInvoke<&BaseAura::Refresh>();
    GetNode().SetLayer(LayerConstants::DEFAULT);  // calls OnContactEnd for all units inside
    Invoke<&BaseAura::ReturnToPool>(0.2f);
}

void BaseAura::ReturnToPool() { AuraSpawner::ReturnAura(this); }

void BaseAura::Refresh() {
    for (BaseUnit* unit : m_units) {
        const StatusEffect* current = unit ? unit->FindEffect(auraEffectId) : nullptr;
        if (unit && (!current || current->priority < m_priority)) ApplyAura(*unit);
    }
}

void BaseAura::OnContactBegin(Collider& other) {
    if (BaseUnit* unit = other.Get<BaseUnit>()) m_units.push_back(unit);
    Refresh();
}

void BaseAura::OnContactEnd(Collider& other) {
    BaseUnit* unit = other.Get<BaseUnit>();
    std::erase(m_units, unit);
    StatusEffect* effect = unit ? unit->FindEffect(auraEffectId) : nullptr;
    if (auto* aura = effect ? effect->As<AuraEffect>() : nullptr; aura && aura->myAura == this) aura->Remove();
}
