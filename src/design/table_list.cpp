#include "table_list.h"

#include "design/goods/random_item_data.h"

void LoadTables(DesignTables& tables, const std::string& folder, const std::vector<TableEntry>& entries) {
    for (const TableEntry& entry : entries)
        tables.SetLocalData(ReadChecked(folder + "/" + entry.file, entry.read, entry.least), entry.type);
}

TableReader<RandomItemLocalData> RandomRoot() {
    return [](const Table& table) {
        auto root = std::make_shared<RandomItemLocalData>();
        root->SetData(0, 1, -1);
        root->itemsData = ReadItems<RandomItemLocalData>(table);
        return Rows<RandomItemLocalData>{root};
    };
}
