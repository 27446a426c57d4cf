#pragma once
#include "battle/units/status.h"
#include "ids/effect_id.h"

// Whoever dies with this mark on him explodes.
class MagicMarkEffect : public Status {
public:
    MagicMarkEffect() { myType = EFFECT_TYPE::MARK, isStackable = true; }
    EffectId::Value explosion{};  // the effect that shows it
    std::string explodeSound = "battle/magic_impact";
    FIELDS(Status, explosion, explodeSound)

    void SetMagicMarkData(float damage, DamageType type, float region, float time, BaseUnit* shooter, BaseUnit* enemy);
    void HandleOnGetKilled() override;

private:
    float m_damage = 0, m_region = 0;
    DamageType m_type = DamageType::MAGIC;
    LifeRef<BaseUnit> m_shooter;
};
