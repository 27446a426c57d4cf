#pragma once
#include "design/base_data.h"
#include "design/design_table.h"

#include <gtest/gtest.h>

// The rows of a table by its file, for tests of features, which keep their tables to themselves.
template<class T>
Rows<T> RowsIn(std::string_view file) {
    Rows<T> rows;
    for (const AnyTable* table : AnyTable::All())
        if (table->file == file)
            for (const auto& row : table->AnyRows()) rows.push_back(std::dynamic_pointer_cast<const T>(row));
    if (rows.empty()) ADD_FAILURE() << "no rows in " << file;
    return rows;
}
template<class T>
void PutRows(std::string_view file, const Rows<T>& rows) {
    for (const AnyTable* table : AnyTable::All())
        if (table->file == file) dynamic_cast<const DesignTable<T>&>(*table).Put(BaseData::Instance(), rows);
}
