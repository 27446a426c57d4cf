#pragma once
#include "battle/units/status.h"

// Each further one takes a little more armor and resistance from its unit, up to a limit. All of it comes back in the
// end.
class ArmorReduceEffect : public Status {
public:
    ArmorReduceEffect() { myType = EFFECT_TYPE::DEBUFF, isStackable = true; }
    void SetArmorReduceData(BaseUnit* unit, float armorReduce, int maxStack, float time);
    void HandleOnNewEffectAdded(Status& effect) override;

protected:
    void Apply() override;
    void Undo() override;

private:
    void AddStack();
    float m_armorReduce = 0;
    int m_maxStack = 1, m_stack = 0;
};
