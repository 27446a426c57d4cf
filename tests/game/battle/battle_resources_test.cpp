#include "battle/battle_resources.h"

#include "battle/wave_plan.h"
#include "design/maps/map_waves.h"

#include <gtest/gtest.h>

struct ResourceListener : Tracked {
    int calls = 0;
    void OnChanged() { ++calls; }
};

TEST(BattleResources, GoldAndLivesStayWithinLimitsAndRaiseEvents) {
    BattleResources resources;
    resources.maxLives = 20;
    ResourceListener listener;
    BattleResources::LivesChanged.Add<&ResourceListener::OnChanged>(&listener);
    BattleResources::GoldChanged.Add<&ResourceListener::OnChanged>(&listener);
    for (const auto& [set, shown] : {std::pair{-3, 0}, {7, 7}, {25, 20}}) {
        resources.SetLives(set);
        EXPECT_EQ(resources.Lives(), shown);
    }
    resources.SetGold(-10);
    EXPECT_EQ(resources.Gold(), 0);
    EXPECT_EQ(listener.calls, 4);
}

TEST(WavePlan, ListsTheEnemiesOfEachWaveAndGate) {
    MapWaves table;
    const auto at = [](int gate, int id) {
        EnemySpawnInfo spawn;
        spawn.gate = gate, spawn.id = id;
        return spawn;
    };
    table.waves = {{at(1, 4), at(0, 4), at(1, 7)}, {at(0, 2)}};
    WavePlan plan(table);
    EXPECT_EQ(plan.WaveCount(), 2);
    EXPECT_EQ(plan.ShownWaveCount(), 2);
    EXPECT_EQ(plan.EnemyIds(), (std::vector{2, 4, 7}));
    ASSERT_EQ(plan.FindNextWave()->Gates().size(), 2u);
    EXPECT_EQ(plan.FindNextWave()->FindEnemies(1)->size(), 2u);
    plan.SetStartedWaves(2);
    EXPECT_EQ(plan.FindNextWave(), nullptr);
}
