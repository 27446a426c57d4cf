#pragma once
#include "cleanse_effect.h"

// Removes and prevents debuffs. Also holds extra life time, which AvengeSkill claims once for a dragoon's soul.
class ExtendLifeTimeEffect : public CleanseEffect {
public:
    ExtendLifeTimeEffect() { myType = EFFECT_TYPE::NONE; }  // allows other cleansing effects on the same unit
    void SetExtraTime(float seconds) { m_extraTime = seconds; }
    float ClaimExtraTime();

private:
    float m_extraTime = 0;
};
