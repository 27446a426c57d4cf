#include "../battle/scripted_player.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/rules/orders.h"
#include "battle/towers/soldiers/soldier.h"
#include "picture/map_layout.h"
#include "showcase.h"

#include <gtest/gtest.h>

// On the first map, whose scenery cheers at the end.
static void PlayWholeBattle(Promises& promises, unsigned seed) {
    LocalStorage settings;
    BattleRun run(0, 0.1f, seed, {640, 360}, [&](BattleSetup& battle) {
        promises.ReadTemplates();
        battle.heroes = {0, 2, 5};
        constexpr int kMapsWon = 10;
        TypicalProgress::Grant(kMapsWon, battle.heroes);
    });
    SetDrawingEnabled(run.program.renderer, false);
    auto& recorder = Node::Make("recorder").Add<ShownRecorder>();

    // what the player may not happen to do
    const MapController& map = *Battle::Current().map;
    const Vec3 place = map.Slots()[0]->defaultRallyPoint;
    for (auto* event :
         {&BattleEvents::RallyPointChosen, &BattleEvents::SecondRallyPointChosen, &BattleEvents::TargetChosen})
        for (const bool isAllowed : {true, false}) event->Raise(place, isAllowed), run.Run(0.5f);
    BattleRun::BuildTower(0, 0);
    Orders::Sell(*map.Slots()[0]);
    BattleEvents::GemsEarned.Raise(1, place);
    const auto spawnEnemyAt = [&](const Vec3& spot) -> BaseEnemy& {
        BaseEnemy& enemy = *EnemySpawner::Instance->GetEnemy(0);
        enemy.Init(map.GateLane(0, true));
        enemy.NotifySpawned();
        enemy.PlaceOnLane(spot);
        return enemy;
    };
    spawnEnemyAt(map.GateLane(0, true)->PositionAt(0.95f)).SelectUnit();  // gets through
    std::vector<Soldier*> guards;
    Battle::RootNode()->GetAll(guards);
    guards.at(0)->SelectUnit();
    spawnEnemyAt(guards[0]->Position());
    run.Run(5);
    guards[0]->ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});

    ScriptedPlayer(run, PlayStyle::ORDINARY, seed).Play();
    run.RunScreens(5);
    promises.Keep(recorder.TakeNames(), {});
    PlayerProfile::Unload();
}

// On the maps that have scenery of their own.
static void ShowMaps(Promises& promises, unsigned seed) {
    for (int map = 0; map < 40; ++map) {
        const MapLayout layout(CONTENT "/maps", (map < 10 ? "0" : "") + std::to_string(map));
        Promises::Names templates{"Maps/" + layout.theme};
        for (const MapLayout::Item& marker : layout.markers) templates.insert("Environments/" + marker.picture);
        if (!promises.AreKept(templates)) Showcase(promises, map, seed).ShowScenery(templates);
    }
}

static void ShowUnits(Promises& promises, int map, unsigned seed, int skin, int rounds) {
    Showcase showcase(promises, map, seed);
    showcase.rounds = rounds;
    showcase.ShowEnemies();
    showcase.ShowCursedHero();
    showcase.ShowHeroes(skin);
    showcase.ShowTowers();
    showcase.ShowItems();
}

// Whatever content/ holds for battles appears in some battle. Otherwise a line is missing that shows or plays it, or it
// is left over.
TEST(Shown, EverythingThatContentHoldsForBattles) {
    RunRandomSeeds(1, [](unsigned seed) {
        Promises promises;
        ShowUnits(promises, 0, seed, 0, 1);
        ShowUnits(promises, 0, seed, 1, 2);
        PlayWholeBattle(promises, seed);
        ShowMaps(promises, seed);
        constexpr int kMapWithRoadsDown = 19;
        for (int tries = 0; tries < 4 && !promises.Broken().empty(); ++tries)
            ShowUnits(promises, kMapWithRoadsDown, seed + unsigned(tries), tries % 2, 4);
        for (const std::string& one : promises.Broken()) ADD_FAILURE() << "No battle shows or plays " << one;
    });
}
