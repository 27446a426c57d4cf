#pragma once
#include "design/design_table.h"
#include "design/game_tables.h"

#include <gtest/gtest.h>

// Finds the rows of a table by its file name, for tests of features whose tables are private.
template<class T>
Rows<T> RowsIn(std::string_view file) {
    Rows<T> rows;
    for (const AnyTable* table : AnyTable::All())
        if (table->file == file)
            for (const auto& row : table->AnyRows()) rows.push_back(std::dynamic_pointer_cast<const T>(row));
    if (rows.empty()) ADD_FAILURE() << "no rows in " << file;
    return rows;
}
// Replaces the rows of a table for as long as this object lives.
template<class T>
class TableOverride {
public:
    TableOverride(std::string file, const Rows<T>& rows) : m_file(std::move(file)), m_originalRows(RowsIn<T>(m_file)) {
        SetRows(rows);
    }
    ~TableOverride() { SetRows(m_originalRows); }
    TableOverride(const TableOverride&) = delete;

private:
    void SetRows(const Rows<T>& rows) const {
        for (const AnyTable* table : AnyTable::All())
            if (table->file == m_file)
                dynamic_cast<const DesignTable<T>&>(*table).SetRows(GameTables::Instance(), rows);
    }
    const std::string m_file;
    const Rows<T> m_originalRows;
};
