#pragma once
#include "base_effect.h"

// The banner that announces the last wave. It stays in view when the camera moves.
class FinalWaveEffect : public BaseEffect {
public:
    using BaseEffect::Init;
    void Init() override;

protected:
    void OnUpdate() override;
};
