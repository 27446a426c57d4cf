#pragma once
#include "charged_scenery.h"

// A pod that bursts when tapped. It damages and stuns the enemies around it. All pods share one row of the tables.
class PinePod : public ChargedScenery {
public:
    std::string sound;
    FIELDS(ChargedScenery, sound)
    float EffectRadius() const override;

protected:
    void OnStart() override;
    void Activate() override;
};
