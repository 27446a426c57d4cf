#include "game_controller.h"

#include "base/launch_options.h"
#include "base/random.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/camera_controller.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/enemies/wave_controller.h"
#include "battle/ground_position.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/map_controller.h"
#include "battle/scenery/map_event.h"
#include "battle_rules.h"
#include "challenge_rules.h"
#include "design/game_tables.h"
#include "design/remote_values.h"
#include "design/texts/phrases.h"
#include "loading_overlay.h"
#include "picture/animator.h"
#include "picture/background_jobs.h"
#include "picture/effect.h"
#include "picture/ground.h"
#include "picture/prerender.h"
#include "picture/scene_assets.h"

REGISTER_COMPONENT(GameController)

void GameController::OnDisable() { SetPaused(false); }

// The rest of the game goes on at its usual pace, and sees nothing that still flies about.
void GameController::OnDestroy() {
    World::Get().clock.scale = 1;
    std::vector<Effect*> effects;
    World::Get().Root().GetAll(effects);
    for (Effect* effect : effects) effect->GetNode().Destroy();
}

void GameController::OnUpdate() { UpdateManager::Instance().Update(); }

void GameController::PlayGame(BattleSetup setup) {
    Battle::Current().setup = std::move(setup);
    World::Get().clock.scale = 1;
    Start(LoadingBattle());
}

static const Animator* FigureOf(int enemy) {
    const BaseEnemy* original = EnemySpawner::Instance->FindTemplate(enemy);
    return original ? original->GetNode().GetInChildren<Animator>() : nullptr;
}

// A step each frame, so that the loading screen goes on. Game time stands still meanwhile: however long it takes, the
// battle that follows is the same.
Routine GameController::LoadingBattle() {
    const int seed = Random::Range(0, INT32_MAX);  // of the battle, however often loading it draws
    LoadingOverlay* overlay = LoadingOverlay::current;
    std::shared_ptr<void> loadingToken = std::make_shared<int>();
    if (overlay) overlay->Show(loadingToken);
    SetPaused(true);
    ChallengeRules::Instance().Init(Battle::Current().setup.mode);
    LoadingOverlay::isStartBlocked = false;
    BattleEvents::StartGame.Raise();
    CameraController::Instance->SetCanLookAround(false);
    Get<BattleRules>()->RegisterEvent();
    co_await EndOfFrame();

    // the map, with its waves
    if (const std::string fault = LoadMap(); !fault.empty()) {
        LogError(fault);
        SetPaused(false);
        if (overlay) overlay->Abort(Phrases::GetText("popup/map_damaged", {fault}));
        co_return;
    }
    co_await EndOfFrame();

    // all who will fight, and their pictures
    const std::vector<int> enemies = Battle::Current().plan.EnemyIds();
    EnemySpawner::Instance->LoadEnemyData();
    for (size_t i = 0; i < enemies.size(); ++i) {
        EnemySpawner::Instance->PreLoadEnemy(enemies[i]);
        co_await EndOfFrame();
    }
    PrerenderFigures(enemies);
    while (!BackgroundJobs::Get().IsIdle()) co_await EndOfFrame();
    for (const int enemy : enemies) {
        const Animator* animator = SceneAssets::Get() ? FigureOf(enemy) : nullptr;
        if (animator) SceneAssets::Get()->FindFigure(animator->figure);
        co_await EndOfFrame();
    }
    for (size_t i = 0; i < Battle::Current().setup.heroes.size(); ++i) {
        HeroSpawner::PreloadHero(Battle::Current().setup.heroes[i]);
        co_await EndOfFrame();
    }

    // what is still being painted, or holds the curtain
    if (LaunchOptions::Get().fast) Battle::Current().map->FinishLoading();  // scripts count frames, not seconds
    while (Battle::Current().map->LoadingProgress() < 1) co_await EndOfFrame();
    if (SceneAssets::Get() && !BackgroundJobs::isSynchronous) Prerender::PaintEffects();  // while the first wave comes
    while (overlay && LoadingOverlay::isStartBlocked) co_await EndOfFrame();

    // the battle begins
    Random::Seed(uint64_t(seed));
    World::Get().physics.ResetStepTime();
    PlaceHeroes();
    BattleEvents::HeroesLoaded.Raise();
    CameraController::Instance->cameraState = CAMERA_STATE::FREE;
    CameraController::Instance->SetCanLookAround(true);
    loadingToken = nullptr;
    if (overlay) overlay->Hide();
    while (overlay && overlay->IsShown()) co_await NextFrame();
    Battle::Current().waveController->AllowCall(0);
    SetPaused(false);
    Battle::Current().isLoaded = true;
    if (MapEvent* event = Battle::Current().map->Get<MapEvent>()) event->Init();
}

