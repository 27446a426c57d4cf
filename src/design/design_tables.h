#pragma once
#include "config_data.h"
#include "design/maps/map_data.h"
#include "rows.h"

#include <functional>
#include <map>

class BaseItem;
using TextLookup = std::function<std::string(const std::string& key)>;

// Most of content/tables, as one value: it is loaded whole or not at all. What a single skill or boss needs, it reads
// itself.
class DesignTables {
public:
    // Reads and checks them, names in the language of `text`. Throws a TableError that names file, line and what
    // was expected; with a list for faults it goes on and tells one of each subject.
    static DesignTables Load(const TextLookup& text, std::vector<std::string>* faults = nullptr);
    static DesignTables
    LoadIgnoringFaults();  // for checks of other things: what is wrong in tables is told by their own

    ConfigHero configHero;
    ConfigMap configMap;
    ConfigItem configItem;
    ConfigCodex configGuide;
    ConfigData configData;

    // Wave tables by name, for MapWaves.
    Rows<MapData> mapData;
    std::vector<std::string> tournamentMapData, trialheroMapData, challengeMapData;
    std::vector<std::vector<int>> enemiesByMap;  // who comes on each campaign map

    std::map<std::string, std::string> countries;           // code to name
    std::vector<std::shared_ptr<BaseItem>> premiumRewards;  // for buyers of the premium edition

private:
    friend class AnyTable;
    std::vector<std::shared_ptr<const void>> m_rows;  // by the table's place in AnyTable::All()
};
