#include "../battle/battle_run.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/rules/orders.h"
#include "fake_server.h"
#include "features/cup/cup_score_tracker.h"
#include "services/server/cup_result_check.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include <fstream>

// Plays better than any player can: all enemies, summoned ones included, fall at once, and each wave is called as early
// as possible. The server must still accept the result.
TEST(CupRuns, TheServerAcceptsTheBestPossibleResult) {
    const auto settings = nlohmann::json::parse(std::ifstream(CONTENT "/server.json"));
    const CupResultCheck known(settings);
    for (int map = 0; map < int(settings["cupWaves"].size()); ++map) {
        LocalStorage device;
        FakeServer::Connect(std::make_shared<CannedResponses>(CannedResponses{{"tournament/start", {200, ""}}}));
        BattleRun run(map, 0.1f, 7, {160, 90},
                      [](BattleSetup& battle) { battle.mode = GameMode::TOURNAMENT, battle.heroes = {0}; });
        SetDrawingEnabled(run.program.renderer, false);
        run.CurrentBattle().resources.SetLives(1000);
        const int waves = int(settings["cupWaves"][size_t(map)]["waves"].size());
        const WaveController& next = *Battle::Current().waveController;
        while (run.CurrentBattle().plan.StartedWaves() < waves || !next.CanCall()) {
            Orders::CallWave();
            for (int i = 0; i < 2; ++i) run.Run(0.1f), EnemySpawner::Instance->KillAll();
        }
        Battle::Current().Decide(false);
        run.RunScreens(0.1f);
        const CupResult& result = CupScoreTracker::Instance().Result();
        EXPECT_EQ(result.waves, waves);
        EXPECT_GT(result.kills.size(), 3u);
        EXPECT_EQ(known.FindImpossibility(map, nlohmann::json::parse(SavedFields::Text(result))), "") << "map " << map;
        GameClient::Close();
    }
}
