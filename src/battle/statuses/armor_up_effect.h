#pragma once
#include "battle/units/status.h"

class ArmorUpEffect : public Status {
public:
    ArmorUpEffect() { myType = EFFECT_TYPE::ARMOR, isStackable = true; }
    void SetArmorUpData(BaseUnit* unit, float time, float armor, float resistance);
    bool IsEffectBuff() const override { return true; }

protected:
    void Apply() override;
    void Undo() override;

private:
    float m_armor = 0, m_resistance = 0;
};
