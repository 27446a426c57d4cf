#include "vip_service.h"

#include "shop_tables.h"

#include <cmath>

int VipService::LevelAt(float vipPoint) {
    const auto& levels = Tables::vipLevels.All();
    for (int level = int(levels.size()) - 1; level > 0; --level)
        if (levels[size_t(level)]->requiredPoints <= vipPoint) return level;
    return 0;
}

float VipService::PointsForLevel(float vip) {
    const auto& levels = Tables::vipLevels.All();
    for (int level = int(levels.size()) - 1; level >= 0; --level)
        if (float(level) <= vip) return levels[size_t(level)]->requiredPoints;
    return 0;
}

const VipBuffItemData* VipService::FindBuff(VipBuffType type) {
    const auto& levels = Tables::vipLevels.All();
    const auto level = size_t(getPlayerLevel ? std::nearbyint(getPlayerLevel()) : 0);
    return level < levels.size() ? levels[level]->GetBuff(type) : nullptr;
}

float VipService::WithBuff(float base, VipBuffType type) {
    const VipBuffItemData* buff = FindBuff(type);
    return buff ? buff->Apply(base) : base;
}

float VipService::GetBuffValue(VipBuffType type) {
    const VipBuffItemData* buff = FindBuff(type);
    return buff ? buff->tableValue : 0;
}

float VipService::GetExtraValue(float base, VipBuffType type) {
    for (const auto& buff : Tables::vipBuffs) {
        if (buff->buffType != type) continue;
        if (!buff->isRatio) return buff->Value();
        // The table gives the special offer with the base: 120 percent are 20 percent more.
        return type == VipBuffType::SpecialOffer ? (buff->Value() - 1) * base : buff->Value() * base;
    }
    return 0;
}
