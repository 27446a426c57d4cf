#include "design_tables.h"

#include "design_table.h"
#include "loaders.h"
#include "table.h"

DesignTables DesignTables::Load(const TextLookup& text, std::vector<std::string>* faults) {
    DesignTables tables;
    const auto load = [&](const auto& loader, const auto&... arguments) {
        try {
            loader(tables, arguments...);
        } catch (const TableError& error) {
            if (!faults) throw;
            faults->push_back(error.what());
        }
    };
    for (const AnyTable* table : AnyTable::All()) load([table](DesignTables& all) { table->Load(all); });
    load(LoadTowers, text);
    load(LoadHeroes, text);
    load(LoadEnemies, text);
    load(LoadPowerItems, text);
    load(LoadRunes, text);
    load(LoadMaps);
    load(LoadCountries);
    load(LoadPremiumRewards);
    return tables;
}

DesignTables DesignTables::LoadIgnoringFaults() {
    std::vector<std::string> faults;
    return Load([](const std::string& key) { return key; }, &faults);
}
