#include "fly_away_effect.h"

#include "base/chance.h"
#include "battle/units/base_unit.h"

REGISTER_COMPONENT(FlyAwayEffect)

void FlyAwayEffect::Init(int direction, const BaseUnit& unit) {
    SetPosition(unit.Position());
    GetNode().SetLocalAngle(0);
    m_turn = -spin * float(direction);
    if (unit.myAnim) {
        Animator* picture = Get<Animator>();
        if (!picture) picture = &GetNode().Add<Animator>();
        picture->SetFigure(unit.myAnim->figure);
        picture->FaceRight(unit.myAnim->FacesRight());
    }
    Ballistic* flight = Get<Ballistic>();
    if (!flight) flight = &GetNode().Add<Ballistic>();
    flight->speed = {Chance::Range(minX, maxX) * float(direction), Chance::Range(minY, maxY)};
    Init();
}

void FlyAwayEffect::OnUpdate() { GetNode().SetLocalAngle(GetNode().LocalAngle() + m_turn * World::Get().clock.delta); }
