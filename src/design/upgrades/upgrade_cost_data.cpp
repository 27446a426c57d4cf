/*
 * Rebuilds a row's five star prices, so that list position equals level column number.
 */
#include "upgrade_cost_data.h"

#include "design/table.h"

void UpgradeCostData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    stars.clear();
    for (const char* column : {"level_0", "level_1", "level_2", "level_3", "level_4"})
        stars.push_back(row.ReadRequired<int>(column));
}
