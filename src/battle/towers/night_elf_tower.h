#pragma once
#include "archer_tower.h"

class TrueshotAura;

// Its second skill spreads an aura that helps the towers around. Each purchase puts a new one in the place of the old.
class NightElfTower : public ArcherTower {
public:
    int auraId = 0;  // the id of its template
    FIELDS(ArcherTower, auraId)
    void UpgradeSkill(int id) override;
    void ReturnToPool() override;

private:
    void PlaceAura();
    void RemoveAura();
    PooledRef<TrueshotAura> m_currentAura;
};
