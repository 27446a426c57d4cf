#include "table_list.h"

#include "random_item_data.h"

void LoadTables(DesignTables& tables, const std::string& folder, const std::vector<TableEntry>& entries) {
    for (const TableEntry& entry : entries)
        tables.SetLocalData(ReadChecked(folder + "/" + entry.file, entry.read, entry.least), entry.type);
}

std::function<Rows<DesignRow>(const Table&)> RandomRoot() {
    return [](const Table& table) {
        auto root = std::make_shared<RandomItemLocalData>();
        root->SetData(0, 1, -1);
        root->ItemsData = ReadItems<RandomItemLocalData>(table);
        return Rows<DesignRow>{root};
    };
}
