// Measures storage, in microseconds: a number, one section, loading and refreshing a profile, opening the store.
#include "base/local_storage.h"
#include "design/game_tables.h"
#include "engine/engine.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/saving/auto_saver.h"
#include "precompiled.h"

#include <chrono>
#include <cstdio>
#include <filesystem>

template<class F>
static void Measure(const char* name, int times, F run) {
    std::vector<double> all;
    for (int i = 0; i < times; ++i) {
        const auto start = std::chrono::steady_clock::now();
        run();
        all.push_back(std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count());
    }
    std::ranges::nth_element(all, all.begin() + long(all.size() / 2));
    std::printf("%s %.0f\n", name, all[all.size() / 2]);
}

int main() {
    const std::string folder = std::filesystem::temp_directory_path() / "valdric-measure";
    std::filesystem::remove_all(folder);
    GameTables::Instance().LoadDesignTables([](const std::string& key) { return key; });
    {
        const LocalStorage settings(folder);
        World world;
        PlayerProfile::Instance().LoadData();
        PlayerProfile::Instance().RefreshData();
        Measure("store_number_us", 500, [i = 0]() mutable { LocalStorage::Get().SetInt("number", ++i); });
        Measure("store_progress_us", 500, [] { Profile<Progress>().SaveNow(); });
        Measure("load_profile_us", 50, [] { PlayerProfile::Instance().LoadData(); });
        Measure("refresh_profile_us", 50, [] { PlayerProfile::Instance().RefreshData(); });
    }
    Measure("open_store_us", 20, [&] { const LocalStorage settings(folder); });
    std::filesystem::remove_all(folder);
}
