#include "base/build_settings.h"
#include "design/loaders.h"
#include "design/readers.h"
#include "map_waves.h"

#include <set>

void LoadMaps(DesignTables& tables) {
    const std::string folder = "MapDataLoader/";
    std::string map;
    while (map = folder + "listMaps/" + std::to_string(tables.map_data.size()) + "/mapVariants",
           Table::Exists(map + "/0")) {
        auto data = std::make_shared<MapData>();
        data->mapVariants = NumberedTables(map);
        tables.map_data.push_back(data);
    }
    if (int(tables.map_data.size()) < BuildSettings::Instance().LimitNumberMap)
        Table::Open(map + "/0");  // says it is missing
    tables.SetLocalData(tables.map_data, LocalDataType::Map);
    tables.tournament_map_data = NumberedTables(folder + "tournamentMaps");
    tables.trialhero_map_data = NumberedTables(folder + "trialHeroMaps");
    tables.challenge_map_data = NumberedTables(folder + "challengeMaps");
    // A battle reads its waves when it begins; that they can be read must be known before.
    for (const auto& map : tables.map_data) {
        std::set<int> enemies;
        for (const std::string& variant : map->mapVariants)
            for (const auto& wave : MapWaves::Read(variant, tables.configGuide.MaxNumberEnemy).waves)
                for (const EnemySpawnInfo& spawn : wave) enemies.insert(spawn.id);
        tables.enemyInMap.emplace_back(enemies.begin(), enemies.end());
    }
    for (const auto* maps : {&tables.tournament_map_data, &tables.trialhero_map_data, &tables.challenge_map_data})
        for (const std::string& waves : *maps) MapWaves::Read(waves, tables.configGuide.MaxNumberEnemy);
    tables.configMap.MaxNumberMap = int(tables.map_data.size());
    tables.configData.TournamentMaxNumberMap = int(tables.tournament_map_data.size());
}
