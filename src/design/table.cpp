#include "table.h"

#include <charconv>
#include <cmath>
#include <filesystem>
#include <fstream>

std::string Table::folder = "content/tables";

static std::string PathOf(const std::string& name) { return Table::folder + "/" + name + ".csv"; }

static std::string_view Trim(std::string_view text, std::string_view characters = " \t") {
    const size_t first = text.find_first_not_of(characters);
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(characters) - first + 1);
}

bool Table::Exists(const std::string& name) { return std::filesystem::exists(PathOf(name)); }

std::vector<std::string> Table::Names() {
    std::vector<std::string> names;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".csv")
            names.push_back(entry.path().lexically_relative(folder).replace_extension().generic_string());
    std::ranges::sort(names);
    return names;
}

Table Table::Open(const std::string& name) {
    std::ifstream file(PathOf(name), std::ios::binary | std::ios::ate);
    if (!file) throw TableError(PathOf(name) + ": missing");
    std::string text(size_t(file.tellg()), 0);
    file.seekg(0).read(text.data(), std::streamsize(text.size()));
    if (!file) throw TableError(PathOf(name) + ": cannot be read");
    constexpr std::string_view kMark = "\xEF\xBB\xBF";  // some programs begin UTF-8 files with it
    if (text.starts_with(kMark)) text.erase(0, kMark.size());
    const bool isCut = !text.ends_with('\n');
    Table table(name, std::move(text));
    if (isCut) table.ThrowError(table.m_lastLine, "the file ends within this line, without a line break");
    if (table.m_columns[0].find_first_of(";\t\"") != std::string_view::npos)
        table.ThrowError(1, "expected the names of columns, with commas between them and without quotes");
    return table;
}

Table::Table(std::string name, std::string text) : m_name(std::move(name)), m_text(text.begin(), text.end()) {
    std::string_view rest(m_text.data(), m_text.size());
    m_cells.reserve(m_text.size() / 4);
    for (size_t number = 1; !rest.empty(); ++number) {
        m_lastLine = number;
        const size_t end = rest.find_first_of("\n\r");
        std::string_view line = rest.substr(0, end);
        const bool isCrLf = end != rest.npos && rest.substr(end, 2) == "\r\n";
        rest = end == rest.npos ? std::string_view() : rest.substr(end + 1 + isCrLf);
        if (number > 1 && (line.empty() || line[0] == ',')) {
            if (m_ignoredLine == 0 && !Trim(line, ", ").empty()) m_ignoredLine = number;
            continue;
        }
        const size_t first = m_cells.size();
        for (bool isLast = false; !isLast;) {
            const size_t comma = line.find(',');
            const std::string_view cell = line.substr(0, comma);
            if (number == 1) m_columns.push_back(cell);
            else if (m_cells.size() - first < m_columns.size()) m_cells.push_back(Trim(cell, "\""));
            else if (!Trim(cell).empty() && m_overlongLine == 0) m_overlongLine = number;
            isLast = comma == line.npos;
            if (!isLast) line.remove_prefix(comma + 1);
        }
        if (number > 1) m_lines.push_back({first, m_cells.size() - first, number});
    }
    // Spreadsheet programs fill up all short lines with empty cells. A single one was forgotten by the author.
    std::vector<Line> shortLines = m_lines;
    size_t emptyEnds = 0;
    for (Line& line : shortLines)
        for (; line.count > 0 && m_cells[line.first + line.count - 1].empty(); --line.count) ++emptyEnds;
    if (emptyEnds > 1) m_lines = std::move(shortLines);
    m_isColumnRead.resize(m_columns.size());
}

int Table::Find(std::string_view column) const {
    const size_t count = m_columns.size();
    for (size_t tried = 0; tried < count; ++tried) {
        const size_t index = m_next + tried < count ? m_next + tried : m_next + tried - count;
        if (m_columns[index] != column) continue;
        m_next = index;  // the next call often asks for the same column
        m_isColumnRead[index] = true;
        return int(index);
    }
    return -1;
}

