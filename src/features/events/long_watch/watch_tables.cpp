#include "watch_tables.h"

static Draft<SaleBundleItemData> ReadWithConditions(const Table& table) {
    auto bundles = ReadItems<SaleBundleItemData>(table);
    for (const Row row : table) {
        if (row.Cell("condition_type").empty()) continue;
        auto condition = std::make_shared<SaleBundleConditionData>();
        condition->ParseData(row);
        bundles[size_t(row.Need<int>("item_id"))]->conditions.push_back(condition);
    }
    return bundles;
}

TableReader<SaleBundleItemData> WithConditions() { return ReadThen<SaleBundleItemData>(ReadWithConditions); }
