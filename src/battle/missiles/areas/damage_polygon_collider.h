#pragma once
#include "base/layer_constants.h"
#include "damage_area.h"

// Its shape is that of its template.
class DamagePolygonCollider : public DamageArea {
public:
    void Init(float damage, DamageType type, AttackType kind, const Vec3& position, BaseUnit* shooter,
              BaseUnit* target = nullptr, const UnitCallback& onHit = {}, float timeDelay = 0, bool canCrit = false,
              int layer = LayerConstants::ENEMY_ONLY, bool ignoreFly = false) {
        Arm(damage, type, kind, position, shooter, target, onHit, timeDelay, canCrit, {}, layer, ignoreFly);
    }
};
