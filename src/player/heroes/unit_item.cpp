#include "unit_item.h"

void UnitItem::DescribeSaved(SavedFields& saved) {
    BaseItem::DescribeSaved(saved);
    saved("u", unlock);
    saved.WriteOnly("IsUnlock", IsUnlock());
}

void UnitItem::InsertData(const BaseItem* stored) {
    BaseItem::InsertData(stored);
    if (const auto* unit = dynamic_cast<const UnitItem*>(stored)) unlock = unit->unlock;
}
