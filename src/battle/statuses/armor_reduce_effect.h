#pragma once
#include "battle/units/status_effect.h"

// Each further one takes a little more armor and resistance from its unit, up to a limit. All of it comes back in the
// end.
class ArmorReduceEffect : public StatusEffect {
public:
    ArmorReduceEffect() { myType = EFFECT_TYPE::DEBUFF, isStackable = true; }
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
