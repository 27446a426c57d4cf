#include "damage_fan_shape.h"

#include "base/layer_constants.h"

REGISTER_COMPONENT(DamageFanShape)

void DamageFanShape::SetData(float amount, float region, DamageType type, AttackType kind, const Vec3& position,
                             float timeDelay, BaseUnit* by) {
    damage = amount;
    damageType = type;
    attackType = kind;
    shooter = by;
    victims.clear();
    GetNode().SetPosition(position);
    Get<Collider>()->SetRadius(region);
    SetLayer(LayerConstants::DEFAULT);
    Invoke<&DamageFanShape::Arm>(timeDelay);
}

void DamageFanShape::Arm() {
    constexpr float kTime = 0.3f;
    SetLayer(LayerConstants::ENEMY_ONLY);
    Invoke<&DamageFanShape::PushBulletToPool>(kTime);
}

void DamageFanShape::OnTouch(BaseUnit& unit) {
    Hurt(unit, {damage, damageType, attackType});
    victims.push_back(&unit);
}
