#pragma once
#include "cleanse_effect.h"

// Keeps debuffs away, and holds extra time that its unit may claim once.
class ExtendLifeTimeEffect : public CleanseEffect {
public:
    ExtendLifeTimeEffect() { myType = EFFECT_TYPE::NONE; }  // whoever else cleanses may do so, too
    void SetExtraTime(float seconds) { m_extraTime = seconds; }
    float ClaimExtraTime();

private:
    float m_extraTime = 0;
};
