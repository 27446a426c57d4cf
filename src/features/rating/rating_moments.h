#pragma once
#include "engine/type.h"

// Successes after which the player may be asked for a rating. Counted since the game was started.
enum class RatingMoment { VICTORY, REWARD_VIDEO, HERO_UP_LEVEL, TOURNAMENT_RESULT };
ENUM_NAMES(RatingMoment, VICTORY, REWARD_VIDEO, HERO_UP_LEVEL, TOURNAMENT_RESULT)

class RatingMoments {
public:
    // Returns true, and starts counting again, when the moment has occurred often enough. Always false without a store
    // or after a yes; after a no, false for 24 hours.
    static bool TryAsk(RatingMoment moment);
};
