#include "stat_limits.h"

#include "base/build_settings.h"
#include "design/goods/vip_service.h"

float StatLimits::ClampStat(StatType type, float value) {
    switch (type) {
        case StatType::HEALTH:
            return ClampHealth(value);
        case StatType::MOVE_SPEED:
            return ClampMoveSpeed(value);
        case StatType::ATTACK_SPEED:
            return ClampAttackInterval(value);
        case StatType::DAMAGE:
            return ClampDamage(value);
        case StatType::TIME_RESPAWN:
            return ClampRespawnTime(value);
        case StatType::SKILL_COOLDOWN:
            return ClampCooldownReduction(value);
        default:
            return value;
    }
}

StatValueType StatLimits::GetStatValueType(StatType type) {
    switch (type) {
        case StatType::HEALTH:
            return StatValueType::HP;
        case StatType::MOVE_SPEED:
            return StatValueType::MOVE_SPEED;
        case StatType::ATTACK_SPEED:
            return StatValueType::ATTACK_SPEED;
        case StatType::ARMOR:
            return StatValueType::DEFENSE;
        case StatType::RESISTANCE:
            return StatValueType::RESISTANCE;
        case StatType::DAMAGE:
            return StatValueType::ATTACK_DAMAGE;
        case StatType::CRIT_RATE:
            return StatValueType::CRIT_RATE;
        case StatType::CRIT_DAMAGE:
            return StatValueType::CRIT_DAMAGE;
        case StatType::LIFE_STEAL:
            return StatValueType::LIFE_STEAL;
        case StatType::ATTACK_RANGE:
            return StatValueType::ATTACK_RANGE;
        case StatType::HP_REGEN:
            return StatValueType::HP_REGEN;
        case StatType::TIME_RESPAWN:
            return StatValueType::RESPAWN_TIME;
        case StatType::SKILL_COOLDOWN:
            return StatValueType::SKILL_COOLDOWN;
    }
    return StatValueType::NONE;
}

float StatLimits::GetLevelUpExp(int level) {
    const float next = float(level + 1);
    return level < 1 ? 0 : 2 * next * next * next * next;
}

float StatLimits::LevelProgress(int level, double exp) {
    if (level >= BuildSettings::Instance().limitMaxLevelHero) return 1;
    const float from = GetLevelUpExp(level - 1), to = GetLevelUpExp(level);
    return to > from ? std::clamp((float(exp) - from) / (to - from), 0.0f, 1.0f) : 0;
}

int StatLimits::GetLevelUpPrice(float price, float remainingExpFraction) {
    return int(std::nearbyint(VipService::WithBuff(price * remainingExpFraction, VipBuffType::ReduceUpgradeHero)));
}
