#include "base_aura.h"

#include "aura_spawner.h"
#include "base/layer_constants.h"
#include "base_unit.h"

REGISTER_COMPONENT(AuraEffect)

void BaseAura::Init(BaseUnit* owner, float range, int level) {
    constexpr float kLook = 0.1f;
    m_owner = owner;
    m_priority = level;
    Get<Collider>()->SetRadius(range);
    GetNode().SetLayer(myLayer);
    InvokeRepeating<&BaseAura::Refresh>(kLook, kLook);
}

void BaseAura::DestroyAura() {
    CancelInvoke<&BaseAura::Refresh>();
    GetNode().SetLayer(LayerConstants::DEFAULT);  // all leave
    Invoke<&BaseAura::ReturnToPool>(0.2f);
}

void BaseAura::ReturnToPool() { AuraSpawner::ReturnAura(this); }

void BaseAura::Refresh() {
    for (BaseUnit* unit : m_inside) {
        const StatusEffect* now = unit ? unit->FindEffect(auraEffectId) : nullptr;
        if (unit && (!now || now->priority < m_priority)) ApplyAura(*unit);
    }
}

void BaseAura::OnContactBegin(Collider& other) {
    if (BaseUnit* unit = other.Get<BaseUnit>()) m_inside.push_back(unit);
    Refresh();
}

void BaseAura::OnContactEnd(Collider& other) {
    BaseUnit* unit = other.Get<BaseUnit>();
    std::erase(m_inside, unit);
    StatusEffect* effect = unit ? unit->FindEffect(auraEffectId) : nullptr;
    if (auto* mine = effect ? effect->As<AuraEffect>() : nullptr; mine && mine->myAura == this) mine->Remove();
}
