#pragma once
#include <memory>
#include <string>
#include <vector>

class Row;

// Base class of rows in design tables. Rows are shared and immutable after loading. A reload creates new rows, while
// battles and screens continue with the old ones.
struct DesignRow {
    virtual ~DesignRow() = default;
};

// A record that is read from a line of a table.
struct IParseData : DesignRow {
    virtual void ParseData(const Row& row) = 0;
};

template<class T>
using Rows = std::vector<std::shared_ptr<const T>>;

// Rows with a single number or text, and rows with a list.
template<class T>
struct ValueRow : DesignRow {
    explicit ValueRow(T given) : value(std::move(given)) {}
    T value;
};
template<class T>
struct ListRow : DesignRow {
    Rows<T> rows;
};
