#include "sable.h"

REGISTER_COMPONENT(Sable)

void Sable::InitHero(bool isFirst) {
    ShootingHero::InitHero(isFirst);
    SetSableState(SableStateType::NORMAL);
}

void Sable::SetSableState(SableStateType type) {
    if (type == m_state) return;
    if (type == SableStateType::SHADOW) m_normalFigure = myAnim->figure;
    m_state = type;
    myAnim->SetFigure(type == SableStateType::SHADOW ? shadowFigure : m_normalFigure);
}
