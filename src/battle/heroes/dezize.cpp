#include "dezize.h"

REGISTER_COMPONENT(Dezize)

void Dezize::InitHero(bool isFirst) {
    ShootingHero::InitHero(isFirst);
    SetDezizeState(DezizeStateType::NORMAL);
}

void Dezize::SetDezizeState(DezizeStateType type) {
    if (type == m_state) return;
    if (type == DezizeStateType::SHADOW) m_ownFigure = myAnim->figure;
    m_state = type;
    myAnim->SetFigure(type == DezizeStateType::SHADOW ? shadowFigure : m_ownFigure);
}
