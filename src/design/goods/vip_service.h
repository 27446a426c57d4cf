#pragma once
#include "base/types/vip_buff_type.h"

class VipBuffItemData;

// The VIP levels: how many points they need, and what they make better.
class VipService {
public:
    static inline float (*playersLevel)() = nullptr;  // told by whoever keeps his points

    static int GetVip(float vipPoint);    // the highest level that these points reach
    static float GetVipPoint(float vip);  // what a level needs

    static float WithBuff(float base, VipBuffType type);  // with the player's buff of this kind
    static float GetRespawnTimeReduce() { return GetBuffValue(VipBuffType::ReduceTimeReviveHero); }
    static float GetBuffValue(VipBuffType type);  // as its table has it

    // Two buffs belong to no level; these give the extra alone.
    static bool CheckBuffTypeNotIncludeVip(VipBuffType type) {
        return type == VipBuffType::BonusFirstByShop || type == VipBuffType::SpecialOffer;
    }
    static float GetValueBonusOther(float base, VipBuffType type);

private:
    static const VipBuffItemData* CurrentBuff(VipBuffType type);
};
