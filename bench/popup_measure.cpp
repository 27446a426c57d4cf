// Measures the longest frame while the pause popup opens over a battle for the second time.
#include "../tests/game/battle/battle_run.h"

#include <chrono>
#include <cstdio>

static double MeasureOpening(BattleRun& run) {
    double longest = 0;
    ScreenStack::Instance().PopUp("PausePopupScene");
    for (int i = 0; i < 30; ++i) {
        const auto start = std::chrono::steady_clock::now();
        run.program.RunFrame(1 / 60.0f);
        const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
        longest = std::max(longest, time.count());
    }
    ScreenStack::Instance().Close();
    run.RunScreens(1);
    return longest;
}

int main() {
    BattleRun run(0, 0.1f, 7, {1280, 720});
    MeasureOpening(run);
    std::printf("popup_ms %.1f\n", MeasureOpening(run));
}
