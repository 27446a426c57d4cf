#include "base/build_settings.h"
#include "design/loaders.h"
#include "design/readers.h"
#include "map_waves.h"

#include <set>

void LoadMaps(DesignTables& tables) {
    const std::string folder = "MapDataLoader/";
    const auto variantsFolder = [&](size_t map) { return folder + "listMaps/" + std::to_string(map) + "/mapVariants"; };
    while (Table::Exists(variantsFolder(tables.mapData.size()) + "/0")) {
        auto data = std::make_shared<MapData>();
        data->mapVariants = NumberedTables(variantsFolder(tables.mapData.size()));
        tables.mapData.push_back(data);
    }
    if (int(tables.mapData.size()) < BuildSettings::Instance().limitNumberMap)
        Table::Open(variantsFolder(tables.mapData.size()) + "/0");  // throws: the file is missing
    tables.tournamentMapData = NumberedTables(folder + "tournamentMaps");
    tables.trialHeroMapData = NumberedTables(folder + "trialHeroMaps");
    tables.challengeMapData = NumberedTables(folder + "challengeMaps");
    // Battles read their waves when they begin. Read all of them now, to report faults early.
    for (const auto& map : tables.mapData) {
        std::set<int> enemies;
        for (const std::string& variant : map->mapVariants)
            for (const auto& wave : MapWaves::Read(variant, tables.configCodex.enemyCount).waves)
                for (const EnemySpawnInfo& spawn : wave) enemies.insert(spawn.id);
        tables.enemiesByMap.emplace_back(enemies.begin(), enemies.end());
    }
    for (const auto* maps : {&tables.tournamentMapData, &tables.trialHeroMapData, &tables.challengeMapData})
        for (const std::string& waves : *maps) MapWaves::Read(waves, tables.configCodex.enemyCount);
    tables.configMap.mapCount = int(tables.mapData.size());
    tables.configData.tournamentMapCount = int(tables.tournamentMapData.size());
}
