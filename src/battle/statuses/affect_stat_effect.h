#pragma once
#include "base/types/stat_type.h"
#include "battle/units/status_effect.h"

// Raises or lowers one stat of a unit for a while. If two effects of the same type both raise a stat, or both lower it,
// only the stronger one stays. Unlike other debuffs, a lowered stat lasts its full time on bosses.
//
//     AffectStatEffect::ChangeStat(enemy, EFFECT_TYPE::SLOW, StatType::MOVE_SPEED, {.fraction = -0.3f}, 2);
class AffectStatEffect : public StatusEffect {
public:
    bool allowsMultiple = false;  // a unit may have any number of these effects
    FIELDS(StatusEffect, allowsMultiple)

    // Set one of the two numbers. A negative one lowers the stat.
    struct Change {
        // 0.1 adds 10 % of the stat's base, or 10 percentage points to critical chance, critical damage and life steal.
        float fraction = 0;
        // In the stat's own unit. 0.1 adds 10 percentage points to critical chance and life steal.
        float amount = 0;
        float Value() const { return fraction + amount; }
    };
    static void ChangeStat(BaseUnit& unit, EFFECT_TYPE type, StatType stat, Change change, float seconds);
    bool IsBuff() const override { return m_change.Value() >= 0; }
    void HandleOnNewEffectAdded(StatusEffect& effect) override;

protected:
    void Apply() override;
    void Revert() override;
    void StartDuration(float time) override;

private:
    Change m_change;
    StatType m_stat = StatType::HEALTH;
    float m_addedHealth = 0;
};
