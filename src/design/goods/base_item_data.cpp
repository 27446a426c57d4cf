#include "base_item_data.h"

#include "design/table.h"

void BaseItemData::ParseData(const Row& row) {
    const auto read = [&](const char* column, int& number) {  // a line that ends before its type would give gems
        if (row.HasColumn(column)) number = row.ReadRequired<int>(column);
    };
    read("id", id), read("quantity", quantity), read("type", type);
}

void ReadItem(const Row& row, std::string_view column, BaseItemData& item) {
    std::vector<int> numbers;
    row.ReadList(column, numbers);
    if (numbers.empty()) return;
    if (numbers.size() != 3) row.ThrowError(column, "id, quantity and type like 5@100@0");
    item.SetData(numbers[0], numbers[1], numbers[2]);
}
