#pragma once
#include "readers.h"

// A table: its key, its file, how lines become rows, and what is done with the rows before they are final.
//     {LocalDataType::ShopItem, "powerUpShop", Each<ShopItemData>(Typed(ItemType::Power))}
struct TableEntry {
    LocalDataType type;
    std::string file;
    struct Read : std::function<Rows<DesignRow>(const Table&)> {
        template<class T>
        Read(const TableReader<T>& read)
            : function([=](const Table& table) {
                  const Rows<T> rows = read(table);
                  return Rows<DesignRow>(rows.begin(), rows.end());
              }) {}
    } read;
    size_t least = 1;  // rows of the file
};
void LoadTables(DesignTables& tables, const std::string& folder, const std::vector<TableEntry>& entries);
