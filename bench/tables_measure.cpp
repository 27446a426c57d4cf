// Measures loading all design tables, as at the start of the game.
#include "design/game_tables.h"

#include <chrono>
#include <cstdio>

int main() {
    GameTables data;
    double best = 1e9;
    for (int round = 0; round < 5; ++round) {
        const auto start = std::chrono::steady_clock::now();
        data.LoadDesignTables([](const std::string& key) { return key; });
        best =
            std::min(best, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    std::printf("tables_load_ms %.1f\n", best);
}
