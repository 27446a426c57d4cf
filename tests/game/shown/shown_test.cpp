#include "../battle/scripted_player.h"
#include "battle/camera_controller.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/rules/orders.h"
#include "hud/battle_hud.h"
#include "hud/tower_ring.h"
#include "picture/camera.h"
#include "picture/map_layout.h"
#include "showcase.h"

#include <gtest/gtest.h>

// A battle with a display, with the marks of the player's taps.
static void PlayWithDisplay(Promises& promises) {
    LocalStorage settings;
    constexpr int kLadyAshgrinsMap = 9;
    BattleRun run(kLadyAshgrinsMap, 0.1f, 5, {640, 360}, [&](BattleSetup& battle) {
        promises.ReadTemplates();
        battle.heroes = {0, 2, 5};
        TypicalProgress::Grant(kLadyAshgrinsMap, battle.heroes);
    });
    SetDrawingEnabled(run.program.renderer, false);
    auto& recorder = Node::Make("recorder").Add<ShownRecorder>();

    const auto& slots = Battle::Current().map->Slots();
    const auto tap = [&](const Vec3& place) {
        CameraController::Instance->SimulateTap(Camera::Main()->ToScreen(place));
        run.Run(1);
    };
    BaseTower* druids = BattleRun::BuildTower(0, 2, 3);
    for (size_t i = 0; i < TowerRing::Instance->buttons.size(); ++i) {
        druids->SelectUnit();
        if (TowerButton* option = TowerRing::Instance->buttons[i]; option->IsActive() && option->id >= 3) {
            option->PressButton();
            run.Run(0.5f);
            if (BattleHud::Instance->UIState() != UI_STATE::FREE) tap(slots[0]->defaultRallyPoint);
        }
        BattleHud::Instance->DeselectAll();
    }
    Orders::Sell(*slots[0]);

    const BattleReport report = ScriptedPlayer(run, PlayStyle::ORDINARY, 5).Play(900);
    run.RunScreens(5);
    printf("%d stars %.1f minutes\n", report.stars, report.minutes);
    promises.Keep(recorder.TakeNames(), {});
    PlayerProfile::Unload();
}

TEST(Shown, Everything) {
    const auto time = [](const std::string& what, const auto& act) {
        const auto begin = std::chrono::steady_clock::now();
        act();
        printf("%s: %.0f ms\n", what.c_str(),
               std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count());
    };
    Promises promises;
    {
        Showcase showcase(promises, 0);
        time("enemies", [&] { showcase.ShowEnemies(); });
        time("heroes", [&] { showcase.ShowHeroes(0); });
        time("towers", [&] { showcase.ShowTowers(); });
        time("items", [&] { showcase.ShowItems(); });
    }
    time("clothes", [&] { Showcase(promises, 0).ShowHeroes(1); });
    for (int map = 0; map < 40; ++map) {
        const std::string name = (map < 10 ? "0" : "") + std::to_string(map);
        const MapLayout layout(CONTENT "/maps", name);
        Promises::Names templates{"Maps/" + layout.theme};
        for (const auto& marker : layout.markers) templates.insert("Environments/" + marker.picture);
        if (!promises.AreKept(templates)) time("map " + name, [&] { Showcase(promises, map).ShowScenery(templates); });
    }
    time("display", [&] { PlayWithDisplay(promises); });
    const std::vector<std::string> broken = promises.Broken();
    printf("--- %d\n", int(broken.size()));
    for (const auto& one : broken) printf("%s\n", one.c_str());
}
