#pragma once
#include "base/types/tower_type.h"

#include <vector>

// Rules of the game that no table holds.
namespace ConfigStatics {

constexpr int NUMBER_TIPS_LOADING = 3;
constexpr int DAILY_GIFT_PER_WEEK = 7, DAILY_GIFT_NUMBER_DAY = 28;
constexpr int TOURNAMENT_NAME_MIN_LENGTH = 4, TOURNAMENT_NAME_MAX_LENGTH = 20, TOURNAMENT_REQUIRED_MAP = 14;
constexpr int COUNTRY_CODE_LENGTH = 2, LANGUAGE_MAX_NUMBER_PER_LINE = 4, COUNTRY_MAX_NUMBER_PER_LINE = 7;
constexpr int SALE_BUNDLE_0_REQUIRED_MAP = 5;
constexpr int REWARD_VIDEO_MAX_VIEW = 4;
constexpr int GIFT_CODE_MIN_LENGTH = 4, GIFT_CODE_MAX_LENGTH = 32;
constexpr int RUNE_MAX_NUMBER_COMPOSE = 3, RUNE_SUMMON_STAR_BONUS = 2, RUNE_MAX_NUMBER_EQUIP = 6;
constexpr int RUNE_ADS_OPEN_MULTI_TIME = 2;
constexpr float RUNE_RATIO_BONUS_FAIL = 0.5f;
constexpr int REQUIRED_MAP_TO_BACK_UP = 3;
constexpr int LIMITED_TIME_QUEST_MAX_NUMBER_DAY_INDEX = 6, REFUND_EVENT_MAX_NUMBER_INDEX = 6;
constexpr int DAY_OPEN_BUNDLE_SPECIAL = 2, DAY_REOPEN_BUNDLE_SPECIAL = 3;
constexpr int INVEST_MAX_NUMBER_DAY = 30, TRIALHERO_MAXDAY = 14;
constexpr int FORTUNE_SPINS_OF_A_ROUND = 30;
constexpr int TOWER_MAX_LEVEL = 5, TOWER_UPGRADE_MAX_LEVEL = 3, UPGRADE_MAX_LEVEL = 5, UPGRADE_MAX_NUMBER = 5;
constexpr int COMMENT_INTERVAL = 5, COMMENT_MIN_LENGTH = 10, COMMENT_MAX_LENGTH = 500;
constexpr int MAX_SKILL_ACTIVE = 1, MAX_SKILL_PASSIVE = 3, MAX_SKILL_HERO = 4, MAX_LEVEL_TOWER_SKILL = 3;
constexpr int OPTION_BUILD_TOWER_INDEX_2 = 6, TOWER_BRANCH_INDEX_2 = 2, TOWER_PURPLE_NAME_INDEX = 5;
constexpr int REQUIRE_OPEN_WORLD_MAP_2 = 19;
constexpr int NUMBER_MAP_WORLDMAP_HALF_0 = 10, NUMBER_MAP_WORLDMAP_0 = 20, NUMBER_MAP_WORLDMAP_1 = 20;
constexpr int VALUE_ALL = -1;  // any, in the conditions of quests

// Seconds.
constexpr long long THIRTY_MINUTES = 1800, ONE_HOUR = 3600, SECONDS_OF_A_WEEK = 604800;
constexpr long long STATER_PACK_DURATION = 3600, SALE_BUNDLE_CHAMPION_DURATION = 86400, TIME_GEM_BOOSTER = 2700;
constexpr int TIME_DAY_IN_SECONDS = 86400, RUNE_FREE_OPEN_TIME = 14400;
constexpr float REWARD_VIDEO_CRYSTAL_MINE_DECREASE_TIME = 900;

constexpr float LIMITED_TIME_QUEST_EVENT_BONUS_VIP_PERCENT = 0.2f;
constexpr int EVENT_REFUND_DAILY_PERCENT = 25, EVENT_REFUND_USAGE_PERCENT = 40;
constexpr int EVENT_REFUND_NUMBER_USAGE = 5, EVENT_REFUND_POINT_INCREASE = 1, EVENT_CHRISTMAS_POINT_INCREASE = 1;

constexpr int HERO_ID_SKIP = 1;  // called by a power item: in no list, never upgraded
inline const std::vector<int> LIST_HERO_ID_SKIP = {1};
inline const std::vector<int> HERO_ID_NOT_BUY = {0, 2};
inline const std::vector<int> NUMBER_VIDEO_REQ = {1, 1, 2};
inline const std::vector<int> DAYS_HAVE_BIG_GIFT = {7, 14, 21, 28};
inline const std::vector<int> LEVEL_MAP_REQ_RATING = {3, 6, 9, 12};

// What the guide and the quests call a tower.
constexpr int GetTowerIdUnlock(TowerType type, int index) { return int(type) * 100 + index; }

}  // namespace ConfigStatics
