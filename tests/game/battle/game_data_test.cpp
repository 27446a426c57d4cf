#include "battle/game_data.h"

#include <gtest/gtest.h>

using Gameplay::GameData;

struct Listener : Tracked {
    int calls = 0;
    void Hear() { ++calls; }
};

TEST(GameData, GoldAndLivesStayInTheirBoundsAndAreTold) {
    GameData data;
    data.TotalHealth = 20;
    Listener listener;
    GameData::OnHealthChange.Add<&Listener::Hear>(&listener);
    GameData::OnGoldChange.Add<&Listener::Hear>(&listener);
    for (const auto& [set, shown] : {std::pair{-3, 0}, {7, 7}, {25, 20}}) {
        data.SetCurrentHealth(set);
        EXPECT_EQ(data.CurrentHealth(), shown);
    }
    data.SetGold(-10);
    EXPECT_EQ(data.Gold(), 0);
    EXPECT_EQ(listener.calls, 4);
}

TEST(GameData, WavesAreCountedByGateAndEnemy) {
    GameData data;
    const auto add = [&](int wave, int gate, int id) { data.AddEnemy(wave, 0, 1, id, gate, 0, 0, 0, 0, 0, -1); };
    add(0, 1, 4), add(0, 0, 4), add(0, 1, 7), add(1, 0, 2);
    data.CalculateLimitWaveDisplay();
    EXPECT_EQ(data.TotalWave, 2);
    EXPECT_EQ(data.TotalWaveDisplay(), 2);
    EXPECT_EQ(data.GetListEnemyMap(), (std::vector{2, 4, 7}));

    data.CreateWaveStatistic(0);
    EXPECT_EQ(data.usedGate, (std::vector{1, 0}));
    EXPECT_EQ(data.enemyID, (std::vector{4, 7}));
    EXPECT_EQ(data.enemyNum, (std::vector{2, 1}));
    EXPECT_EQ(data.GetListEnemyStartInfoByWave(0, 1).size(), 2u);
    EXPECT_EQ(data.GetEnemyWave(2), nullptr);

    static std::string error;
    onError = [](const std::string& message) { error = message; };
    add(4, 0, 1);  // waves 2 and 3 are missing
    onError = nullptr;
    EXPECT_FALSE(error.empty());
    EXPECT_EQ(data.TotalWave, 2);
}
