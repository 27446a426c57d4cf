#pragma once
#include "challenge_data.h"
#include "design/design_table.h"
#include "map_effect_data.h"

namespace Tables {
inline const DesignTable challenges("ChallengeDataLoader/_challengeTextAsset", GroupsBy<ChallengeData>("map_id"));

// These tables have one row each.
inline const DesignTable poison("EnvironmentDataLoader/posionData", EachLine<PoisonData>());
inline const DesignTable bleeding("EnvironmentDataLoader/bleedData", EachLine<BleedData>());
inline const DesignTable pinePods("EnvironmentDataLoader/pinealExplodeData", EachLine<PinePodData>());
}  // namespace Tables
