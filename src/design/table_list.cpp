#include "table_list.h"

#include "design/goods/group_item_data.h"
#include "design/goods/random_item_data.h"
#include "design/goods/shop_item_data.h"

void LoadTables(DesignTables& tables, const std::string& folder, const std::vector<TableEntry>& entries) {
    for (const TableEntry& entry : entries)
        tables.SetLocalData(ReadChecked(folder + "/" + entry.file, entry.read, entry.least), entry.type);
}

std::function<Rows<DesignRow>(const Table&)> RandomRoot() {
    return [](const Table& table) {
        auto root = std::make_shared<RandomItemLocalData>();
        root->SetData(0, 1, -1);
        root->itemsData = ReadItems<RandomItemLocalData>(table);
        return Rows<DesignRow>{root};
    };
}

static Draft<GroupItemData<ShopExchangeItemData>> ReadExchangeFloors(const Table& table) {
    Draft<GroupItemData<ShopExchangeItemData>> floors;
    std::map<std::pair<int, int>, std::shared_ptr<ShopExchangeItemData>> rows;
    for (const Row row : table) {
        const int floor = row.Need<int>("group_id");
        if (floor < 0 || floor > int(floors.size())) row.Fail("group_id", "this floor or the next one");
        if (floor == int(floors.size())) floors.push_back(std::make_shared<GroupItemData<ShopExchangeItemData>>());
        auto& item = rows[{floor, row.Need<int>("item_id")}];
        if (!item) {
            item = std::make_shared<ShopExchangeItemData>();
            item->ParseData(row);
            item->SetType(row.Need<int>("item_type"));
            floors[size_t(floor)]->itemData.push_back(item);
        }
        item->AddData(row);
    }
    return floors;
}

std::function<Rows<DesignRow>(const Table&)> ExchangeFloors() {
    return ReadThen<GroupItemData<ShopExchangeItemData>>(ReadExchangeFloors);
}
