#pragma once
#include "archer_tower.h"

class TrueshotAura;

// An archer tower whose second skill is an aura for the towers around. Each new level replaces the aura.
class NightElfTower : public ArcherTower {
public:
    int auraId = 0;  // id of the aura's template
    FIELDS(ArcherTower, auraId)
    void UpgradeSkill(int skill) override;
    void ReturnToPool() override;

private:
    void PlaceAura();
    void RemoveAura();
    PooledRef<TrueshotAura> m_currentAura;
};
