// Measures the frames of a late cup battle, with everything that a careful player has built, drawn as on a phone.
#include "../tests/game/battle/scripted_player.h"
#include "../tests/game/online/fake_server.h"
#include "battle/camera_controller.h"
#include "picture/camera.h"

#include <chrono>
#include <cstdio>

int main() {
    LocalStorage settings;
    FakeServer::Connect(std::make_shared<CannedResponses>(CannedResponses{{"tournament/start", {200, ""}}}));
    BattleRun run(0, 0.1f, 1, {1280, 720}, [](BattleSetup& battle) {
        constexpr int kMapsWon = 40;
        TypicalProgress::Grant(kMapsWon, TypicalProgress::Heroes(kMapsWon));
        battle.heroes = TypicalProgress::Heroes(kMapsWon);
        battle.difficulty = DifficultyType::NIGHTMARE;
        battle.mode = GameMode::TOURNAMENT;
    });
    CameraController::Instance->myCamera->SetEnabled(false);
    constexpr float kTwentyMinutes = 1200;
    const BattleReport report = ScriptedPlayer(run, PlayStyle::CAREFUL, 1).Play(kTwentyMinutes);
    CameraController::Instance->myCamera->SetEnabled(true);
    std::vector<double> frames;
    for (int i = 0; i < 1200; ++i) {
        const auto start = std::chrono::steady_clock::now();
        run.program.RunFrame(1 / 60.0f);
        frames.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    std::ranges::sort(frames);
    std::printf("cup_wave_%d_frame_ms %.2f\ncup_wave_%d_99th_ms %.2f\n", report.waves, frames[frames.size() / 2],
                report.waves, frames[frames.size() * 99 / 100]);
    return Battle::Current().IsDecided() ? 1 : 0;
}
