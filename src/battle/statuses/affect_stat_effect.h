#pragma once
#include "base/types/stat_type.h"
#include "battle/units/status.h"

// Raises or lowers one of a unit's numbers for a while. A lowered one is a debuff to those who ask IsEffectBuff, but
// bosses bear it for all its time. Of two of one type that change one number the same way the greater one stays.
//
//     AffectStatEffect::Affect(0.3f, true, enemy, EFFECT_TYPE::SLOW, StatType::MOVE_SPEED, false, 2);  // 30 % slower
class AffectStatEffect : public Status {
public:
    bool isMultiple = false;  // any number of them on a unit
    FIELDS(Status, isMultiple)

    // A percentage is a fraction of the unit's own number, but for critical hits and stolen life, where it is added. A
    // rate of critical hits is always a fraction.
    void SetAffectData(float amount, bool isPercentage, BaseUnit* unit, EFFECT_TYPE type, StatType stat, bool isRaise,
                       float time);
    static void Affect(float amount, bool isPercentage, BaseUnit* unit, EFFECT_TYPE type, StatType stat, bool isRaise,
                       float time);
    bool IsEffectBuff() const override { return m_isIncrease; }
    void HandleOnNewEffectAdded(Status& effect) override;

protected:
    void Apply() override;
    void Undo() override;
    void ApplyLiveTime(float time) override;

private:
    float m_value = 0;
    bool m_isPercent = false, m_isIncrease = false;
    StatType m_stat = StatType::HEALTH;
    float m_healed = 0;
};
