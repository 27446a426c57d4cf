#pragma once
#include "base_item_data.h"
#include "design_tables.h"
#include "table.h"

// How the lines of a table become its rows. Rows can be changed until the table is done:
template<class T>
using Draft = std::vector<std::shared_ptr<T>>;

// ---- Lines to rows

template<class T>
Draft<T> ReadEach(const Table& table) {  // a row a line
    Draft<T> list;
    list.reserve(table.Size());
    for (const Row row : table) list.emplace_back(std::make_shared<T>())->ParseData(row);
    return list;
}

// ---- Opening them

// Opens a table, hands it to `read` and refuses it when it is too short or has a column that `read` did not ask for.
template<class Read>
auto ReadChecked(const std::string& name, const Read& read, size_t least = 1) {
    const Table table = Table::Open(name);
    table.CheckSize(least);
    table.CheckFullLines();
    auto result = read(table);
    table.CheckColumns();
    return result;
}
template<class T>
std::shared_ptr<T> ReadFirst(const std::string& name) {  // a table of one record
    return ReadChecked(name, ReadEach<T>).front();
}
std::vector<std::string> NumberedTables(const std::string& folder);  // folder/0, folder/1 and so on
