#pragma once
#include "shooting_hero.h"

enum class SableStateType { NORMAL, SHADOW };

// Sable, and her shadow, whom her first skill calls.
class Sable : public ShootingHero {
public:
    std::string shadowFigure;
    FIELDS(ShootingHero, shadowFigure)

    void InitHero(bool isFirst) override;
    void SetSableState(SableStateType type);
    SableStateType GetSableStateType() const { return m_state; }

private:
    std::string m_ownFigure;
    SableStateType m_state = SableStateType::NORMAL;
};
