#include "stat_change.h"

#include "design/table.h"
#include "stat_limits.h"

void StatBuffData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    statType = ::StatType(type);
    if (type < 0 || statType > ::StatType::SKILL_COOLDOWN) row.ThrowError("type", "a number of StatType");
    int percent = 0, base = 0;
    row.Read("is_percent", percent);
    row.Read("is_apply_base", base);
    row.Read("value", value);
    isRatio = percent > 0;
    isApplyBase = base > 0;
    if (isRatio) value /= 100;
}

StatChange StatBuffData::GetValue() const { return {value, isRatio, StatLimits::GetStatValueType(statType)}; }
