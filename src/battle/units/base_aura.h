#pragma once
#include "ids/effect_id.h"
#include "status_effect.h"

// A circle on the ground that gives an effect to every unit inside. It stays in place until DestroyAura, even if its
// owner moves or dies. If a unit stands in several auras with the same effect, only the aura with the highest priority
// affects it. When that aura ends, another one takes over within 0.1 seconds.
//
//     auto* aura = AuraSpawner::GetAura<TrueshotAura>(id);
//     aura->GetNode().SetPosition(Position());
//     aura->Init(range, level, crit, rangeBonus);
//     ...
//     aura->DestroyAura();
class BaseAura : public Component {
public:
    int id = 0;
    int myLayer = 0;  // the collider's layer while the aura is active
    EffectId::Value auraEffectId{};
    FIELDS(Component, id, myLayer, auraEffectId)

    void Init(float range, int level);
    void DestroyAura();

protected:
    virtual void ApplyAura(BaseUnit& unit) = 0;
    void OnContactBegin(Collider& other) override;
    void OnContactEnd(Collider& other) override;
    int m_priority = 0;

private:
    void Refresh();
    void ReturnToPool();
    std::vector<Ref<BaseUnit>> m_units;
};

// The effect that an aura gives to a unit.
class AuraEffect : public StatusEffect {
public:
    PooledRef<BaseAura> myAura;
    bool IsBuff() const override { return true; }
};
