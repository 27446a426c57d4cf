// Measures ten minutes of a battle that is not drawn, with towers in every slot of a map with three roads.
#include "../tests/game/battle/battle_run.h"
#include "battle/camera_controller.h"
#include "picture/camera.h"

#include <sched.h>
#include <chrono>
#include <cstdio>

int main() {
    cpu_set_t one;  // on several cores the drawing threads would mostly wait for each other
    CPU_ZERO(&one);
    CPU_SET(0, &one);
    sched_setaffinity(0, sizeof one, &one);
    BattleRun run(19);
    CameraController::Instance->myCamera->SetEnabled(false);
    run.CurrentBattle().resources.SetGold(100000);
    run.CurrentBattle().resources.maxLives = 100000;
    run.CurrentBattle().resources.SetLives(100000);
    for (size_t slot = 0; slot < Battle::Current().map->Slots().size(); ++slot) run.BuildTower(slot, 0, 1);
    run.CallWave();
    const auto start = std::chrono::steady_clock::now();
    run.Run(600);
    const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
    std::printf("battle_600s_ms %.0f\n", time.count());
    return Battle::Current().IsDecided() ? 1 : 0;
}
