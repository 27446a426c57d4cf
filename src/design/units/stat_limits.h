#pragma once
#include "base/types/stat_type.h"

#include <algorithm>
#include <cmath>

// Limits for stats with all their bonuses. ClampHealthBonus returns the part of a bonus that can be applied. When the
// bonus ends, remove exactly that part.
namespace StatLimits {

// In seconds. Skills can shorten a running cooldown to MIN_REDUCED_COOLDOWN.
constexpr float MIN_RESPAWN_TIME = 3, MIN_SKILL_COOLDOWN_TIME = 1, MIN_REDUCED_COOLDOWN = 0.2f;
constexpr float MAX_COOLDOWN_REDUCTION = 0.7f;                          // a fraction
constexpr float MIN_ATTACK_INTERVAL = 0.125f, MAX_ATTACK_INTERVAL = 8;  // seconds between two attacks: fastest, slowest
constexpr float MIN_MOVE_SPEED = 0.1f, MIN_DAMAGE = 1, MIN_HEALTH = 1;

inline float ClampAttackInterval(float value) { return std::clamp(value, MIN_ATTACK_INTERVAL, MAX_ATTACK_INTERVAL); }
inline float ClampMoveSpeed(float value) { return std::max(value, MIN_MOVE_SPEED); }
inline float ClampDamage(float value) { return std::max(value, MIN_DAMAGE); }
inline float ClampHealth(float value) { return std::max(value, MIN_HEALTH); }
inline float ClampRespawnTime(float value) { return std::max(value, MIN_RESPAWN_TIME); }
inline float ClampSkillCooldownTime(float value) { return std::max(value, MIN_SKILL_COOLDOWN_TIME); }
inline float ClampCooldownReduction(float value) { return std::min(value, MAX_COOLDOWN_REDUCTION); }
inline float ClampReducedCooldown(float value) { return std::max(value, MIN_REDUCED_COOLDOWN); }
float ClampStat(StatType type, float value);

inline float ClampHealthBonus(float bonus, float health) { return ClampHealth(bonus + health) - health; }

// Returns the fraction by which the time between two attacks gets shorter if the attack speed rises by this fraction.
inline float ToIntervalReduction(float increase) { return 1 - 1 / (std::abs(increase) + 1); }
StatValueType GetStatValueType(StatType type);

float GetLevelUpExp(int level);              // total experience at which this level ends
float LevelProgress(int level, double exp);  // 0 to 1 within the level; 1 at the last level
int GetLevelUpPrice(float price, float remainingExpFraction);

}  // namespace StatLimits
