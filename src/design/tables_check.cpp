#include "base/content_check.h"
#include "design_tables.h"
#include "goods/quest_item_data.h"
#include "table.h"
#include "texts/phrases.h"
#include "units/base_hero_data.h"
#include "units/hero_tables.h"

#include <set>

static bool Has(const Table& table, const char* column) { return std::ranges::count(table.Columns(), column) > 0; }

// ReadItems uses item_id as the row's index and would fill a gap with empty rows.
static void CheckItemIdGaps(const Table& table, ContentCheck::Faults& faults) {
    // These tables have gaps on purpose: some bundles have no conditions, some tables continue another table's numbers,
    // and some use the ids of skins.
    for (const char* exempt : {"ShopDataLoader/saleBundleCondition", "EventDataLoader/eventDayMinigiftText",
                               "HeroSkinDataLoader/heroSkinShopCSV", "HeroSkinDataLoader/_heroSkinUnlockCSV"})
        if (table.Name() == exempt) return;
    if (!Has(table, "item_id") || Has(table, "group_id") || Has(table, "unlock_map_id")) return;
    int next = 0;
    for (const Row row : table) {
        const int id = row.ReadRequired<int>("item_id");
        if (id > next)
            faults.Add(row.Location(), "item_id: expected " + std::to_string(next) + ", found " + std::to_string(id));
        next = std::max(next, id + 1);
    }
}

// An item's price stands in the first of its lines. Without that line the item would be free.
static void CheckFirstLines(const Table& table, ContentCheck::Faults& faults) {
    std::set<std::string> known;
    for (const Row row : table) {
        std::string item;
        for (const char* column : {"group_id", "unlock_map_id", "item_id"}) item += std::string(row.Cell(column)) + " ";
        if (!Has(table, "item_id") || !known.insert(item).second) continue;
        if (Has(table, "price") && row.Cell("price").empty())
            faults.Add(row.Location(), "price: expected a cell in the first line of an item");
    }
}

// Reports tables whose lines are numbered, but not from the start. Code finds such rows by their position, so each
// would take the place of the row before.
static void CheckFirstNumber(const Table& table, ContentCheck::Faults& faults) {
    const std::string column(table.Columns().at(0));
    const bool isLevel = column == "level";  // these may begin with 1
    // These continue another table's numbers.
    if (table.Name().ends_with("_pre") || (column != "id" && column != "placement_id" && !isLevel)) return;
    std::vector<int> numbers;
    for (const Row row : table) numbers.push_back(row.ReadRequired<int>(column));
    const auto isGap = [](int one, int next) { return next != one + 1; };
    if (numbers.size() < 2 || std::ranges::adjacent_find(numbers, isGap) != numbers.end()) return;
    if (numbers[0] > int(isLevel))
        faults.Add(table[0].Location(),
                   column + ": expected " + (isLevel ? "1" : "0") + ", found " + std::to_string(numbers[0]));
}

// Whether the ids in a price list are those of the items. The other price lists number their lines.
static bool IsListedById(ItemType type) { return type == ItemType::Power || type == ItemType::UnlockTowerPurple; }

// Reports items without a name. They do not exist, so a player could neither receive them nor pay with them.
static void CheckItemsExist(const Table& table, ContentCheck::Faults& faults) {
    const bool isQuests = Has(table, "reward"), isPriceList = Has(table, "price") && !Has(table, "item_id");
    if (!isQuests && (!Has(table, "quantity") || !Has(table, "type"))) return;
    QuestItemData quest;
    for (const Row row : table) {
        Gifts gifts;
        if (isQuests) {
            if (row.ReadRequired<int>("item_id") != quest.itemId) {
                quest = {};
                quest.ParseData(row);
            }
            quest.AddData(row);
            gifts = quest.stepRewards.back();
        } else {
            BaseItemData gift;
            ItemType price = ItemType::Gem;
            gift.ParseData(row);
            row.Read("spent_type", price);
            if (!isPriceList || IsListedById(gift.ItemType())) AddGift(gifts, gift);
            AddGift(gifts, 0, 1, price);
        }
        for (const auto& gift : gifts) {
            if (gift->id < 0) continue;                            // a random rune
            const std::string name = Phrases::GetItemName(*gift);  // the text's key if there is no text
            if (name.find('/') != name.npos) faults.Add(row.Location(), "nobody knows this: no text \"" + name + "\"");
        }
    }
}

static bool IsMapQuest(const Row& row) { return row.Cell("target").starts_with("MAP"); }
static bool IsPackForMap(const Row& row) {  // the tables with map_id have conditions of other kinds
    return !row.HasColumn("map_id") && row.Cell("condition_type") == "0";
}

// Reports heroes and maps that do not exist. Such a hero would fight without any strength. An offer for such a map
// would never come, and no player could complete a quest for it. Heroes beyond limitNumberHero in settings.xml do not
// exist either.
static void CheckHeroesAndMapsExist(const Table& table, const DesignTables& all, ContentCheck::Faults& faults) {
    const int lastHero = int(Tables::heroes.RowsIn(all).size()) - 1, lastMap = int(all.mapData.size()) - 1;
    if (lastHero < 0 || lastMap < 0) return;  // their tables have faults
    const struct {
        const char* column;
        int last;
        bool (*isUsed)(const Row&) = nullptr;  // null: in all rows
    } limits[]{{"hero_id", lastHero},
               {"map_id", lastMap},
               {"map_data_id", int(all.trialHeroMapData.size()) - 1},
               {"map_unlock_id", lastMap},
               {"unlock_map_id", lastMap + 1},  // counts from 1
               {"victim", lastMap, IsMapQuest},
               {"condition_value", lastMap, IsPackForMap}};
    for (const auto& [column, last, isUsed] : limits) {
        if (!Has(table, column)) continue;
        for (const Row row : table) {
            if (isUsed && !isUsed(row)) continue;
            int id = 0;
            row.ReadIfFilled(column, id);
            if (id > last)
                faults.Add(row.Location(), std::string(column) + ": expected at most " + std::to_string(last) +
                                               ", found " + std::to_string(id));
        }
    }
}

static void CheckPicturesExist(const Table& table, ContentCheck::Faults& faults) {
    if (!Has(table, "image_id")) return;
    for (const Row row : table) {
        const std::string_view id = row.Cell("image_id");
        ItemType type = ItemType::None;
        row.ReadIfFilled("type", type);
        if (id.empty() || type == ItemType::Hero) continue;  // heroes are shown instead
        const std::string picture = "UI/shop/shop_image_" + std::string(id);
        if (!Ui::Get().pictures.Has(picture)) faults.Add(row.Location(), "image_id: no picture " + picture);
    }
}

static const ContentCheck tables("tables", [](ContentCheck::Faults& faults) {
    std::vector<std::string> found;
    const DesignTables all = DesignTables::Load(
        [&](const std::string& key) {
            if (!Ui::Get().texts.Has(key)) faults.Add("content/texts/en", "no text \"" + key + "\" for a table's row");
            return key;
        },
        &found);
    for (const std::string& line : found) faults.Add(line);

    for (const std::string& name : Table::Names()) {
        try {
            const Table table = Table::Open(name);
            table.CheckFirstCells();
            CheckItemIdGaps(table, faults);
            CheckFirstNumber(table, faults);
            CheckFirstLines(table, faults);
            CheckItemsExist(table, faults);
            CheckHeroesAndMapsExist(table, all, faults);
            CheckPicturesExist(table, faults);
        } catch (const TableError& error) {
            faults.Add(error.what());
        }
    }
});
