#include "fly_away_effect.h"

#include "base/random.h"
#include "battle/units/base_unit.h"

REGISTER_COMPONENT(FlyAwayEffect)

void FlyAwayEffect::Init(int direction, const BaseUnit& unit) {
    SetPosition(unit.Position());
    GetNode().SetLocalAngle(0);
    m_angularSpeed = -spin * float(direction);
    if (unit.myAnim) {
        Animator* picture = Get<Animator>();
        if (!picture) picture = &GetNode().Add<Animator>();
        picture->SetFigure(unit.myAnim->figure);
        picture->SetFacingRight(unit.myAnim->IsFacingRight());
    }
    BallisticMotion* motion = Get<BallisticMotion>();
    if (!motion) motion = &GetNode().Add<BallisticMotion>();
    motion->velocity = {Random::Range(minX, maxX) * float(direction), Random::Range(minY, maxY)};
    Init();
}

void FlyAwayEffect::OnUpdate() {
    GetNode().SetLocalAngle(GetNode().LocalAngle() + m_angularSpeed * World::Get().clock.delta);
}
