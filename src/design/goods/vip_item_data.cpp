#include "vip_item_data.h"

#include "design/table.h"

void VipBuffItemData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    int ratio = 0, reduce = 0;
    row.Read("is_ratio", ratio);
    row.Read("is_redure", reduce);
    IsRatio = ratio > 0;
    IsReduce = reduce > 0;
    row.Read("buff_type", BuffType);
    row.Read("value", ValuePercent);
}

void VipItemData::ParseData(const Row& row) { BaseItemData::ParseData(row); }

void VipItemData::AddData(const Row& row) { row.ReadList("item_buff_id", BuffsId); }

const VipBuffItemData* VipItemData::GetBuff(VipBuffType type) const {
    for (const auto& buff : buffs)
        if (buff->BuffType == type) return buff.get();
    return nullptr;
}
