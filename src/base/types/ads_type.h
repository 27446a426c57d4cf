#pragma once

// The places that offer a reward for watching a video. Tables and save files contain these numbers.
enum class AdsPlacementType {
    REWARD_END_GAME,
    DAILY_GIFT,
    BUY_TOURNAMENT_ENERGY,
    SPEED_UP_UPGRADE_MINE,
    DOUBLE_REWARD_MINE,
    IAP_PROMO,
    OPEN_ONE_RUNE,
    RETRY_RUNE_SUMMON_1,
    RETRY_RUNE_SUMMON_10,
    EVENT_NEW_YEAR,
    CHECK_IN,
    CAMPAIGN,
    SHOP_CRYSTAL,
    SHOP_GEM,
    OPEN_TEN_RUNE,
    ANCIENT_COIN,
    QUEST,
    ROLL_STAT_BUFF,
    TRIAL_HERO,
    DAILY_FORTUNE_SPIN,
    TRIGGER_SALE_BUNDLE,
    NEW_HALLOWEEN_BUNDLE,
    VUDEZED_EVENT_BUNDLE,
    STAR_GUARDIANS
};

// The rewards for watched videos. Tables and save files contain these numbers.
enum class RewardVideoType {
    None = -1,
    CampaignBonus,
    TournamentEnergy,
    WorldMapReward0,
    WorldMapReward1,
    WorldMapReward2,
    ReduceTimeUpgradeCrystalMine,
    CollectDoubleCrystal,
    TrialHeroBonus
};