Row Table::First() const {
    CheckSize(1);
    return (*this)[0];
}

void Table::ThrowError(size_t line, const std::string& problem) const {
    throw TableError(PathOf(m_name) + ":" + std::to_string(line) + ": " + problem);
}

void Table::CheckColumns() const {
    if (m_overlongLine > 0) ThrowError(m_overlongLine, "more cells than columns");
    for (size_t i = 0; i < m_columns.size() && !m_lines.empty(); ++i)
        if (!m_isColumnRead[i]) ThrowError(1, "unknown column \"" + std::string(m_columns[i]) + "\"");
}

void Table::CheckFirstCells() const {
    if (m_ignoredLine > 0) ThrowError(m_ignoredLine, "the first cell is empty, so that the game ignores the line");
}

void Table::CheckFullLines() const {
    for (const Line& line : m_lines)
        if (line.count < m_columns.size())
            ThrowError(line.number,
                       "expected " + std::to_string(m_columns.size()) + " cells, found " + std::to_string(line.count));
}

void Table::CheckSize(size_t minRows, size_t rows) const {
    if (rows < minRows)
        ThrowError(m_lines.empty() ? 1 : m_lines.back().number,
                   "expected at least " + std::to_string(minRows) + " rows, found " + std::to_string(rows));
}

const std::string_view* Row::Find(std::string_view column) const {
    const int index = m_table->Find(column);
    return index >= 0 && size_t(index) < m_line->count ? &m_table->m_cells[m_line->first + size_t(index)] : nullptr;
}

bool Row::HasColumn(std::string_view column) const { return m_table->Find(column) >= 0; }

bool Row::Has(std::string_view column) const { return Find(column) != nullptr; }

std::string_view Row::Cell(std::string_view column) const {
    const std::string_view* cell = Find(column);
    return cell ? *cell : std::string_view();
}

std::string Row::Location() const { return PathOf(m_table->Name()) + ":" + std::to_string(LineNumber()); }

void Row::ThrowError(std::string_view column, const std::string& expected) const {
    const std::string_view* cell = Find(column);
    m_table->ThrowError(m_line->number, std::string(column) + ": expected " + expected + ", found " +
                                            (cell ? "\"" + std::string(*cell) + "\"" : "none"));
}

template<class T>
static bool ParseNumber(std::string_view text, T& value) {
    text = Trim(text);
    if (text.starts_with('+')) text.remove_prefix(1);
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size();
}

void Row::Parse(std::string_view column, std::string_view cell, int& value) const {
    if (!ParseNumber(cell, value)) ThrowError(column, "a whole number");
}
void Row::Parse(std::string_view column, std::string_view cell, long long& value) const {
    if (!ParseNumber(cell, value)) ThrowError(column, "a whole number");
}
void Row::Parse(std::string_view column, std::string_view cell, float& value) const {
    if (!ParseNumber(cell, value) || !std::isfinite(value)) ThrowError(column, "a number");  // from_chars accepts "nan"
}
void Row::Parse(std::string_view column, std::string_view cell, bool& value) const {
    const std::string_view text = Trim(cell);
    const auto is = [&](std::string_view word) {
        return std::equal(text.begin(), text.end(), word.begin(), word.end(),
                          [](char a, char b) { return std::tolower(static_cast<unsigned char>(a)) == b; });
    };
    value = is("true");
    if (!value && !is("false")) ThrowError(column, "True or False");
}
void Row::Parse(std::string_view column, std::string_view cell, std::string& value) const {
    value = Trim(cell);
    if (value.empty()) ThrowError(column, "a text");
    for (char& c : value)
        if (c == '|' || c == ';') c = ',';
}

void Row::ReadPercent(std::string_view column, float& field) const {
    if (!Has(column)) return;
    Read(column, field);
    field /= 100;
}
