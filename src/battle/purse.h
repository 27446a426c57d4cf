#pragma once
#include "engine/event.h"

struct MapWaves;

// What the player has in a battle and may lose: lives, gold, gems, uses of power items. Whoever shows lives or
// gold listens to their event.
class Purse {
public:
    static inline Event<> GoldChanged, HealthChanged;

    void Fill(const MapWaves& table, int itemUses);

    int totalHealth = 0;
    int CurrentHealth() const { return m_currentHealth; }
    void SetCurrentHealth(int health);
    int Gold() const { return m_gold; }
    void SetGold(int gold);
    void AddGold(int gold) { SetGold(m_gold + gold); }  // negative to spend
    int ItemUses() const { return m_itemUses; }         // how many power items may still be used
    void SpendItemUse() { --m_itemUses; }
    int Gem() const { return m_gem; }
    void AddGem(int gems) { m_gem += gems; }

private:
    int m_currentHealth = 0, m_gold = 0, m_itemUses = 0, m_gem = 0;
};
