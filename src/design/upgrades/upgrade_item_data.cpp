/*
 * Collects the prices of those level columns the row has, closing up over absent ones.
 */
#include "upgrade_item_data.h"

#include "design/table.h"

void UpgradeItemData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    list.clear();
    for (const char* column : {"level_0", "level_1", "level_2", "level_3", "level_4"})
        if (row.Has(column)) list.push_back(row.Need<int>(column));
}
