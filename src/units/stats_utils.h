#pragma once
#include "types/stat_type.h"

#include <algorithm>
#include <cmath>

// The limits that every stat keeps, whatever bonuses say.
namespace StatsUtils {

// Seconds between two attacks.
inline float ClampAttackSpeed(float value) { return std::clamp(value, 0.125f, 8.f); }
inline float ClampRespawnTime(float value) { return std::max(value, 3.f); }
inline float ClampSkillCooldownTime(float value) { return std::max(value, 1.f); }
inline float ClampSkillCooldownReductionPercent(float value) { return std::min(value, 0.7f); }
// How much of the time between two attacks goes when attacks come faster by this fraction.
inline float GetAttackSpeedIncrease(float increasePercent) { return 1 - 1 / (std::abs(increasePercent) + 1); }

}  // namespace StatsUtils
