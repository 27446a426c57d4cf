#pragma once
#include "charged_scenery.h"

// A ripe pod: it bursts over the enemies around it and stuns them. All pods share one row of the tables.
class PinePod : public ChargedScenery {
public:
    std::string sound;
    FIELDS(ChargedScenery, sound)
    float EffectRadius() const override;

protected:
    void OnStart() override;
    void Activate() override;
};
