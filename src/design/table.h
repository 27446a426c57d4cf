#pragma once
#include <algorithm>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// A fault in a table. The message names file and line, and what was expected there.
struct TableError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class Row;

// A CSV file: the first line has the column names, each other line is a row. Every comma separates cells, even inside
// quotes; write | or ; for a comma in a text. Lines with an empty first cell are ignored. So are the empty cells with
// which spreadsheet programs fill up short lines.
class Table {
public:
    static std::string folder;  // the root of all tables; set by the program

    static Table Open(const std::string& name);  // relative to `folder`, without ".csv": "EnemyDataLoader/enemy"
    static bool Exists(const std::string& name);
    static std::vector<std::string> Names();  // of all tables, including subfolders
    Table(std::string name, std::string text);
    Table(Table&&) = default;

    size_t Size() const { return m_lines.size(); }
    Row operator[](size_t index) const;
    Row First() const;  // throws if the table has no rows
    class Iterator;
    Iterator begin() const;
    Iterator end() const;

    const std::string& Name() const { return m_name; }
    const std::vector<std::string_view>& Columns() const { return m_columns; }
    void CheckColumns() const;  // throws if a line is too long, or if a column was never read: its name may be misspelt
    void CheckFullLines() const;   // throws if a line has fewer cells than columns
    void CheckFirstCells() const;  // throws if only the first cell of a line is empty, so that the line was ignored
    void CheckSize(size_t minRows) const { CheckSize(minRows, Size()); }
    void CheckSize(size_t minRows, size_t rows) const;  // for rows that consist of several lines
    [[noreturn]] void ThrowError(size_t line, const std::string& problem) const;

private:
    friend class Row;
    struct Line {
        size_t first, count, number;  // index of the first cell, count of cells, line number in the file
    };
    int Find(std::string_view column) const;

    std::string m_name;
    std::vector<char> m_text;  // not a string: cells point into it, and a moved vector keeps its memory
    std::vector<std::string_view> m_columns, m_cells;
    std::vector<Line> m_lines;
    size_t m_lastLine = 1;
    // The first line with text after the last column, and the first that has text, but not in its first cell. 0: none
    size_t m_overlongLine = 0, m_ignoredLine = 0;
    mutable std::vector<bool> m_isColumnRead;
    mutable size_t m_next = 0;  // where Find starts, since columns are usually read in order
};

// One line of a table. Values are read by column name. If the line ends before a column, the field stays unchanged. An
// empty cell is a fault, since the author may have forgotten it.
class Row {
public:
    bool HasColumn(std::string_view column) const;         // true also if the line ends before it
    bool Has(std::string_view column) const;               // true also for an empty cell
    std::string_view Cell(std::string_view column) const;  // the cell's text; empty if missing

    template<class T>
    void Read(std::string_view column, T& field) const {
        if (const std::string_view* cell = Find(column)) Parse(column, *cell, field);
    }
    template<class T>
    void ReadIfFilled(std::string_view column, T& field) const {  // for cells that may be empty; say why
        if (const std::string_view* cell = Find(column); cell && !cell->empty()) Parse(column, *cell, field);
    }
    template<class T>
    T ReadRequired(std::string_view column) const {  // throws if the cell is missing
        const std::string_view* cell = Find(column);
        if (!cell) ThrowError(column, "a cell");
        T value{};
        Parse(column, *cell, value);
        return value;
    }
    void ReadPercent(std::string_view column, float& field) const;  // reads 25 as 0.25
    // Reads a list such as "3@7@12". An empty part or cell is a fault, unless the list may have gaps.
    template<class T>
    void ReadList(std::string_view column, std::vector<T>& list, char separator = '@', bool hasGaps = false) const {
        std::string_view rest = Cell(column);
        for (bool isMore = Has(column); isMore;) {
            const std::string_view part = rest.substr(0, rest.find(separator));
            if (!part.empty() || !hasGaps) Parse(column, part, list.emplace_back());
            isMore = part.size() < rest.size();
            rest.remove_prefix(part.size() + isMore);
        }
    }

    size_t LineNumber() const { return m_line->number; }  // in the file
    std::string Location() const;                         // "content/tables/EnemyDataLoader/enemy.csv:12"
    [[noreturn]] void ThrowError(std::string_view column, const std::string& expected) const;

private:
    friend class Table;
    Row(const Table& table, const Table::Line& line) : m_table(&table), m_line(&line) {}
    const std::string_view* Find(std::string_view column) const;

    void Parse(std::string_view column, std::string_view cell, int& value) const;
    void Parse(std::string_view column, std::string_view cell, long long& value) const;
    void Parse(std::string_view column, std::string_view cell, float& value) const;
    void Parse(std::string_view column, std::string_view cell, bool& value) const;
    void Parse(std::string_view column, std::string_view cell, std::string& value) const;
    template<class E>
    requires std::is_enum_v<E>
    void Parse(std::string_view column, std::string_view cell, E& value) const {
        int number = 0;
        Parse(column, cell, number);
        value = E(number);
    }

    const Table* m_table;
    const Table::Line* m_line;
};

class Table::Iterator {
public:
    Iterator(const Table& table, size_t index) : m_table(&table), m_index(index) {}
    Row operator*() const { return (*m_table)[m_index]; }
    Iterator& operator++() {
        ++m_index;
        return *this;
    }
    bool operator!=(const Iterator& other) const { return m_index != other.m_index; }

private:
    const Table* m_table;
    size_t m_index;
};
inline Row Table::operator[](size_t index) const { return {*this, m_lines[index]}; }
inline Table::Iterator Table::begin() const { return {*this, 0}; }
inline Table::Iterator Table::end() const { return {*this, m_lines.size()}; }
