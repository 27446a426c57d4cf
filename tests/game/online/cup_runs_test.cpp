#include "services/server/cup_runs.h"
#include "../battle/battle_run.h"
#include "battle/conduct/orders.h"
#include "battle/enemies/enemy_spawner.h"
#include "features/cup/cup_battle.h"
#include "toy_server.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include <fstream>

// Whoever comes, called or raised by others, too, falls at once, and each wave is called as soon as it can be.
TEST(CupRuns, NobodyPlaysBetterThanTheServerBelieves) {
    const auto settings = nlohmann::json::parse(std::ifstream(CONTENT "/server.json"));
    const CupRuns known(settings);
    for (int map = 0; map < int(settings["cupWaves"].size()); ++map) {
        Settings device;
        ToyServer::Open(std::make_shared<Answers>(Answers{{"tournament/start", {200, ""}}}));
        BattleRun run(map, 0.1f, 7, {160, 90},
                      [](BattleSetup& battle) { battle.mode = GameMode::TOURNAMENT, battle.heroes = {0}; });
        SetSeen(run.program.renderer, false);
        run.Data().purse.SetCurrentHealth(1000);
        const int waves = int(settings["cupWaves"][size_t(map)]["waves"].size());
        const WaveController& next = *Battle::Now().waveController;
        while (run.Data().plan.CurrentWave() < waves || !next.CanCall()) {
            Orders::CallWave();
            for (int i = 0; i < 2; ++i) run.Run(0.1f), EnemySpawner::Instance->KillAll();
        }
        Battle::Now().Decide(false);
        run.Show(0.1f);
        const CupResult& result = CupBattle::Instance().Result();
        EXPECT_EQ(result.waves, waves);
        EXPECT_GT(result.beaten.size(), 3u);
        EXPECT_EQ(known.Doubt(map, nlohmann::json::parse(SavedFields::Text(result))), "") << "map " << map;
        GameClient::Close();
    }
}
