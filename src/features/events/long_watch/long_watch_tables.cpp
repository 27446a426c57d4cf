#include "long_watch_tables.h"

static MutableRows<SaleBundleItemData> ReadWithConditions(const Table& table) {
    auto bundles = ReadItems<SaleBundleItemData>(table);
    for (const Row row : table) {
        if (row.Cell("condition_type").empty()) continue;
        auto condition = std::make_shared<SaleBundleConditionData>();
        condition->ParseData(row);
        bundles[size_t(row.ReadRequired<int>("item_id"))]->conditions.push_back(condition);
    }
    return bundles;
}

TableReader<SaleBundleItemData> WithConditions() { return ReadWithSteps<SaleBundleItemData>(ReadWithConditions); }
