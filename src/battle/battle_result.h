#pragma once
#include <memory>
#include <vector>

class BaseItem;

// How a battle has ended, and what it brings the player.
struct BattleResult {
    struct Hero {
        int id = 0, level = 0;
        double exp = 0;
        int levelBefore = 0;
        double expBefore = 0;
    };
    bool isVictory = false;
    int stars = 0;  // with 3 more for each difficulty above the first; a defeat has some, too
    int mapId = 0;
    int starsBefore = 0;                                     // the map's, until then
    int gems = 0;                                            // with all that was added
    int boosterGems = 0;                                     // of them, by a booster
    std::vector<std::shared_ptr<BaseItem>> eventItems = {};  // what events have added: they keep it for him
    int costliestEnemy = -1;                                 // who has put out most lights; none: -1
    int escapedBoss = -1;                                    // who came through all the same; none: -1
    std::vector<Hero> heroes = {};
    static constexpr const char* scene = "RewardPopupScene";
};
