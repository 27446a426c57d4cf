#pragma once
#include <algorithm>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// A table that cannot be used: its file and line, and what was expected there.
struct TableError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class Row;

// A text with one line of column names and one line a row. Cells are cut at every comma, there are no quotes;
// a comma inside a cell is written as | or ;. A line whose first cell is empty does not count.
class Table {
public:
    static std::string folder;  // of all tables; set by the program

    static Table Open(const std::string& name);  // "EnemyDataLoader/enemy": without folder and ending
    static bool Exists(const std::string& name);
    static std::vector<std::string> Names();  // of all in the folder and below
    Table(std::string name, std::string text);
    Table(Table&&) = default;

    size_t Size() const { return m_lines.size(); }
    Row operator[](size_t index) const;
    Row First() const;  // refuses a table without rows
    class Iterator;
    Iterator begin() const;
    Iterator end() const;

    const std::string& Name() const { return m_name; }
    const std::vector<std::string_view>& Columns() const { return m_columns; }
    void CheckColumns() const;    // refuses a column that nobody asked for: a misspelt name
    void CheckFullLines() const;  // refuses a line with fewer cells than there are columns
    void CheckSize(size_t minRows) const;
    [[noreturn]] void ThrowError(size_t line, const std::string& problem) const;

private:
    friend class Row;
    struct Line {
        size_t first, count, number;  // cells, and the line's number in the file
    };
    int Find(std::string_view column) const;

    std::string m_name;
    std::vector<char> m_text;  // stays in place when the table moves: all cells point into it
    std::vector<std::string_view> m_columns, m_cells;
    std::vector<Line> m_lines;
    size_t m_end = 1;           // number of the last line
    size_t m_overlongLine = 0;  // the first line with more cells than columns
    mutable std::vector<bool> m_isColumnRead;
    mutable size_t m_next = 0;  // columns are mostly asked for in their order
};

// One line of a table, read by the names of the columns. What the line does not hold leaves the field alone.
class Row {
public:
    bool Has(std::string_view column) const;               // the line has this cell, if only an empty one
    std::string_view Cell(std::string_view column) const;  // as written; empty without one

    template<class T>
    void Read(std::string_view column, T& field) const {  // a cell that is there holds a value
        if (const std::string_view* cell = Find(column)) Parse(column, *cell, field);
    }
    template<class T>
    void ReadIfFilled(std::string_view column, T& field) const {  // an empty cell is as good as none
        if (const std::string_view* cell = Find(column); cell && !cell->empty()) Parse(column, *cell, field);
    }
    template<class T>
    T ReadRequired(std::string_view column) const {  // the cell must be there
        const std::string_view* cell = Find(column);
        if (!cell) ThrowError(column, "a cell");
        T value{};
        Parse(column, *cell, value);
        return value;
    }
    void ReadPercent(std::string_view column, float& field) const;  // 25 is a quarter; may be empty
    // "3@7@12" and the like
    template<class T>
    void ReadList(std::string_view column, std::vector<T>& list, char separator = '@') const {
        for (std::string_view rest = Cell(column); !rest.empty();) {
            const std::string_view part = rest.substr(0, rest.find(separator));
            if (!part.empty()) Parse(column, part, list.emplace_back());
            rest.remove_prefix(std::min(part.size() + 1, rest.size()));
        }
    }

    size_t LineNumber() const { return m_line->number; }  // in its file
    std::string Location() const;                         // "content/tables/EnemyDataLoader/enemy.csv:12"
    const Table& GetTable() const { return *m_table; }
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
    Iterator& operator++() { return ++m_index, *this; }
    bool operator!=(const Iterator& other) const { return m_index != other.m_index; }

private:
    const Table* m_table;
    size_t m_index;
};
inline Row Table::operator[](size_t index) const { return {*this, m_lines[index]}; }
inline Table::Iterator Table::begin() const { return {*this, 0}; }
inline Table::Iterator Table::end() const { return {*this, m_lines.size()}; }
