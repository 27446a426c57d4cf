#include "base/content_check.h"
#include "design_tables.h"
#include "table.h"

// Rows stand at the place of their number: a gap would be filled with an empty one.
static void FindGaps(const Table& table, ContentCheck::Faults& faults) {
    // Conditions of some bundles; packs that go on counting where another table ends; offers with the number of a look.
    for (const char* meant : {"ShopDataLoader/saleBundleCondition", "EventDataLoader/eventDayMinigiftText",
                              "HeroSkinDataLoader/heroSkinShopCSV", "HeroSkinDataLoader/_heroSkinUnlockCSV"})
        if (table.Name() == meant) return;
    const auto has = [&](const char* column) { return std::ranges::count(table.Columns(), column) > 0; };
    if (!has("item_id") || has("group_id") || has("unlock_map_id")) return;
    int next = 0;
    for (const Row row : table) {
        const int id = row.Need<int>("item_id");
        if (id > next)
            faults.Add(row.Place(), "item_id: expected " + std::to_string(next) + ", found " + std::to_string(id));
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

    for (const std::string& name : Table::Names()) {
        try {
            FindGaps(Table::Open(name), faults);
        } catch (const TableError& error) {
            faults.Add(error.what());
        }
    }
});
