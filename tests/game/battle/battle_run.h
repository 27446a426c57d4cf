#pragma once
#include "app/program.h"
#include "base/chance.h"
#include "base/launch.h"
#include "base/settings.h"
#include "base/start_step.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/conduct/curtain.h"
#include "battle/conduct/game_controller.h"
#include "battle/enemies/wave_controller.h"
#include "battle/map_controller.h"
#include "battle/tower_point_controller.h"
#include "battle/towers/tower_spawner.h"
#include "picture/headless.h"
#include "player/profile.h"
#include "player/tutorial_data.h"
#include "screens/screen_stack.h"

#include <filesystem>

// A whole battle as the game plays it, with the profile that is there, as fast as the processor allows.
class BattleRun {
public:
    // `prepare` may still change the profile and the choice. A battle without a display has no widget at all: orders
    // play it.
    explicit BattleRun(int map, float frame = 0.1f, uint64_t seed = 7, Vec2 screen = {160, 90},
                       const std::function<void(BattleSetup&)>& prepare = {}, bool hasDisplay = true)
        : program{MakeHeadlessRenderer(int(screen.x), int(screen.y)), CONTENT}, m_frame(frame) {
        Instantiate(*program.world.templates.Get("Services"), nullptr);
        StartStep::RunAll();
        Profile<TutorialData>().SetAndSaveSkipMap(0);  // he knows the way
        BattleSetup setup;
        setup.map = map;
        if (prepare) prepare(setup);
        Chance::Seed(seed);
        if (hasDisplay) ScreenStack::Instance().OpenMain(setup);
        else PlayBare(setup);
        Launch::Get().fast = true;
        for (int i = 0; i < 600 && !Battle::Now().isLoaded; ++i) program.Frame(1 / 60.0f);
        if (hasDisplay) CloseNews();
    }

    Battle& Data() { return Battle::Now(); }
    void CallWave() { Battle::Now().waveController->CallNextWave(0); }
    void Run(float seconds) {
        for (int frames = int(std::lround(seconds / m_frame)); frames > 0 && !Battle::Now().IsDecided(); --frames)
            frame(m_frame);
    }
    void Show(float seconds) {  // also beyond its end
        for (int i = 0; i < int(seconds * 60); ++i) program.Frame(1 / 60.0f);
    }
    static BaseTower* Build(size_t slot, int id, int level = 0, int branch = 0) {
        TowerPointController* point = Battle::Now().map->Slots().at(slot);
        BaseTower* tower = TowerSpawner::GetTower(id, level, branch);
        tower->GetNode().SetPosition(point->GetNode().Position());
        tower->InitTower(point);
        point->myTower = tower;
        BattleNews::NewTowerBuilt.Raise(tower);
        return tower;
    }

    Program program;
    std::function<void(float)> frame = [this](float seconds) { program.Frame(seconds); };  // for those who time it

private:
    // He has read which towers are new before anything begins.
    void CloseNews() {
        ScreenStack& screens = ScreenStack::Instance();
        int& pauses = program.world.clock.pauses;
        ++pauses;
        for (screens.BackToScreen(); screens.IsBusy() || pauses > 1;) program.Frame(0.1f);
        --pauses;
    }
    void PlayBare(const BattleSetup& setup) {
        Curtain* curtain = std::exchange(Curtain::current, nullptr);
        Instantiate(*program.world.templates.Get("Battle"), nullptr).Get<GameController>()->PlayGame(setup);
        program.Frame(1 / 60.0f);
        Curtain::current = curtain;
    }
    float m_frame;
};
