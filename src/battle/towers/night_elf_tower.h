#pragma once
#include "archer_tower.h"

class TrueshotAura;

// Its second skill spreads an aura that helps the towers around. Each purchase puts a new one in the place of the old.
class NightElfTower : public ArcherTower {
public:
    int myAura = 0;  // the id of its template
    FIELDS(ArcherTower, myAura)
    void OnUpgradeSkill(int id) override;
    void OnInactive() override;

private:
    void PlaceAura();
    void RemoveAura();
    LifeRef<TrueshotAura> m_currentAura;
};
