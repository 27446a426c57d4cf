#pragma once
#include "design/goods/base_item_data.h"
#include "design/goods/group_item_data.h"
#include "design_tables.h"
#include "table.h"

#include <functional>
#include <set>

// Functions that turn the lines of a table into rows. Rows are mutable until the table is complete.
template<class T>
using MutableRows = std::vector<std::shared_ptr<T>>;

// ---- Lines to rows

template<class T>
MutableRows<T> ReadEach(const Table& table) {  // one row per line; every line must be complete
    table.CheckFullLines();
    MutableRows<T> list;
    list.reserve(table.Size());
    for (const Row row : table) list.emplace_back(std::make_shared<T>())->ParseData(row);
    return list;
}

// Reports a further line of a row whose type ignores AddData. Otherwise the line would be lost.
template<class T>
void CheckFurtherLine(const Row& line, const char* column, const char* expected) {
    if constexpr (std::is_same_v<decltype(&T::AddData), decltype(&BaseItemData::AddData)>)
        line.ThrowError(column, expected);
}

// Lines with the same "item_id" make one row, at that index. Calls ParseData for the first line and AddData for each.
template<class T>
MutableRows<T> ReadItems(const Table& table, const std::function<std::shared_ptr<T>(int id)>& make = {}) {
    MutableRows<T> list;
    std::set<int> known;
    for (const Row row : table) {
        int id = 0, type = 0;
        row.Read("item_id", id);
        row.Read("item_type", type);
        if (id < 0) row.ThrowError("item_id", "a number from 0");
        const bool isNew = known.insert(id).second;
        if (id < int(list.size())) {
            constexpr const char* expected = "a higher number than in all earlier lines";
            if (isNew) row.ThrowError("item_id", expected);  // an empty row fills the gap, and would have no price
            CheckFurtherLine<T>(row, "item_id", expected);
        }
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

// Lines with the same number in a column make one row. Rows are in the order of their first lines.
template<class T>
MutableRows<T> ReadGroups(const Table& table, const char* column) {
    MutableRows<T> list;
    std::map<int, std::shared_ptr<T>> known;
    for (const Row row : table) {
        std::shared_ptr<T>& item = known[row.ReadRequired<int>(column)];
        if (!item) {
            item = list.emplace_back(std::make_shared<T>());
            item->ParseData(row);
        } else CheckFurtherLine<T>(row, column, "a number that no earlier line has");
        item->AddData(row);
    }
    return list;
}

// ---- Opening tables

// Opens a table and returns the result of `read`. Throws if the table is too short or has columns that `read` ignores.
template<class Read>
auto ReadChecked(const std::string& name, const Read& read, size_t minRows = 1) {
    const Table table = Table::Open(name);
    table.CheckSize(minRows);
    auto result = read(table);
    if constexpr (requires { result.size(); }) table.CheckSize(minRows, result.size());
    table.CheckColumns();
    return result;
}
template<class T>
std::shared_ptr<T> ReadFirst(const std::string& name) {  // for tables with one row
    return ReadChecked(name, ReadEach<T>).front();
}
std::vector<std::string> NumberedTables(const std::string& folder);  // folder/0, folder/1 and so on; throws if empty

// ---- Readers for DesignTable; `steps` change the rows before they become final

template<class T>
using TableReader = std::function<Rows<T>(const Table&)>;
template<class T, class Read, class... Steps>
TableReader<T> ReadWithSteps(Read read, Steps... steps) {
    return [=](const Table& table) {
        MutableRows<T> list = read(table);
        (steps(list), ...);
        return Rows<T>(list.begin(), list.end());
    };
}
template<class T, class... Steps>
auto EachLine(Steps... steps) {
    return ReadWithSteps<T>(ReadEach<T>, steps...);
}
template<class T, class... Steps>
auto ItemsById(Steps... steps) {
    return ReadWithSteps<T>([](const Table& table) { return ReadItems<T>(table); }, steps...);
}
template<class T, class... Steps>
auto GroupsBy(const char* column, Steps... steps) {
    return ReadWithSteps<T>([=](const Table& table) { return ReadGroups<T>(table, column); }, steps...);
}
template<class T>
TableReader<ValueRow<T>> ValueColumn(const char* column) {  // rows with one value each
    return [=](const Table& table) {
        Rows<ValueRow<T>> list;
        for (const Row row : table) list.push_back(std::make_shared<ValueRow<T>>(row.ReadRequired<T>(column)));
        return list;
    };
}

// Lines with the same "group_id" make one row with a list of items, such as the quests of one day.
template<class T>
TableReader<GroupItemData<T>> GroupedItems() {
    return ReadWithSteps<GroupItemData<T>>([](const Table& table) {
        MutableRows<GroupItemData<T>> groups;
        std::map<std::pair<int, int>, std::shared_ptr<T>> items;
        for (const Row row : table) {
            const int group = row.ReadRequired<int>("group_id"), id = row.ReadRequired<int>("item_id");
            if (group < 0 || group > int(groups.size())) row.ThrowError("group_id", "this group or the next one");
            if (group == int(groups.size())) groups.push_back(std::make_shared<GroupItemData<T>>());
            auto& item = items[{group, id}];
            if (!item) {
                item = std::make_shared<T>();
                item->ParseData(row);
                item->SetId(id);
                item->SetType(row.ReadRequired<int>("item_type"));
                groups[size_t(group)]->itemData.push_back(item);
            }
            item->AddData(row);
        }
        return groups;
    });
}

template<class T>
using FolderReader = std::function<Rows<T>(const std::string& folder)>;
// Reads the tables of a folder, "0.csv" and so on. Each becomes a row with a list.
template<class T>
FolderReader<ListRow<T>> FolderTables(TableReader<T> read) {
    return [=](const std::string& folder) {
        Rows<ListRow<T>> lists;
        for (const std::string& name : NumberedTables(folder)) {
            const auto list = std::make_shared<ListRow<T>>();
            list->rows = ReadChecked(name, read);
            lists.push_back(list);
        }
        return lists;
    };
}

// ---- Steps for the readers

inline auto SetItemTypes(ItemType type) {
    return [=](auto& list) {
        for (const auto& item : list) item->SetItemType(type);
    };
}
// Removes rows whose list `member` is empty, such as those for ids that a table skips.
template<class Member>
auto RemoveEmpty(Member member) {
    return [=](auto& list) { std::erase_if(list, [&](const auto& item) { return ((*item).*member).empty(); }); };
}
