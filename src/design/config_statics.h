#pragma once
#include "base/types/tower_type.h"

#include <vector>

// Rules of the game that are not in a table.
namespace ConfigStatics {

constexpr int DAILY_GIFT_DAYS = 28;
constexpr int TOURNAMENT_NAME_MIN_LENGTH = 4, TOURNAMENT_NAME_MAX_LENGTH = 20;
constexpr int TOURNAMENT_REQUIRED_MAP = 14, REQUIRED_MAP_TO_BACK_UP = 3;  // counted from 0
constexpr int TRIAL_HERO_DAYS = 14;
constexpr int FORTUNE_SPINS_PER_ROUND = 30;
constexpr int PURPLE_TOWER_BRANCH = 2;
constexpr int FIRST_WORLD_MAP_COUNT = 20;

// In seconds.
constexpr long long STARTER_PACK_DURATION = 3600, GEM_BOOSTER_DURATION = 2700;
constexpr int FREE_RUNE_INTERVAL = 14400;

constexpr float LIMITED_TIME_QUEST_EVENT_VIP_BONUS_FRACTION = 0.2f;
// These numbers only appear in the rules of the Thank You event.
constexpr int EVENT_REFUND_DAILY_PERCENT = 25, EVENT_REFUND_USAGE_PERCENT = 40;
constexpr int EVENT_REFUND_NUMBER_USAGE = 5;

constexpr int SUMMONED_HERO_ID = 1;  // Cobble, summoned by a power item; not in lists of heroes
inline const std::vector<int> HEROES_NOT_FOR_SALE = {0, 2};
inline const std::vector<int> VIDEOS_PER_STEP = {1, 1, 2};          // for the daily video rewards
inline const std::vector<int> RATING_REQUEST_MAPS = {3, 6, 9, 12};  // counted from 1

// A tower's key in the codex.
constexpr int CodexTowerKey(TowerType type, int tableRow) { return int(type) * 100 + tableRow; }

}  // namespace ConfigStatics
