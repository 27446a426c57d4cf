#pragma once
#include "battle/effects/battle_effect.h"

class BaseUnit;

// A pool of lava. Enemies in it burn, and keep burning for a while after they have left.
class LavaEffect : public BattleEffect {
public:
    using BattleEffect::Init;
    void Init(float healthFractionPerSecond, float slow, float effectTime, float lifeTime, float radius,
              const Vec3& position);

private:
    void OnCreate() override;
    void OnContactBegin(Collider& other) override;
    void OnContactEnd(Collider& other) override;
    void Burn();
    std::vector<Ref<BaseUnit>> m_victims;
    float m_healthFraction = 0, m_slow = 0, m_effectTime = 3;
};