std::string GameController::LoadMap() {
    Battle& battle = Battle::Current();
    try {
        PlaceMap();
        const std::string& waves = WavesTable(battle.setup);
        battle.ReadWaves(waves);
        battle.Reset();
        return battle.plan.WaveCount() > 0 ? "" : waves + ": no waves";
    } catch (const std::exception& error) {
        return error.what();
    }
}

// At the map's places for them, or all round the first.
void GameController::PlaceHeroes() {
    const std::vector<Vec2> places = Battle::Current().map->MarkPositions("hero");
    const std::vector<int>& heroes = Battle::Current().setup.heroes;
    for (size_t i = 0; i < heroes.size(); ++i) {
        BaseHero* hero = HeroSpawner::GetHero(heroes[i]);
        if (!hero) continue;
        if (!places.empty()) {
            const Vec2 place = places[i < places.size() ? i : 0];
            const Vec2 aside{Random::Range(0.0f, 0.3f), Random::Range(0.0f, 0.3f)};
            hero->GetNode().SetPosition(GroundPosition(place + aside));
        }
        BattleEvents::NewHeroSpawned.Raise(hero);
        hero->isPlayerControlled = true;
        hero->GetNode().SetActive(true);
        hero->InitHero(true);
    }
}

void GameController::PlaceMap() {
    Battle& battle = Battle::Current();
    const std::string id = std::to_string(battle.setup.mapId);
    const bool isCup = battle.setup.mode == GameMode::TOURNAMENT;
    const std::string name = (isCup ? "EndlessMaps/tournament_map_" : "Maps/map_") + id;
    Node* map = World::Get().templates.Get(name);
    if (!map) throw std::runtime_error(name);
    Instantiate(*map, &GetNode());
    if (const std::string& fault = battle.map->Layout().error; !fault.empty()) throw std::runtime_error(fault);
    const Vec2 half = battle.map->Layout().size * 0.5f;
    if (battle.heroLimitX == 0) battle.heroLimitX = half.x;
    if (battle.heroLimitY == 0) battle.heroLimitY = half.y;
}

// Painted now, instead of when the first of each comes round the corner.
void GameController::PrerenderFigures(const std::vector<int>& enemies) const {
    if (!SceneAssets::Get()) return;
    std::vector<std::string> figures;
    for (const int enemy : enemies)
        if (const Animator* animator = FigureOf(enemy)) figures.push_back(animator->figure);
    Prerender::PaintFigures(figures);
    if (BackgroundJobs::isSynchronous) BackgroundJobs::Get().WaitForAll();  // scripts count frames, not seconds
}

const std::string& GameController::WavesTable(const BattleSetup& setup) {
    const GameTables& data = GameTables::Instance();
    const size_t map = size_t(setup.mapId);
    switch (setup.mode) {
        case GameMode::TOURNAMENT:
            return data.tournamentMapData.at(map);
        case GameMode::HERO_TRIAL:
            return data.trialheroMapData.at(size_t(setup.trialIndex));
        case GameMode::CHALLENGE:
            return data.challengeMapData.at(map);
        default:
            return data.mapData.at(map)->GetVariant(RemoteValues::Instance().GetIntValue("map_data_index"));
    }
}
