#pragma once
#include "battle/effects/base_effect.h"
#include "effect_type.h"
#include "hit.h"

// A temporary effect on a unit, such as a stun, poison or a buff.
//
//     auto* slow = EffectSpawner::GetEffect<SlowEffect>(EffectId::SLOW);
//     slow->SetSlowData(enemy, 30, 2);
//     slow->Init();
//
// Effects on the unit may refuse a new one. A unit has only one effect of each type: the one with the higher priority
// or, if they are equal, the later one. Effects that are stackable or of the type NONE exclude only effects with the
// same id. An effect ends after its duration, when its unit dies, or by Remove.
//
// Subclasses change the unit in Apply and undo exactly that in Revert. Both are called once for each use, and never for
// a refused effect.
class StatusEffect : public BaseEffect {
public:
    int priority = 0;
    EFFECT_TYPE myType = EFFECT_TYPE::NONE;
    bool isStackable = false;
    FIELDS(BaseEffect, priority, myType, isStackable)
    Ref<BaseUnit> target;
    bool isAccepted = false;  // handlers of onNewEffectAdded clear it to refuse the effect

    void SetData(BaseUnit* unit, float time, float scale = 1, bool isFacingRight = false);
    using BaseEffect::Init;
    void Init() final;
    void Expire();
    void Remove() final { Expire(); }
    void RestartDuration() { StartDuration(duration); }
    bool IsOnUnit() const { return m_isOnUnit; }

    virtual bool CanBeAddedTo(const BaseUnit& unit) const;  // false for dead units
    // Called when another effect is about to be added to the same unit.
    virtual void HandleOnNewEffectAdded(StatusEffect& effect);
    virtual void HandleOnGetKilled() { Remove(); }
    virtual bool IsBuff() const { return myType == EFFECT_TYPE::EFFECT_BUFF; }  // debuffs last half as long on bosses

protected:
    virtual void Apply() {}
    virtual void Revert() {}
    virtual void StartDuration(float time);
    void PoolReset() override { target = nullptr; }

private:
    void OnDisable() override { Expire(); }
    std::vector<Ref<StatusEffect>> m_replaced;  // effects that this one replaces
    bool m_isOnUnit = false;
};
