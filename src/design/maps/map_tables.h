#pragma once
#include "challenge_data.h"
#include "design/design_table.h"
#include "map_effect_data.h"

namespace Tables {
inline const DesignTable challenges("ChallengeDataLoader/_challengeTextAsset", Groups<ChallengeData>("map_id"));

// Of one row each.
inline const DesignTable poison("EnvironmentDataLoader/posionData", Each<PoisonAffectStatData>());
inline const DesignTable bleeding("EnvironmentDataLoader/bleedData", Each<BleedAffectStatData>());
inline const DesignTable pinePods("EnvironmentDataLoader/pinealExplodeData", Each<PinePodData>());
}  // namespace Tables
