#pragma once
#include "base/layer_constants.h"
#include "damage_area.h"

// The splash of nearly everything: explosions, shock waves, blows that hit all around.
class DamageCircle : public DamageArea {
public:
    void Init(float damage, float region, DamageType type, AttackType kind, const Vec3& position, BaseUnit* shooter,
              BaseUnit* target = nullptr, const UnitCallback& onHit = {}, float timeDelay = 0, bool canCrit = false,
              const Delegate<>& onComplete = {}, int layer = LayerConstants::ENEMY_ONLY, bool ignoreFly = false) {
        Shape().SetRadius(region);
        Arm(damage, type, kind, position, shooter, target, onHit, timeDelay, canCrit, onComplete, layer, ignoreFly);
    }
};
