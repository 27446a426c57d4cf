#pragma once
#include "battle/units/status_effect.h"

// Lowers armor and resistance, further with each application up to a limit, and restores both when it ends.
class ArmorReduceEffect : public StatusEffect {
public:
    ArmorReduceEffect() {
        myType = EFFECT_TYPE::DEBUFF;
        isStackable = true;
    }
    void SetArmorReduceData(BaseUnit* unit, float armorReduce, int maxStack, float time);
    void HandleOnNewEffectAdded(StatusEffect& effect) override;

protected:
    void Apply() override;
    void Revert() override;

private:
    void AddStack();
    float m_armorReduce = 0;
    int m_maxStack = 1, m_stack = 0;
};
