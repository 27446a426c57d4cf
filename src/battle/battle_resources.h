#pragma once
#include "engine/event.h"

struct MapWaves;

// What the player has in a battle and may lose: lives, gold, gems, uses of power items. Whoever shows lives or
// gold listens to their event.
class BattleResources {
public:
    static inline Event<> GoldChanged, LivesChanged;

    void Reset(const MapWaves& table, int itemUses);

    int maxLives = 0;
    int Lives() const { return m_lives; }
    void SetLives(int lives);
    int Gold() const { return m_gold; }
    void SetGold(int gold);
    void AddGold(int gold) { SetGold(m_gold + gold); }             // negative to spend
    int RemainingItemUses() const { return m_remainingItemUses; }  // how many power items may still be used
    void SpendItemUse() { --m_remainingItemUses; }
    int Gems() const { return m_gems; }
    void AddGems(int gems) { m_gems += gems; }

private:
    int m_lives = 0, m_gold = 0, m_remainingItemUses = 0, m_gems = 0;
};
