#pragma once
#include "cleanse_effect.h"

// Prevents debuffs, and holds extra time that its unit may claim once.
class ExtendLifeTimeEffect : public CleanseEffect {
public:
    ExtendLifeTimeEffect() { myType = EFFECT_TYPE::NONE; }  // allows other cleansing effects on the same unit
    void SetExtraTime(float seconds) { m_extraTime = seconds; }
    float ClaimExtraTime();

private:
    float m_extraTime = 0;
};
