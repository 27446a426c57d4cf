#pragma once
#include "readers.h"

// A table: its key, its file, how lines become rows, and what is done with the rows before they are final.
//     {LocalDataType::ShopItem, "powerUpShop", Each<ShopItemData>(Typed(ItemType::Power))}
struct TableEntry {
    LocalDataType type;
    std::string file;
    std::function<Rows<DesignRow>(const Table&)> read;
    size_t least = 1;  // rows of the file
};
void LoadTables(DesignTables& tables, const std::string& folder, const std::vector<TableEntry>& entries);

template<class T, class Read, class... Steps>
std::function<Rows<DesignRow>(const Table&)> ReadThen(Read read, Steps... steps) {
    return [=](const Table& table) {
        Draft<T> list = read(table);
        (steps(list), ...);
        return Rows<DesignRow>(list.begin(), list.end());
    };
}
template<class T, class... Steps>
auto Each(Steps... steps) {
    return ReadThen<T>(ReadEach<T>, steps...);
}
template<class T, class... Steps>
auto Items(Steps... steps) {
    return ReadThen<T>([](const Table& table) { return ReadItems<T>(table); }, steps...);
}
template<class T, class... Steps>
auto Groups(const char* column, Steps... steps) {
    return ReadThen<T>([=](const Table& table) { return ReadGroups<T>(table, column); }, steps...);
}
template<class T>
std::function<Rows<DesignRow>(const Table&)> Values(const char* column) {  // one number of every line
    return [=](const Table& table) {
        Rows<DesignRow> list;
        for (const Row row : table) list.push_back(std::make_shared<ValueRow<T>>(row.Need<T>(column)));
        return list;
    };
}

// A table of chances as the children of one row, for a single draw.
std::function<Rows<DesignRow>(const Table&)> RandomRoot();

// The goods of an exchange: every floor has rows of its own.
std::function<Rows<DesignRow>(const Table&)> ExchangeFloors();

// ---- Steps

inline auto Typed(ItemType type) {
    return [=](auto& list) {
        for (const auto& item : list) item->SetItemType(type);
    };
}
// Drops rows without content: places that a table leaves out on purpose.
template<class Member>
auto WithoutEmpty(Member member) {
    return [=](auto& list) { std::erase_if(list, [&](const auto& item) { return ((*item).*member).empty(); }); };
}
