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

// Restores the game's speed, and removes effects and updates that would outlive the battle.
void GameController::OnDestroy() {
    World::Get().clock.scale = 1;
    UpdateManager::Instance().Clear();
    std::vector<Effect*> effects;
    World::Get().Root().GetAll(effects);
    for (Effect* effect : effects) effect->GetNode().Destroy();
}

void GameController::OnUpdate() { UpdateManager::Instance().Update(); }

void GameController::SetPaused(bool isPaused) {
    if (isPaused == m_isPaused) return;
    m_isPaused = isPaused;
    World::Get().clock.pauseCount += isPaused ? 1 : -1;
}

void GameController::PlayGame(BattleSetup setup) {
    Battle::Current().setup = std::move(setup);
    World::Get().clock.scale = 1;
    Start(LoadingBattle());
}

static const Animator* FigureOf(int enemy) {
    const BaseEnemy* original = EnemySpawner::Instance->FindTemplate(enemy);
    return original ? original->GetNode().GetInChildren<Animator>() : nullptr;
}

// Loads in small steps, one each frame, to keep the loading screen animated. Game time is paused, so that the duration
// of loading does not affect the battle.
Routine GameController::LoadingBattle() {
    const int seed = Random::Range(0, INT32_MAX);  // drawn before loading, which uses a varying number of random values
    LoadingOverlay* overlay = LoadingOverlay::current;
    std::shared_ptr<void> loadingToken = std::make_shared<int>();
    if (overlay) overlay->Show(loadingToken);
    SetPaused(true);
    ChallengeRules::Instance().Init(Battle::Current().setup.mode);
    LoadingOverlay::isStartBlocked = false;
    BattleEvents::StartGame.Raise();
    CameraController::Instance->SetCanLookAround(false);
    Get<BattleRules>()->AddEventHandlers();
    co_await EndOfFrame();

    // load the map and its waves
    if (const std::string fault = LoadMap(); !fault.empty()) {
        LogError(fault);
        SetPaused(false);
        if (overlay) overlay->Abort(Phrases::GetText("popup/map_damaged", {fault}));
        co_return;
    }
    co_await EndOfFrame();

    // load the units and their pictures
    const std::vector<int> enemies = Battle::Current().plan.EnemyIds();
    EnemySpawner::Instance->LoadEnemyData();
    for (size_t i = 0; i < enemies.size(); ++i) {
        EnemySpawner::Instance->PreloadEnemy(enemies[i]);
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

    // wait for the painting, and for permission to start
    if (LaunchOptions::Get().fast) Battle::Current().map->FinishLoading();  // scripts need a fixed number of frames
    while (Battle::Current().map->LoadingProgress() < 1) co_await EndOfFrame();
    if (SceneAssets::Get() && !BackgroundJobs::isSynchronous) Prerender::PaintEffects();  // in the background
    while (overlay && LoadingOverlay::isStartBlocked) co_await EndOfFrame();

    // start the battle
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

// Places the heroes at the map's markers for them. Heroes without a marker of their own stand near the first one.
void GameController::PlaceHeroes() {
    const std::vector<Vec2> places = Battle::Current().map->MarkerPositions("hero");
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

// Draws the enemies' figures in advance, or the game would stutter when the first of each type appears.
void GameController::PrerenderFigures(const std::vector<int>& enemies) const {
    if (!SceneAssets::Get()) return;
    std::vector<std::string> figures;
    for (const int enemy : enemies)
        if (const Animator* animator = FigureOf(enemy)) figures.push_back(animator->figure);
    Prerender::PaintFigures(figures);
    if (BackgroundJobs::isSynchronous) BackgroundJobs::Get().WaitForAll();  // scripts need a fixed number of frames
}

const std::string& GameController::WavesTable(const BattleSetup& setup) {
    const GameTables& data = GameTables::Instance();
    const size_t map = size_t(setup.mapId);
    switch (setup.mode) {
        case GameMode::TOURNAMENT:
            return data.tournamentMapData.at(map);
        case GameMode::HERO_TRIAL:
            return data.trialHeroMapData.at(size_t(setup.trialIndex));
        case GameMode::CHALLENGE:
            return data.challengeMapData.at(map);
        default:
            return data.mapData.at(map)->GetVariant(RemoteValues::Instance().GetIntValue("map_data_index"));
    }
}
