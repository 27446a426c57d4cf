#pragma once
#include "base/types/vip_buff_type.h"
#include "base_item_data.h"

// One thing that a VIP level makes better.
class VipBuffItemData : public BaseItemData {
public:
    bool IsRatio = false;   // a percentage of what it changes
    bool IsReduce = false;  // less is better
    VipBuffType BuffType = VipBuffType::None;
    float ValuePercent = 0;  // as written
    void ParseData(const Row& row) override;
    float Value() const { return IsRatio ? ValuePercent / 100 : ValuePercent; }
    float Apply(float base) const { return base + (IsReduce ? -1 : 1) * Value() * (IsRatio ? base : 1); }
};

// A VIP level; its position is the level.
class VipItemData : public BaseItemData {
public:
    float VipPoint = 0;        // points that it needs
    std::vector<int> BuffsId;  // rows of the buffs
    Rows<VipBuffItemData> buffs;
    void ParseData(const Row& row) override;
    void AddData(const Row& row) override;
    const VipBuffItemData* GetBuff(VipBuffType type) const;  // or none
};
