#pragma once
#include "design_tables.h"

// What needs more than a DesignTable: names in the player's language, or other tables. Called by DesignTables::Load
// when all tables are read, in this order.
void LoadTowers(DesignTables& tables, const TextLookup& text);
void LoadHeroes(DesignTables& tables, const TextLookup& text);
void LoadEnemies(DesignTables& tables, const TextLookup& text);
void LoadPowerItems(DesignTables& tables, const TextLookup& text);
void LoadRunes(DesignTables& tables, const TextLookup& text);
void LoadMaps(DesignTables& tables);
void LoadCountries(DesignTables& tables);
void LoadPremiumRewards(DesignTables& tables);
