#pragma once
#include "base/types/vip_buff_type.h"

class VipBuffItemData;

// The VIP levels: how many points they need, and what they make better.
class VipService {
public:
    static inline float (*getPlayerLevel)() = nullptr;  // told by whoever keeps his points

    static int LevelAt(float vipPoint);      // the highest level that these points reach
    static float PointsForLevel(float vip);  // what a level needs

    static float WithBuff(float base, VipBuffType type);  // with the player's buff of this kind
    static float GetRespawnTimeReduction() { return GetBuffValue(VipBuffType::ReduceTimeReviveHero); }
    static float GetBuffValue(VipBuffType type);  // as its table has it

    // Two buffs belong to no level; these give the extra alone.
    static bool IsLevelIndependent(VipBuffType type) {
        return type == VipBuffType::BonusFirstByShop || type == VipBuffType::SpecialOffer;
    }
    static float GetExtraValue(float base, VipBuffType type);

private:
    static const VipBuffItemData* FindBuff(VipBuffType type);
};
