/*
 * Gathers the table names of the map variants and special modes, the map counts and the enemies of
 * each map.
 */
#include "loaders.h"
#include "readers.h"

void LoadMaps(DesignTables& tables) {
    const std::string folder = "MapDataLoader/";
    std::string map;
    // The next folder number is the count so far, so a gap in the folders ends the list.
    while (map = folder + "listMaps/" + std::to_string(tables.map_data.size()) + "/mapVariants",
           Table::Exists(map + "/0")) {
        auto data = std::make_shared<MapData>();
        data->mapVariants = NumberedTables(map);
        tables.map_data.push_back(data);
    }
    tables.SetLocalData(tables.map_data, LocalDataType::Map);
    tables.tournament_map_data = NumberedTables(folder + "tournamentMaps");
    tables.trialhero_map_data = NumberedTables(folder + "trialHeroMaps");
    tables.chanllenge_map_data = NumberedTables(folder + "challengeMaps");
    tables.configMap.MaxNumberMap = int(tables.map_data.size());
    tables.configData.TournamentMaxNumberMap = int(tables.tournament_map_data.size());

    tables.enemyInMap = ReadChecked(
        "ConfigStatics/ENEMY_IN_MAP",
        [](const Table& table) {
            std::vector<std::vector<int>> maps;
            for (const Row row : table) {
                // Row n must carry map_id n, which makes the position in maps the map id; the
                // third row needs 2.
                if (row.Need<int>("map_id") != int(maps.size())) row.Fail("map_id", std::to_string(maps.size()));
                row.ReadList("enemy_ids", maps.emplace_back());
            }
            return maps;
        },
        tables.map_data.size());
}
