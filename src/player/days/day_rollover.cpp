#include "day_rollover.h"

static std::multimap<int, void (*)()>& All() {
    static std::multimap<int, void (*)()> all;
    return all;
}

DayRollover::DayRollover(int order, void (*refresh)()) { All().emplace(order, refresh); }

void DayRollover::Run() {
    for (const auto& [order, refresh] : All()) Engine::RunGuarded("DayRollover", refresh);
}
