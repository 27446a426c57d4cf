#include "battle/game_data.h"
#include "design_data/base_enemy_data.h"
#include "design_data/base_hero_data.h"
#include "design_data/read_map_data.h"
#include "design_data/tower_data.h"
#include "profile/base_data.h"

#include <gtest/gtest.h>

#include <set>

using Gameplay::GameData;

static std::string KeyItself(const std::string& key) { return key; }

TEST(DesignTables, LoadTwiceAndLeaveOldRowsToTheirUsers) {
    BaseData data;
    data.LoadDesignTables(KeyItself);
    const auto old = data.GetLocalData<BaseEnemyData>(LocalDataType::EnemyNormal, 3);
    const int towers = data.configGuide.MaxNumberTower;
    data.LoadDesignTables([](const std::string& key) { return "new " + key; });
    EXPECT_EQ(old->MyName, "enemy/enemy_name3");
    EXPECT_EQ(data.GetLocalData<BaseEnemyData>(LocalDataType::EnemyNormal, 3)->MyName, "new enemy/enemy_name3");
    EXPECT_EQ(data.configGuide.MaxNumberTower, towers);
    EXPECT_EQ(towers, 24);
}

TEST(DesignTables, WavesOfMap0) {
    BaseData data;
    data.LoadDesignTables(KeyItself);
    ReadMapData::StartReadMap(data.map_data[0]->GetMapData(7));
    const GameData& game = GameData::Instance();
    EXPECT_GT(game.TotalWave, 2);
    EXPECT_GT(game.StartGold, 0);
    EXPECT_FALSE(game.GetListEnemyMap().empty());
    for (const auto type : {LocalDataType::EnemyNormal, LocalDataType::EnemyHard, LocalDataType::EnemyChallenge})
        for (const int id : game.GetListEnemyMap()) EXPECT_GT(data.GetLocalData<BaseEnemyData>(type, id)->health, 0);
}

TEST(DesignTables, AllAreThere) {
    BaseData data;
    data.LoadDesignTables(KeyItself);
    using enum LocalDataType;
    const std::set<LocalDataType> never = {TRIPLE_EVENT_GIFT,
                                           TRIPLE_EVENT_QUEST,
                                           CHALLENGE_SEVEN_EVENT_GIFT,
                                           CHALLENGE_SEVEN_QUEST,
                                           ONLINE_EVENT_GIFT,
                                           ONLINE_EVENT_QUEST,
                                           ACTIVITY_EVENT_GIFT,
                                           ACTIVITY_EVENT_QUEST,
                                           LIMITED_TIME_QUEST_GIFT_EVENT,
                                           LIMITED_TIME_QUEST_QUEST_EVENT};
    for (int type = 1; type <= int(REMOVE_AD_BUNDLE); ++type)
        EXPECT_NE(data.HasLocalData(LocalDataType(type)), never.contains(LocalDataType(type)))
            << NameOf(LocalDataType(type));
}
