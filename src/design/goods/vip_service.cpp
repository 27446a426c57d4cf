#include "vip_service.h"

#include "design/base_data.h"
#include "vip_item_data.h"

#include <cmath>

static Rows<VipItemData> Levels() { return BaseData::Instance().GetAllLocalData<VipItemData>(LocalDataType::VipItem); }

int VipService::GetVip(float vipPoint) {
    const auto levels = Levels();
    for (int level = int(levels.size()) - 1; level > 0; --level)
        if (levels[size_t(level)]->vipPoint <= vipPoint) return level;
    return 0;
}

float VipService::GetVipPoint(float vip) {
    const auto levels = Levels();
    for (int level = int(levels.size()) - 1; level >= 0; --level)
        if (float(level) <= vip) return levels[size_t(level)]->vipPoint;
    return 0;
}

const VipBuffItemData* VipService::CurrentBuff(VipBuffType type) {
    const auto levels = Levels();
    const auto level = size_t(playersLevel ? std::nearbyint(playersLevel()) : 0);
    return level < levels.size() ? levels[level]->GetBuff(type) : nullptr;
}

float VipService::GetValueBonus(float base, VipBuffType type) {
    const VipBuffItemData* buff = CurrentBuff(type);
    return buff ? buff->Apply(base) : base;
}

float VipService::GetPercentBonusCurrVip(VipBuffType type) {
    const VipBuffItemData* buff = CurrentBuff(type);
    return buff ? buff->valuePercent : 0;
}

float VipService::GetValueBonusOther(float base, VipBuffType type) {
    for (const auto& buff : BaseData::Instance().GetAllLocalData<VipBuffItemData>(LocalDataType::VipBuffItem)) {
        if (buff->buffType != type) continue;
        if (!buff->isRatio) return buff->Value();
        return type == VipBuffType::SpecialOffer ? (buff->Value() - 1) * base : buff->Value() * base;
    }
    return 0;
}
