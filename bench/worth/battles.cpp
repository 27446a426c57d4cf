#include "battles.h"

#include "../../tests/game/battle/battle_run.h"
#include "../single_core_scope.h"
#include "battle/camera_controller.h"
#include "defended_battle.h"
#include "picture/camera.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>
#include <thread>

namespace {

pid_t Fork() {
    const pid_t child = fork();
    if (child < 0) std::perror("fork"), _exit(1);
    return child;
}

// Returns false if there is no child process left.
bool WaitForChild() {
    int state = 0;
    if (wait(&state) < 0) return false;
    if (state == 0) return true;
    std::fputs("A battle has crashed.\n", stderr);
    _exit(1);
}

}  // namespace

void Battles::Add(const Key& key) {
    if (const auto [place, isNew] = m_results.try_emplace(key); isNew) m_new.push_back(&place->first);
}

void Battles::FightNew() {
    if (m_new.empty()) return;
    std::fprintf(stderr, "%zu battles\n", m_new.size() * kSeeds);
    const size_t size = m_new.size() * sizeof(Results);
    void* shared = mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (shared == MAP_FAILED) std::perror("mmap"), std::exit(1);
    auto* results = static_cast<Results*>(shared);
    for (const bool withDisplay : {false, true}) {
        std::fflush(nullptr);
        if (Fork() == 0) FightInChildren(withDisplay, results);
        WaitForChild();
    }
    for (size_t i = 0; i < m_new.size(); ++i) m_results.at(*m_new[i]) = results[i];
    munmap(shared, size);
    m_new.clear();
}

// Loads the game once. Since a program has only one world, each battle then gets a process of its own, and each seed
// another one. Only a battle with a display has power items, but it takes longer.
void Battles::FightInChildren(bool withDisplay, Results* results) const {
    LocalStorage settings;
    auto loading = std::make_unique<SingleCoreScope>();
    const Key* key = nullptr;
    const auto forkBattles = [&](BattleSetup& setup) {
        loading.reset();
        const unsigned cores = std::thread::hardware_concurrency();
        unsigned running = 0;
        for (size_t i = 0; i < m_new.size(); ++i) {
            if ((m_new[i]->defence.powerItem >= 0) != withDisplay) continue;
            if (running++ >= cores) WaitForChild();
            if (Fork() != 0) continue;
            loading = std::make_unique<SingleCoreScope>();
            key = m_new[i], results += i;
            setup.mapId = key->map;
            DefendedBattle::Prepare(key->defence, setup);
            return;
        }
        while (WaitForChild()) continue;
        _exit(0);
    };
    constexpr float kFrame = 0.1f;
    BattleRun run(0, kFrame, 0, {160, 90}, forkBattles, withDisplay);
    loading.reset();
    SetDrawingEnabled(run.program.renderer, false);
    CameraController::Instance->myCamera->SetEnabled(false);
    DefendedBattle battle(run, key->defence);
    for (int seed = 0; seed < kSeeds; ++seed) {
        const bool isLast = seed + 1 == kSeeds;  // may use up the loaded battle
        if (!isLast && Fork() != 0) {
            WaitForChild();
            continue;
        }
        Random::Seed(uint64_t(key->firstSeed + seed));
        (*results)[size_t(seed)] = battle.Fight();
        _exit(0);
    }
}
