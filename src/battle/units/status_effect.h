#pragma once
#include "battle/effects/battle_effect.h"
#include "effect_type.h"
#include "hit.h"

// A temporary effect on a unit, such as a stun, poison or a buff.
//
//     auto* slow = EffectSpawner::GetEffect<SlowEffect>(EffectId::SLOW);
//     slow->SetSlowData(enemy, 30, 2);
//     slow->Init();
//
// A unit has only one effect of each type: the one with the highest priority or, among equal priorities, the latest.
// But effects that are stackable or of the type NONE replace only effects with the same id. Effects on the unit may
// also refuse a new one. An effect ends after its duration (0: never), when its unit dies, or by Remove.
//
// Subclasses change the unit in Apply and undo exactly that in Revert. Both are called once for each use, and never for
// a refused effect.
class StatusEffect : public BattleEffect {
public:
    int priority = 0;
    EFFECT_TYPE myType = EFFECT_TYPE::NONE;
    bool isStackable = false;
    FIELDS(BattleEffect, priority, myType, isStackable)
    Ref<BaseUnit> target;
    bool isAccepted = false;  // handlers of onNewEffectAdded clear it to refuse the effect

    void SetData(BaseUnit* unit, float time, float scale = 1, bool isFacingRight = false);
    using BattleEffect::Init;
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
    void ShowPictureOnUnit();
    void PoolReset() override { target = nullptr; }

private:
    void OnDisable() override { Expire(); }
    std::vector<Ref<StatusEffect>> m_replaced;  // earlier effects, which end when this one begins
    bool m_isOnUnit = false;
};
