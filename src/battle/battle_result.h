#pragma once
#include <memory>
#include <vector>

class BaseItem;

// The outcome of a battle and the player's rewards.
struct BattleResult {
    struct Hero {
        int id = 0, level = 0;
        double exp = 0;
        int levelBefore = 0;
        double expBefore = 0;
    };
    bool isVictory = false;
    int stars = 0;  // 0 to 3, plus 3 for each difficulty above NORMAL; meaningless after a defeat
    int mapId = 0;
    int starsBefore = 0;                                     // on this map before the battle
    int gems = 0;                                            // including all bonuses
    int boosterGems = 0;                                     // the part of `gems` that a booster added
    std::vector<std::shared_ptr<BaseItem>> eventItems = {};  // found for live events, which grant them
    int costliestEnemy = -1;                                 // id of the enemy type that cost the most lives; -1: none
    int escapedBoss = -1;                                    // id of a boss that reached the exit; -1: none
    std::vector<Hero> heroes = {};
    static constexpr const char* scene = "RewardPopupScene";
};
