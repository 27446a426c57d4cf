#pragma once
#include "base/types/vip_buff_type.h"
#include "base_item_data.h"

class VipBuffItemData : public BaseItemData {
public:
    bool isRatio = false;   // the value is a percentage of the changed number
    bool isReduce = false;  // the bonus lowers the number
    VipBuffType buffType = VipBuffType::None;
    float tableValue = 0;  // a percentage if isRatio
    void ParseData(const Row& row) override;
    float Value() const { return isRatio ? tableValue / 100 : tableValue; }
    float Apply(float base) const { return base + (isReduce ? -1 : 1) * Value() * (isRatio ? base : 1); }
};

// A VIP level. Its index in the table is the level.
class VipLevelData : public BaseItemData {
public:
    float requiredPoints = 0;
    std::vector<int> buffsId;  // indexes in Tables::vipBuffs
    Rows<VipBuffItemData> buffs;
    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
    const VipBuffItemData* GetBuff(VipBuffType type) const;  // or null
};
