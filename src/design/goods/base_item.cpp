#include "base_item.h"

#include "base_item_data.h"
#include "design/table.h"

BaseItem::BaseItem(const BaseItemData& row) : id(row.id), quantity(row.quantity), type(row.Type()) {}
void BaseItem::CopyFromData(const BaseItemData& row) { *this = BaseItem(row); }

void BaseItem::ParseData(const Row& row) {
    row.Read("id", id);
    row.Read("quantity", quantity);
    row.Read("type", type);
}

void BaseItem::ApplyStored(const BaseItem* stored) {
    if (stored) *this = *stored;
}
