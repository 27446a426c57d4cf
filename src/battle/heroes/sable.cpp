#include "sable.h"

REGISTER_COMPONENT(Sable)

void Sable::InitHero(bool isFirst) {
    ShootingHero::InitHero(isFirst);
    SetShadow(false);
}

void Sable::SetShadow(bool isShadow) {
    if (isShadow == m_isShadow) return;
    if (isShadow) m_normalFigure = myAnim->figure;
    m_isShadow = isShadow;
    myAnim->SetFigure(isShadow ? shadowFigure : m_normalFigure);
}
