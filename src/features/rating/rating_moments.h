#pragma once
#include "engine/type.h"

// Successes after which the player may be asked for a rating. Counted since the game was started.
enum class RatingMoment { VICTORY, REWARD_VIDEO, HERO_UP_LEVEL, TOURNAMENT_RESULT };
ENUM_NAMES(RatingMoment, VICTORY, REWARD_VIDEO, HERO_UP_LEVEL, TOURNAMENT_RESULT)

class RatingMoments {
public:
    // Returns true, and resets the moment's count, when the count is high enough. Always false without a store or after
    // the player has agreed to rate the game; false for 24 hours after a refusal.
    static bool TryAsk(RatingMoment moment);
};
