#pragma once
#include "shooting_hero.h"

// The heroine Sable, whom the player's skill turns into a shadow for a while.
class Sable : public ShootingHero {
public:
    std::string shadowFigure;
    FIELDS(ShootingHero, shadowFigure)

    void InitHero(bool isFirst) override;
    void SetShadow(bool isShadow);
    bool IsShadow() const { return m_isShadow; }

private:
    std::string m_normalFigure;
    bool m_isShadow = false;
};
