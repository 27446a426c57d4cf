/*
 * Fills one DesignTables group by group; upgrades load before heroes, since LoadHeroes looks up
 * the hero upgrade rows there.
 */
#include "design_tables.h"

#include "loaders.h"

DesignTables DesignTables::Load(const TextOfKey& text) {
    DesignTables tables;
    LoadUpgrades(tables);
    LoadTowers(tables, text);
    LoadHeroes(tables, text);
    LoadEnemies(tables, text);
    LoadPowerItems(tables, text);
    LoadMaps(tables);
    LoadShop(tables, text);
    LoadDaily(tables);
    LoadEvents(tables);
    return tables;
}
