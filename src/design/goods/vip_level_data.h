#pragma once
#include "base/types/vip_buff_type.h"
#include "base_item_data.h"

// One thing that a VIP level makes better.
class VipBuffItemData : public BaseItemData {
public:
    bool isRatio = false;   // a percentage of what it changes
    bool isReduce = false;  // less is better
    VipBuffType buffType = VipBuffType::None;
    float valuePercent = 0;  // as written
    void ParseData(const Row& row) override;
    float Value() const { return isRatio ? valuePercent / 100 : valuePercent; }
    float Apply(float base) const { return base + (isReduce ? -1 : 1) * Value() * (isRatio ? base : 1); }
};

// A VIP level; its position is the level.
class VipLevelData : public BaseItemData {
public:
    float requiredPoints = 0;  // points that it needs
    std::vector<int> buffsId;  // rows of the buffs
    Rows<VipBuffItemData> buffs;
    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
    const VipBuffItemData* GetBuff(VipBuffType type) const;  // or none
};
