#pragma once
#include "app/program.h"
#include "base/launch_options.h"
#include "base/local_storage.h"
#include "base/random.h"
#include "base/start_step.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/enemies/wave_controller.h"
#include "battle/map_controller.h"
#include "battle/rules/game_controller.h"
#include "battle/rules/loading_overlay.h"
#include "battle/tower_slot.h"
#include "battle/towers/tower_spawner.h"
#include "picture/headless.h"
#include "player/profile.h"
#include "player/tutorial_data.h"
#include "screens/screen_stack.h"

#include <filesystem>

// Runs a whole battle with the current profile, as fast as the processor allows.
class BattleRun {
public:
    // `prepare` may change the profile and the setup before the battle starts. Without a display the battle has no
    // widgets and is played by orders.
    explicit BattleRun(int map, float frame = 0.1f, uint64_t seed = 7, Vec2 screen = {160, 90},
                       const std::function<void(BattleSetup&)>& prepare = {}, bool hasDisplay = true)
        : program{MakeHeadlessRenderer(int(screen.x), int(screen.y)), CONTENT}, m_frameSeconds(frame) {
        Instantiate(*program.world.templates.Get("Services"), nullptr);
        StartStep::RunAll();
        Profile<TutorialData>().SkipMap(0);  // skips the first lesson
        BattleSetup setup;
        setup.mapId = map;
        if (prepare) prepare(setup);
        Random::Seed(seed);
        if (hasDisplay) ScreenStack::Instance().OpenMain(setup);
        else PlayWithoutDisplay(setup);
        LaunchOptions::Get().fast = true;
        for (int i = 0; i < 600 && !Battle::Current().isLoaded; ++i) program.RunFrame(1 / 60.0f);
        if (hasDisplay) CloseAnnouncements();
    }

    Battle& CurrentBattle() { return Battle::Current(); }
    void CallWave() { Battle::Current().waveController->CallNextWave(0); }
    void Run(float seconds) {
        for (int frames = int(std::lround(seconds / m_frameSeconds)); frames > 0 && !Battle::Current().IsDecided();
             --frames)
            runFrame(m_frameSeconds);
    }
    void RunScreens(float seconds) {  // goes on after the end of the battle, unlike Run
        for (int i = 0; i < int(seconds * 60); ++i) program.RunFrame(1 / 60.0f);
    }
    static BaseTower* BuildTower(size_t slot, int id, int level = 0, int branch = 0) {
        TowerSlot* point = Battle::Current().map->Slots().at(slot);
        BaseTower* tower = TowerSpawner::GetTower(id, level, branch);
        tower->GetNode().SetPosition(point->GetNode().Position());
        tower->InitTower(point);
        point->myTower = tower;
        BattleEvents::NewTowerBuilt.Raise(tower);
        return tower;
    }

    Program program;
    std::function<void(float)> runFrame = [this](float seconds) {
        program.RunFrame(seconds);
    };  // replaceable, to measure frame times

private:
    // Closes the announcements of new towers before any battle time passes.
    void CloseAnnouncements() {
        ScreenStack& screens = ScreenStack::Instance();
        int& pauses = program.world.clock.pauseCount;
        ++pauses;
        for (screens.BackToMain(); screens.IsBusy() || pauses > 1;) program.RunFrame(0.1f);
        --pauses;
    }
    void PlayWithoutDisplay(const BattleSetup& setup) {
        LoadingOverlay* overlay = std::exchange(LoadingOverlay::current, nullptr);
        Instantiate(*program.world.templates.Get("Battle"), nullptr).Get<GameController>()->PlayGame(setup);
        program.RunFrame(1 / 60.0f);
        LoadingOverlay::current = overlay;
    }
    float m_frameSeconds;
};
