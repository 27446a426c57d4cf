#pragma once

// News that features tell each other, with what they carry, if anything.
enum class EventID {
    OnChangeDifficulty,
    OnReloadBagRune,
    OnReloadLimitNumberRune,
    OnReloadNotifyEvent,  // none or the quest data
    FINISH_CAMPAIGN,      // the battle's reward data
    REWARD_VIDEO,         // the rewarded-video kind
    RUNE_ENHANCE,         // the rune
    HERO_LEVEL_UP,        // the player's hero record
    TOURNAMENT_RESULT,    // the tournament result data
    NEXT_ONLINE_SECOND,
    ONLINE_CHECK_IN,
    SUMMON_RUNE,   // the list of runes
    COMPOSE_RUNE,  // the new rune
    ONWORLDMAP_ACTIVE,
    RELOAD_BADGE_WORLDMAP,
    EVENT_REFUND_RECEIVE,
    EVENT_CHRISTMAS_RECEIVE,
    EVENT_CHRISTMAS_COUNT_RECEIVE,
    EVENT_CHRISTMAS_EXCHANGE,  // integer
    ReloadEventSevenDayNewUser,
    HERO_UNLOCK,          // the player's hero record
    UPGRADE_STAR_GOLD,    // integer
    UPGRADE_STAR_SILVER,  // integer
    UPGRADE_STAR_PURPLE,  // integer
    CRYSTAL_SELL_RUNE,    // integer
    ReloadBadgeEventSevenDayNewUser,
    RELOAD_BADGE_EVENT_SEVEN_DAY_WORLMAP,
    OPEN_GOLDEN_RUNE,      // the list of runes
    UPGRADE_CRYSTAL_MINE,  // integer
    OnApplicationPause,    // bool (paused)
    OnReloadTournament,
    ON_RECEIVE_WEEKLY_QUEST,  // the quest data
    ON_RECEIVE_DAILY_QUEST,   // the quest data
    OnReloadQuestNormal,
    LOAD_COMPLETE_TOURNAMENT,
    SELECT_TAB_EVENT,                 // the live-event kind
    UPDATE_ROYAL_BADGE_BATTLE_ORDER,  // integer
    COMPLETE_GAME_PLAY,
    SELECT_MAP_WORLDMAP,  // map id, game mode and difficulty
    RELOAD_SHOP,          // the shop tab kind
    WATCH_ADS_CHECKIN,    // the reward item
    RELOAD_VIP_UI,
    RELOAD_BADGE_EVENT_ENHANCE_SP,
    RUNE_ENHANCE_FAIL,     // the rune
    RUNE_ENHANCE_SUCCESS,  // the rune
    COMPLETE_ALL_ENHANCE_DAILY_QUEST,
    FIVE_STAR_RUNE_ENHANCE,  // the rune
    OPEN_RUNE_CHEST,         // integer
    UNLOCKED_BATTLE_PASS,
    ON_IAP_QUEST,
    WATCH_ADS_DAILY_QUEST,   // the reward item
    WATCH_ADS_WEEKLY_QUEST,  // the reward item
    RELOAD_BADGE_CHECK_IN,
    ACTIVE_GEM_BOOSTER,  // bool
    GET_FIVE_STAR_RUNE,
    LOG_IN,
    ON_RELOAD_POOL_PARTY,
    ON_RELOAD_BADGE_POOL_PARTY,
    RECEIVE_ANY_RUNE,
    ON_RELOAD_DATA_BP_SEASON_2,
    ON_RELOAD_BP_SEASON_2_QUEST,
    COMPLETE_VOVE_ROZORAZE_QUEST,
    ON_RESET_ITEM_EXCHANGE_SELECTED,
};
