#pragma once
#include "design_tables.h"

// Each fills its part of the tables; all are called by DesignTables::Load, in this order.
void LoadUpgrades(DesignTables& tables);
void LoadTowers(DesignTables& tables, const TextOfKey& text);
void LoadHeroes(DesignTables& tables, const TextOfKey& text);
void LoadEnemies(DesignTables& tables, const TextOfKey& text);
void LoadPowerItems(DesignTables& tables, const TextOfKey& text);
void LoadMaps(DesignTables& tables);
void LoadShop(DesignTables& tables, const TextOfKey& text);  // offers, VIP, runes
void LoadDaily(DesignTables& tables);                        // quests, gifts, wheels, mine, cup
void LoadEvents(DesignTables& tables);
