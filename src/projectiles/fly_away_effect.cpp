#include "fly_away_effect.h"

#include "frame/effect_id_constants.h"

REGISTER_COMPONENT(FlyAwayEffect)

void FlyAwayEffect::Fling(BaseUnit& unit, int direction) {
    if (!unit.myAnim) return;
    Node& node = Node::Make("Flung");
    node.SetPosition(unit.Position());
    Animator& look = node.Add<Animator>();
    look.size = unit.myAnim->size;
    look.SetFigure(unit.myAnim->figure);
    look.FaceRight(unit.IsFacingRight());
    look.layer = Layer::AIR;
    node.Add<Ballistic>().speed = {5.f * float(direction), 7};
    node.Add<FlyAwayEffect>().m_spin = -540.f * float(direction);
    Effect::Show(EffectIdConstants::BLOW_UP, unit.EffectPoint());
    unit.myAnim->opacity = 0;
}

void FlyAwayEffect::OnUpdate() {
    constexpr float kTime = 1.6f;
    const float delta = World::Get().clock.delta;
    GetNode().SetLocalAngle(GetNode().LocalAngle() + m_spin * delta);
    if ((m_age += delta) > kTime) GetNode().Destroy();
}
