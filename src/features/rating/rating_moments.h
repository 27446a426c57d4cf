#pragma once
#include "engine/type.h"

// After these a player is pleased with himself, and may be asked what he thinks of the game. Counted in this run only.
enum class RatingMoment { VICTORY, REWARD_VIDEO, HERO_UP_LEVEL, TOURNAMENT_RESULT };
ENUM_NAMES(RatingMoment, VICTORY, REWARD_VIDEO, HERO_UP_LEVEL, TOURNAMENT_RESULT)

class RatingMoments {
public:
    // Once after as many successes again. Never without a store or after a yes, and after a no not before tomorrow.
    static bool TryAsk(RatingMoment moment);
};
