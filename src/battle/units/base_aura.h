#pragma once
#include "ids/effect_id.h"
#include "status_effect.h"

// A circle on the ground. It stays where it has been put until DestroyAura, also when its owner walks away or falls.
// Every unit inside has one effect of it. Where several auras of one effect meet, a unit has that of the highest
// priority; when it goes, the next one takes over within a moment.
//
//     auto* aura = AuraSpawner::GetAura<TrueshotAura>(id);
//     aura->GetNode().SetPosition(Position());
//     aura->Init(this, range, level, crit, rangeBonus);
//     ...
//     aura->DestroyAura();
class BaseAura : public Component {
public:
    int id = 0;
    int myLayer = 0;  // the trigger's while it works
    EffectId::Value auraEffectId{};
    FIELDS(Component, id, myLayer, auraEffectId)

    void Init(BaseUnit* owner, float range, int level);
    void DestroyAura();

protected:
    virtual void ApplyAura(BaseUnit& unit) = 0;
    void OnContactBegin(Collider& other) override;
    void OnContactEnd(Collider& other) override;
    int m_priority = 0;

private:
    void Refresh();
    void ReturnToPool();
    PooledRef<BaseUnit> m_owner;
    std::vector<Ref<BaseUnit>> m_units;
};

// What an aura puts on a unit.
class AuraEffect : public StatusEffect {
public:
    PooledRef<BaseAura> myAura;
    bool IsBuff() const override { return true; }
};
