#pragma once
#include "base/types/stat_type.h"

#include <algorithm>
#include <cmath>

// The limits that every stat keeps, whatever bonuses say. ClampHealthBonus tells how much of a bonus can be
// added: whoever adds it takes that much back.
namespace StatLimits {

constexpr float MIN_RESPAWN_TIME = 3, MIN_SKILL_COOLDOWN_TIME = 1, MIN_SKILL_COOLDOWN_REDUCE = 0.2f;  // seconds
constexpr float MAX_SKILL_COOLDOWN_REDUCTION_PERCENT = 0.7f;                                          // a fraction
constexpr float MIN_ATTACK_INTERVAL = 0.125f, MAX_ATTACK_INTERVAL = 8;  // seconds between two attacks: fastest, slowest
constexpr float MIN_MOVE_SPEED = 0.1f, MIN_DAMAGE = 1, MIN_HEALTH = 1;

inline float ClampAttackSpeed(float value) { return std::clamp(value, MIN_ATTACK_INTERVAL, MAX_ATTACK_INTERVAL); }
inline float ClampMovespeed(float value) { return std::max(value, MIN_MOVE_SPEED); }
inline float ClampDamage(float value) { return std::max(value, MIN_DAMAGE); }
inline float ClampHealth(float value) { return std::max(value, MIN_HEALTH); }
inline float ClampRespawnTime(float value) { return std::max(value, MIN_RESPAWN_TIME); }
inline float ClampSkillCooldownTime(float value) { return std::max(value, MIN_SKILL_COOLDOWN_TIME); }
inline float ClampSkillCooldownReductionPercent(float value) {
    return std::min(value, MAX_SKILL_COOLDOWN_REDUCTION_PERCENT);
}
inline float ClampSkillCooldownReduction(float value) { return std::max(value, MIN_SKILL_COOLDOWN_REDUCE); }
float ClampStat(StatType type, float value);

inline float ClampHealthBonus(float bonus, float health) { return ClampHealth(bonus + health) - health; }

// How much of the time between two attacks goes when attacks come faster by this fraction.
inline float ToIntervalReduction(float increasePercent) { return 1 - 1 / (std::abs(increasePercent) + 1); }
StatValueType GetStatValueType(StatType type);

float GetLevelUpExp(int level);              // to leave this level
float LevelProgress(int level, double exp);  // 0 to 1 is behind him; the last level is full
int GetLevelUpPrice(float price, float remainingExpPercent);

}  // namespace StatLimits
