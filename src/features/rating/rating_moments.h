#pragma once
#include "engine/type.h"

// Successes after which the player may be asked for a rating. Counted since the game was started.
enum class RatingMoment { VICTORY, REWARD_VIDEO, HERO_UP_LEVEL, TOURNAMENT_RESULT };
ENUM_NAMES(RatingMoment, VICTORY, REWARD_VIDEO, HERO_UP_LEVEL, TOURNAMENT_RESULT)

class RatingMoments {
public:
    // Whether to ask now. True when the moment's count is high enough; the count then starts again at 0. Never true
    // without a store, after the player has agreed to rate the game, or within 24 hours of a refusal.
    static bool TryAsk(RatingMoment moment);
};
