#pragma once
#include "base/types/stat_type.h"
#include "battle/units/status_effect.h"

// Raises or lowers one of a unit's numbers for a while. A lowered one is a debuff to those who ask IsBuff, but
// bosses bear it for all its time. Of two of one type that change one number the same way the greater one stays.
//
//     AffectStatEffect::Affect(enemy, EFFECT_TYPE::SLOW, StatType::MOVE_SPEED, {.part = -0.3f}, 2);  // 30 % slower
class AffectStatEffect : public StatusEffect {
public:
    bool allowsMultiple = false;  // any number of them on a unit
    FIELDS(StatusEffect, allowsMultiple)

    // A part of the unit's own number, or an amount; below 0 it lowers. For critical hits and stolen life a part is
    // added to the number. A rate of critical hits is always a part.
    struct Change {
        float part = 0, amount = 0;
        float Sum() const { return part + amount; }
    };
    static void ChangeStat(BaseUnit& unit, EFFECT_TYPE type, StatType stat, Change change, float seconds);
    bool IsBuff() const override { return m_change.Sum() >= 0; }
    void HandleOnNewEffectAdded(StatusEffect& effect) override;

protected:
    void Apply() override;
    void Revert() override;
    void StartDuration(float time) override;

private:
    Change m_change;
    StatType m_stat = StatType::HEALTH;
    float m_healed = 0;
};
