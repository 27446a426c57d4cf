#pragma once
#include "battle_effect.h"

// The banner that announces the last wave. It stays in view when the camera moves.
class FinalWaveEffect : public BattleEffect {
public:
    using BattleEffect::Init;
    void Init() override;

protected:
    void OnUpdate() override;
};
