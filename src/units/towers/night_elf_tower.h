#pragma once
#include "archer_tower.h"

class BaseAura;

// Its second skill spreads an aura that helps the towers around. Each purchase makes a new one in place of the old.
class NightElfTower : public ArcherTower {
public:
    int myAura = 0;  // the id of its template
    FIELDS(ArcherTower, myAura)
    void OnUpgradeSkill(int id) override;
    void OnInactive() override;

private:
    void PlaceAura();
    void RemoveAura();
    LifeRef<BaseAura> m_currentAura;
};
