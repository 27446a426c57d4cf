#pragma once
#include "battle/units/status.h"

// Each attack of its unit does some damage on top: a fixed sum, or a part of the victim's full health.
class DamageBonusEachAttacksEffect : public Status {
public:
    bool isMultiple = false;  // any number of them on a unit
    FIELDS(Status, isMultiple)
    void SetBonusDamage(float damage, DamageType type, float partOfMaxHealth = 0);
    bool IsEffectBuff() const override { return true; }
    void HandleOnNewEffectAdded(Status& effect) override;

protected:
    void Apply() override;
    void Undo() override;

private:
    void OnAttack(const Hit& hit);
    float m_damage = 0, m_part = 0;
    DamageType m_type = DamageType::PHYSICS;
};
