#pragma once
#include "shooting_hero.h"

enum class SableStateType { NORMAL, SHADOW };

// Sable. Her first skill makes a shadow of her for a while.
class Sable : public ShootingHero {
public:
    std::string shadowFigure;
    FIELDS(ShootingHero, shadowFigure)

    void InitHero(bool isFirst) override;
    void SetSableState(SableStateType type);
    SableStateType GetSableStateType() const { return m_state; }

private:
    std::string m_normalFigure;
    SableStateType m_state = SableStateType::NORMAL;
};
