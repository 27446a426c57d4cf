#include "base/content_check.h"
#include "design_tables.h"
#include "table.h"

#include <filesystem>

// Rows stand at the place of their number: a gap would be filled with an empty one.
static void FindGaps(const Table& table, ContentCheck::Faults& faults) {
    // Conditions of some bundles; packs that go on counting where another table ends; offers with the number of a look.
    for (const char* meant : {"ShopDataLoader/saleBundleCondition", "EventDataLoader/eventDayMinigiftText",
                              "HeroSkinDataLoader/heroSkinShopCSV"})
        if (table.Name() == meant) return;
    const auto has = [&](const char* column) { return std::ranges::count(table.Columns(), column) > 0; };
    if (!has("item_id") || has("group_id") || has("unlock_map_id")) return;
    int next = 0;
    for (const Row row : table) {
        const int id = row.Need<int>("item_id");
        if (id > next)
            faults.Add(Table::folder + "/" + table.Name() + ".csv:" + std::to_string(row.Number()),
                       "item_id: expected " + std::to_string(next) + ", found " + std::to_string(id));
        next = std::max(next, id + 1);
    }
}

static const ContentCheck tables("tables", [](ContentCheck::Faults& faults) {
    std::vector<std::string> found;
    DesignTables::Load(
        [&](const std::string& key) {
            if (!Ui::Get().texts.Has(key)) faults.Add("content/texts/en", "no text \"" + key + "\" for a table's row");
            return key;
        },
        &found);
    for (const std::string& line : found) faults.Add(line);

    const std::filesystem::path folder = Table::folder;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".csv") continue;
        try {
            FindGaps(Table::Open(entry.path().lexically_relative(folder).replace_extension().generic_string()), faults);
        } catch (const TableError& error) {
            faults.Add(error.what());
        }
    }
});
