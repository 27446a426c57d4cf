#pragma once
#include "battle/effects/base_effect.h"
#include "effect_type.h"
#include "hit.h"

// An effect that sits on a unit for a while: a stun, a poison, a blessing.
//
//     auto* slow = EffectSpawner::GetEffect<SlowEffect>(EffectId::SLOW);
//     slow->SetSlowData(30, 2, enemy);
//     slow->Init();
//
// The effects on the unit may refuse a newcomer. Two of one type never sit together: the higher priority stays, the
// later one of equals. A stackable one only minds its own id. It ends with its time, with the unit's life, or by
// Remove.
//
// A class changes its unit in Apply and takes exactly that back in Undo. Both are called once for each use, and never
// for a refused effect, so neither Init nor Expire needs an override.
class StatusEffect : public BaseEffect {
public:
    int priority = 0;
    EFFECT_TYPE myType = EFFECT_TYPE::NONE;
    bool isStackable = false;
    FIELDS(BaseEffect, priority, myType, isStackable)
    Ref<BaseUnit> target;
    bool isAccepted = false;  // those who hear of a newcomer clear it to refuse him

    void SetData(float time, BaseUnit* unit, float scale = 1, bool isFacingRight = false);
    using BaseEffect::Init;
    void Init() final;
    void Expire();
    void Remove() final { Expire(); }
    void RestartDuration() { StartDuration(duration); }  // all of it anew
    bool IsOnUnit() const { return m_isOnUnit; }

    virtual bool CanBeAddedTo(const BaseUnit& unit) const;  // the dead accept none
    // On its unit: another effect comes.
    virtual void HandleOnNewEffectAdded(StatusEffect& effect);
    virtual void HandleOnGetKilled() { Remove(); }
    virtual bool IsBuff() const { return myType == EFFECT_TYPE::EFFECT_BUFF; }  // bosses keep it for all its time

protected:
    virtual void Apply() {}
    virtual void Revert() {}
    virtual void StartDuration(float time);
    void PoolReset() override { target = nullptr; }

private:
    void OnDisable() override { Expire(); }
    std::vector<Ref<StatusEffect>> m_replaced;  // whose place it takes
    bool m_isOnUnit = false;
};
