#pragma once
#include "config_data.h"
#include "design/maps/map_data.h"
#include "rows.h"

#include <functional>
#include <map>

class BaseItem;
using TextLookup = std::function<std::string(const std::string& key)>;

// The content of most files in content/tables. It is loaded completely or not at all. Tables for a single skill or boss
// are read by their own classes.
class DesignTables {
public:
    // Reads and checks the tables. `text` translates names. Throws a TableError for the first fault. If `faults` is
    // given, collects the faults there instead, at most one for each table or loader.
    static DesignTables Load(const TextLookup& text, std::vector<std::string>* faults = nullptr);
    // For content checks that only need the tables. The check "tables" reports their faults.
    static DesignTables LoadIgnoringFaults();

    ConfigHero configHero;
    ConfigMap configMap;
    ConfigItem configItem;
    ConfigCodex configCodex;
    ConfigData configData;

    // Names of the wave tables, for MapWaves::Read.
    Rows<MapData> mapData;
    std::vector<std::string> tournamentMapData, trialHeroMapData, challengeMapData;
    std::vector<std::vector<int>> enemiesByMap;  // ids of the enemies on each campaign map

    std::map<std::string, std::string> countries;           // code to name
    std::vector<std::shared_ptr<BaseItem>> premiumRewards;  // for players who buy the premium edition

private:
    friend class AnyTable;
    std::vector<std::shared_ptr<const void>> m_rows;  // by the table's index in AnyTable::All()
};
