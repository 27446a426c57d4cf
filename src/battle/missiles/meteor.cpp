#include "meteor.h"

#include "base/layer_constants.h"
#include "battle/statuses/afflict.h"
#include "battle/units/hit.h"

REGISTER_COMPONENT(Meteor)

void Meteor::Init(const Vec3& destination, const Vec3& startOffset, float newDamage, float radius, int layer,
                  float ignoredResistance, float burnFraction, float burnTime) {
    damage = newDamage;
    m_layer = layer;
    m_ignoredResistance = ignoredResistance;
    m_burnFraction = burnFraction;
    m_burnTime = burnTime;
    GetNode().SetPosition(destination + startOffset);
    Get<Collider>()->SetRadius(radius);
    SetLayer(LayerConstants::DEFAULT);
    Fly(destination);
}

void Meteor::OnArrive() {
    constexpr float kGlowTime = 0.5f;
    DetachPicture();
    ShowHit(GetNode().Position(), Get<Collider>()->Radius());
    SetLayer(m_layer);
    Invoke<&Meteor::ReturnToPool>(kGlowTime);
}

void Meteor::OnTouch(BaseUnit& unit) {
    const float effectiveDamage = PiercingDamage(damage, unit.resistance, m_ignoredResistance);
    Hurt(unit, {effectiveDamage, DamageType::MAGIC, AttackType::DAMAGE_OVER_TIME});
    if (m_burnFraction > 0 && m_burnTime > 0) Afflict::Burn(unit, unit.maxHealth * m_burnFraction, m_burnTime);
}
