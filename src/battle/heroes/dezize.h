#pragma once
#include "shooting_hero.h"

enum class DezizeStateType { NORMAL, SHADOW };

// Sable, and her shadow, whom her first skill calls.
class Dezize : public ShootingHero {
public:
    std::string shadowFigure;
    FIELDS(ShootingHero, shadowFigure)

    void InitHero(bool isFirst) override;
    void SetDezizeState(DezizeStateType type);
    DezizeStateType GetDezizeStateType() const { return m_state; }

private:
    std::string m_ownFigure;
    DezizeStateType m_state = DezizeStateType::NORMAL;
};
