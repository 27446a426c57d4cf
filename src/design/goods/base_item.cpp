#include "base_item.h"

#include "base_item_data.h"
#include "design/table.h"
#include "engine/log.h"

BaseItem::BaseItem(const BaseItemData& row) : Id(row.Id), Quantity(row.Quantity), Type(row.Type()) {}
void BaseItem::SetData(const BaseItemData* row) {
    if (row) BaseItem::ParseFromData(*row);
}
void BaseItem::ParseFromData(const BaseItemData& row) { Id = row.Id, Quantity = row.Quantity, Type = row.Type(); }
void BaseItem::ParseData(const Row& row) { row.Read("id", Id), row.Read("quantity", Quantity), row.Read("type", Type); }

void BaseItem::InsertData(const BaseItem* stored) {
    if (stored) Id = stored->Id, Quantity = stored->Quantity, Type = stored->Type;
}
void BaseItem::AddData(const BaseItem&) { Engine::LogError("[BaseItem] Not implement"); }
void BaseItem::AddData(const Row&) { Engine::LogError("[BaseItem] Not implement"); }
