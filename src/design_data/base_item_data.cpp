/*
 * Reads the id, quantity and type that item rows share.
 */
#include "base_item_data.h"

#include "table.h"

void BaseItemData::ParseData(const Row& row) {
    row.Read("id", Id);
    row.Read("quantity", Quantity);
    row.Read("type", _type);
}
