#pragma once
#include "base/types/tower_type.h"

#include <vector>

// Rules of the game that no table holds.
namespace ConfigStatics {

constexpr int DAILY_GIFT_NUMBER_DAY = 28;
constexpr int TOURNAMENT_NAME_MIN_LENGTH = 4, TOURNAMENT_NAME_MAX_LENGTH = 20;
constexpr int TOURNAMENT_REQUIRED_MAP = 14, REQUIRED_MAP_TO_BACK_UP = 3;  // counted from 0
constexpr int TRIALHERO_MAXDAY = 14;
constexpr int FORTUNE_SPINS_OF_A_ROUND = 30;
constexpr int TOWER_BRANCH_INDEX_2 = 2;
constexpr int NUMBER_MAP_WORLDMAP_0 = 20;

// Seconds.
constexpr long long STATER_PACK_DURATION = 3600, TIME_GEM_BOOSTER = 2700;
constexpr int RUNE_FREE_OPEN_TIME = 14400;

constexpr float LIMITED_TIME_QUEST_EVENT_BONUS_VIP_PERCENT = 0.2f;
constexpr int EVENT_REFUND_DAILY_PERCENT = 25, EVENT_REFUND_USAGE_PERCENT = 40;
constexpr int EVENT_REFUND_NUMBER_USAGE = 5;

constexpr int HERO_ID_SKIP = 1;  // called by a power item, whose upgrades are his: in no list
inline const std::vector<int> HERO_ID_NOT_BUY = {0, 2};
inline const std::vector<int> NUMBER_VIDEO_REQ = {1, 1, 2};
inline const std::vector<int> LEVEL_MAP_REQ_RATING = {3, 6, 9, 12};  // counted from 1

// What the guide calls a tower. Quests name its row.
constexpr int GetTowerIdUnlock(TowerType type, int index) { return int(type) * 100 + index; }

}  // namespace ConfigStatics
