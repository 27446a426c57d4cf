#pragma once
#include "shooting_hero.h"

enum class SableStateType { NORMAL, SHADOW };

// The heroine Sable, whom the player's skill turns into a shadow for a while.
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
