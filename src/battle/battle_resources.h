#pragma once
#include "engine/event.h"

struct MapWaves;

// The player's lives, gold, gems and remaining uses of power items in a battle.
class BattleResources {
public:
    static inline Event<> GoldChanged, LivesChanged;

    void Reset(const MapWaves& table, int itemUses);

    int maxLives = 0;
    int Lives() const { return m_lives; }
    void SetLives(int lives);
    int Gold() const { return m_gold; }
    void SetGold(int gold);
    void AddGold(int gold) { SetGold(m_gold + gold); }  // negative to spend
    int RemainingItemUses() const { return m_remainingItemUses; }
    void SpendItemUse() { --m_remainingItemUses; }
    int Gems() const { return m_gems; }
    void AddGems(int gems) { m_gems += gems; }

private:
    int m_lives = 0, m_gold = 0, m_remainingItemUses = 0, m_gems = 0;
};
