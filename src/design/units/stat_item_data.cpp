#include "stat_item_data.h"

#include "design/table.h"
#include "stat_limits.h"

void StatItemLocalData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    StatType = ::StatType(_type);
    int percent = 0, base = 0;
    row.Read("is_percent", percent);
    row.Read("is_apply_base", base);
    row.Read("value", Value);
    IsRatio = percent > 0;
    IsApplyBase = base > 0;
    if (IsRatio) Value /= 100;
}

StatValueItem StatItemLocalData::GetValue() const {
    return {Value, IsRatio, StatLimits::GetStatValueType(StatType), Value};
}
