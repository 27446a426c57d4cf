#include "battle/purse.h"

#include "battle/wave_plan.h"
#include "design/maps/map_waves.h"

#include <gtest/gtest.h>

struct Listener : Tracked {
    int calls = 0;
    void Hear() { ++calls; }
};

TEST(Purse, GoldAndLivesStayInTheirBoundsAndAreTold) {
    Purse purse;
    purse.totalHealth = 20;
    Listener listener;
    Purse::HealthChanged.Add<&Listener::Hear>(&listener);
    Purse::GoldChanged.Add<&Listener::Hear>(&listener);
    for (const auto& [set, shown] : {std::pair{-3, 0}, {7, 7}, {25, 20}}) {
        purse.SetCurrentHealth(set);
        EXPECT_EQ(purse.CurrentHealth(), shown);
    }
    purse.SetGold(-10);
    EXPECT_EQ(purse.Gold(), 0);
    EXPECT_EQ(listener.calls, 4);
}

TEST(WavePlan, KnowsWhatComesAndWhere) {
    MapWaves table;
    const auto at = [](int gate, int id) {
        EnemySpawnInfo spawn;
        spawn.gate = gate, spawn.id = id;
        return spawn;
    };
    table.waves = {{at(1, 4), at(0, 4), at(1, 7)}, {at(0, 2)}};
    WavePlan plan(table);
    EXPECT_EQ(plan.TotalWave(), 2);
    EXPECT_EQ(plan.TotalWaveDisplay(), 2);
    EXPECT_EQ(plan.EnemyIds(), (std::vector{2, 4, 7}));
    ASSERT_EQ(plan.Next()->EnemySpawns().size(), 2u);
    EXPECT_EQ(plan.Next()->GetEnemySpawns(1)->size(), 2u);
    plan.SetCurrentWave(2);
    EXPECT_EQ(plan.Next(), nullptr);
}
