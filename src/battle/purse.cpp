#include "purse.h"

#include "design/maps/map_waves.h"

void Purse::Fill(const MapWaves& table, int itemUses) {
    totalHealth = table.health;
    SetCurrentHealth(totalHealth);
    SetGold(table.gold);
    m_gem = 0;
    m_itemUses = itemUses;
}

void Purse::SetCurrentHealth(int health) {
    m_currentHealth = std::clamp(health, 0, std::max(totalHealth, 0));
    HealthChanged.Raise();
}

void Purse::SetGold(int gold) {
    m_gold = std::max(gold, 0);
    GoldChanged.Raise();
}
