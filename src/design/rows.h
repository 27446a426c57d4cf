#pragma once
#include <memory>
#include <string>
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
