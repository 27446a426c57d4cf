#pragma once
#include "battle/effects/battle_effect.h"

// Removes the debuffs of all units in a circle, and protects these units from new ones for a while.
class CleansingCircle : public BattleEffect {
public:
    // `layer` chooses the units: those that a collider on this layer detects. Each gets the CleanseEffect `effectId`.
    // If `time` is 0, only removes debuffs.
    void SetCleansing(float time, float radius, int layer, const Vec3& position, int effectId);
    using BattleEffect::Init;
    void Init() override;

private:
    float m_time = 0, m_radius = 0;
    int m_layer = 0, m_effectId = 0;
};
