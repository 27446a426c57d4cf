#pragma once
#include "base_effect.h"

// The enemies' banner over the battle, wherever the player looks.
class FinalWaveEffect : public BaseEffect {
public:
    using BaseEffect::Init;
    void Init() override;

protected:
    void OnUpdate() override;
};
