#include "vip_level_data.h"

#include "design/table.h"

void VipBuffItemData::ParseData(const Row& row) {
    BaseItemData::ParseData(row);
    int ratio = 0, reduce = 0;
    row.Read("is_ratio", ratio);
    row.Read("is_redure", reduce);
    isRatio = ratio > 0;
    isReduce = reduce > 0;
    row.Read("buff_type", buffType);
    row.Read("value", tableValue);
}

void VipLevelData::ParseData(const Row& row) { BaseItemData::ParseData(row); }

void VipLevelData::AddData(const Row& row) { buffsId.push_back(row.ReadRequired<int>("item_buff_id")); }

const VipBuffItemData* VipLevelData::GetBuff(VipBuffType type) const {
    for (const auto& buff : buffs)
        if (buff->buffType == type) return buff.get();
    return nullptr;
}
