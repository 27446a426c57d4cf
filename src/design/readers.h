#pragma once
#include "design/goods/base_item_data.h"
#include "design_tables.h"
#include "table.h"

#include <functional>

// How the lines of a table become its rows. Rows can be changed until the table is done:
template<class T>
using Draft = std::vector<std::shared_ptr<T>>;

// ---- Lines to rows

template<class T>
Draft<T> ReadEach(const Table& table) {  // a row a line, with all of its cells
    table.CheckFullLines();
    Draft<T> list;
    list.reserve(table.Size());
    for (const Row row : table) list.emplace_back(std::make_shared<T>())->ParseData(row);
    return list;
}

// Lines with the same "item_id" make one row, and that is its position. The first is parsed, all are added.
template<class T>
Draft<T> ReadItems(const Table& table, const std::function<std::shared_ptr<T>(int id)>& make = {}) {
    Draft<T> list;
    for (const Row row : table) {
        int id = 0, type = 0;
        row.Read("item_id", id);
        row.Read("item_type", type);
        if (id < 0) row.Fail("item_id", "a number from 0");
        for (int next = int(list.size()); next <= id; ++next) {
            const auto& item = list.emplace_back(make ? make(next) : std::make_shared<T>());
            if (next == id) item->ParseData(row);
            item->SetId(next);
            item->SetType(type);
        }
        list[size_t(id)]->AddData(row);
    }
    return list;
}

// Lines with the same number in a column make one row; rows in the order in which they begin.
template<class T>
Draft<T> ReadGroups(const Table& table, const char* column) {
    Draft<T> list;
    std::map<int, std::shared_ptr<T>> known;
    for (const Row row : table) {
        std::shared_ptr<T>& item = known[row.Need<int>(column)];
        if (!item) {
            item = list.emplace_back(std::make_shared<T>());
            item->ParseData(row);
        }
        item->AddData(row);
    }
    return list;
}

// ---- Opening them

// Opens a table, hands it to `read` and refuses it when it is too short or has a column that `read` did not ask for.
template<class Read>
auto ReadChecked(const std::string& name, const Read& read, size_t least = 1) {
    const Table table = Table::Open(name);
    table.CheckSize(least);
    auto result = read(table);
    table.CheckColumns();
    return result;
}
template<class T>
std::shared_ptr<T> ReadFirst(const std::string& name) {  // a table of one record
    return ReadChecked(name, ReadEach<T>).front();
}
std::vector<std::string> NumberedTables(const std::string& folder);  // folder/0, folder/1 and so on
