#include "battle_resources.h"

#include "design/maps/map_waves.h"

void BattleResources::Reset(const MapWaves& table, int itemUses) {
    maxLives = table.health;
    SetLives(maxLives);
    SetGold(table.gold);
    m_gems = 0;
    m_remainingItemUses = itemUses;
}

void BattleResources::SetLives(int lives) {
    m_lives = std::clamp(lives, 0, std::max(maxLives, 0));
    LivesChanged.Raise();
}

void BattleResources::SetGold(int gold) {
    m_gold = std::max(gold, 0);
    GoldChanged.Raise();
}
