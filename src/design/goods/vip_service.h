#pragma once
#include "base/types/vip_buff_type.h"

class VipBuffItemData;

// The required points and the bonuses of VIP levels.
class VipService {
public:
    static inline float (*getPlayerLevel)() = nullptr;  // set by the profile

    static int LevelAt(float vipPoint);      // the highest level that these points reach
    static float PointsForLevel(float vip);  // required for this level

    static float WithBuff(float base, VipBuffType type);  // applies the player's bonus of this type
    static float GetRespawnTimeReduction() { return GetBuffValue(VipBuffType::ReduceTimeReviveHero); }
    static float GetBuffValue(VipBuffType type);  // as in the table; 0 without this bonus

    // Two bonuses do not depend on the VIP level. GetExtraValue returns only the extra amount, without `base`.
    static bool IsLevelIndependent(VipBuffType type) {
        return type == VipBuffType::BonusFirstByShop || type == VipBuffType::SpecialOffer;
    }
    static float GetExtraValue(float base, VipBuffType type);

private:
    static const VipBuffItemData* FindBuff(VipBuffType type);
};
