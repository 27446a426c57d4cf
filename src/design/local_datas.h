#pragma once
#include "base/types/local_data_type.h"

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

class Row;

// What a table can hold. Rows are shared and never changed once the tables are loaded: a reload replaces them
// while battles and screens go on with the old ones.
struct DesignRow {
    virtual ~DesignRow() = default;
};

// A record that is filled from a row.
struct IParseData : DesignRow {
    virtual void ParseData(const Row& row) = 0;
};

template<class T>
using Rows = std::vector<std::shared_ptr<const T>>;

// A table of plain numbers or texts, and one that holds a list in every row.
template<class T>
struct ValueRow : DesignRow {
    explicit ValueRow(T given) : value(std::move(given)) {}
    T value;
};
template<class T>
struct ListRow : DesignRow {
    Rows<T> rows;
};

// All design tables by their key.
class LocalDatas {
public:
    template<class List>
    void SetLocalData(const List& list, LocalDataType type) {
        m_tables[type] = Rows<DesignRow>(list.begin(), list.end());
    }
    // The row at a position as a T. None, and a line in the log, when there is no such row or it is something else.
    template<class T>
    std::shared_ptr<const T> GetLocalData(LocalDataType type, int index) const {
        const std::shared_ptr<const DesignRow>* row = Find(type, index);
        if (!row) return nullptr;
        auto found = std::dynamic_pointer_cast<const T>(*row);
        if (!found) LogWrongClass(type, index);
        return found;
    }
    // Every row as a T; empty, and a line in the log, when there is no such table.
    template<class T>
    Rows<T> GetAllLocalData(LocalDataType type) const {
        Rows<T> list;
        if (const Rows<DesignRow>* table = Find(type)) {
            list.reserve(table->size());
            for (const auto& row : *table)
                if (auto found = std::dynamic_pointer_cast<const T>(row)) list.push_back(std::move(found));
                else return LogWrongClass(type, int(list.size())), Rows<T>();
        }
        return list;
    }
    // From a table of plain values; the default for a row that is not there.
    template<class T>
    T GetLocalValue(LocalDataType type, int index) const {
        const auto row = GetLocalData<ValueRow<T>>(type, index);
        return row ? row->value : T();
    }
    int RowCount(LocalDataType type) const;
    bool HasLocalData(LocalDataType type) const { return m_tables.contains(type); }

private:
    const Rows<DesignRow>* Find(LocalDataType type) const;
    const std::shared_ptr<const DesignRow>* Find(LocalDataType type, int index) const;
    static void LogWrongClass(LocalDataType type, int index);
    std::unordered_map<LocalDataType, Rows<DesignRow>> m_tables;
};
