#pragma once
#include "design_tables.h"

// Load tables that need translated names or other tables. DesignTables::Load calls these functions in this order, after
// reading all simple tables.
void LoadTowers(DesignTables& tables, const TextLookup& text);
void LoadHeroes(DesignTables& tables, const TextLookup& text);
void LoadEnemies(DesignTables& tables, const TextLookup& text);
void LoadPowerItems(DesignTables& tables, const TextLookup& text);
void LoadRunes(DesignTables& tables, const TextLookup& text);
void LoadMaps(DesignTables& tables);
void LoadCountries(DesignTables& tables);
void LoadPremiumRewards(DesignTables& tables);
