#include "game_controller.h"

#include "base/chance.h"
#include "base/launch.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/camera_controller.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/enemies/wave_controller.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/map_controller.h"
#include "battle/on_ground.h"
#include "battle/scenery/map_event.h"
#include "battle_rules.h"
#include "challenge_rules.h"
#include "curtain.h"
#include "design/game_tables.h"
#include "design/remote_values.h"
#include "design/texts/phrases.h"
#include "picture/ahead.h"
#include "picture/animator.h"
#include "picture/effect.h"
#include "picture/errands.h"
#include "picture/gallery.h"
#include "picture/ground.h"

REGISTER_COMPONENT(GameController)

void GameController::OnDisable() { HoldClock(false); }

// The rest of the game goes on at its usual pace, and sees nothing that still flies about.
void GameController::OnDestroy() {
    World::Get().clock.scale = 1;
    std::vector<Effect*> effects;
    World::Get().Root().GetAll(effects);
    for (Effect* effect : effects) effect->GetNode().Destroy();
}

void GameController::OnUpdate() { UpdateManager::Instance().Update(); }

void GameController::PlayGame(BattleSetup setup) {
    Battle::Now().setup = std::move(setup);
    World::Get().clock.scale = 1;
    Start(LoadingBattle());
}

static const Animator* FigureOf(int enemy) {
    const BaseEnemy* original = EnemySpawner::Instance->Peek(enemy);
    return original ? original->GetNode().GetInChildren<Animator>() : nullptr;
}

// A step each frame, so that the loading screen goes on. Game time stands still meanwhile: however long it takes, the
// battle that follows is the same.
Routine GameController::LoadingBattle() {
    const int seed = Chance::Range(0, INT32_MAX);  // of the battle, however often loading it draws
    Curtain* curtain = Curtain::current;
    std::shared_ptr<void> work = std::make_shared<int>();
    if (curtain) curtain->Close(work);
    HoldClock(true);
    ChallengeRules::Instance().Init(Battle::Now().setup.mode);
    Curtain::isHeld = false;
    BattleNews::StartGame.Raise();
    CameraController::Instance->SetCanLookAround(false);
    Get<BattleRules>()->RegisterEvent();
    co_await EndOfFrame();

    // the map, with its waves
    if (const std::string fault = LoadMap(); !fault.empty()) {
        LogError(fault);
        HoldClock(false);
        if (curtain) curtain->Leave(Phrases::GetText("popup/map_damaged", {fault}));
        co_return;
    }
    co_await EndOfFrame();

    // all who will fight, and their pictures
    const std::vector<int> enemies = Battle::Now().plan.EnemyIds();
    EnemySpawner::Instance->ChooseNumbers();
    for (size_t i = 0; i < enemies.size(); ++i) {
        EnemySpawner::Instance->PreLoadEnemy(enemies[i]);
        co_await EndOfFrame();
    }
    PrepareFigures(enemies);
    while (!Errands::Get().AreAllBack()) co_await EndOfFrame();
    for (const int enemy : enemies) {
        const Animator* animator = Gallery::Get() ? FigureOf(enemy) : nullptr;
        if (animator) Gallery::Get()->FindFigure(animator->figure);
        co_await EndOfFrame();
    }
    for (size_t i = 0; i < Battle::Now().setup.heroes.size(); ++i) {
        HeroSpawner::PreloadHero(Battle::Now().setup.heroes[i]);
        co_await EndOfFrame();
    }

    // what is still being painted, or holds the curtain
    if (Launch::Get().fast) Battle::Now().map->FinishLoading();  // scripts count frames, not seconds
    while (Battle::Now().map->LoadingProgress() < 1) co_await EndOfFrame();
    if (Gallery::Get() && !Errands::waits) Ahead::PaintEffects();  // while the first wave comes
    while (curtain && Curtain::isHeld) co_await EndOfFrame();

    // the battle begins
    Chance::Seed(uint64_t(seed));
    World::Get().physics.Restart();
    PlaceHeroes();
    BattleNews::FinishLoadHeroData.Raise();
    CameraController::Instance->cameraState = CAMERA_STATE::FREE;
    CameraController::Instance->SetCanLookAround(true);
    work = nullptr;
    if (curtain) curtain->Open();
    while (curtain && curtain->IsClosed()) co_await NextFrame();
    Battle::Now().waveController->AllowCall(0);
    HoldClock(false);
    Battle::Now().isLoaded = true;
    if (MapEvent* event = Battle::Now().map->Get<MapEvent>()) event->Init();
}

std::string GameController::LoadMap() {
    Battle& battle = Battle::Now();
    try {
        PlaceMap();
        const std::string& waves = WavesTable(battle.setup);
        battle.ReadWaves(waves);
        battle.Begin();
        return battle.plan.TotalWave() > 0 ? "" : waves + ": no waves";
    } catch (const std::exception& error) {
        return error.what();
    }
}

// At the map's places for them, or all round the first.
void GameController::PlaceHeroes() {
    const std::vector<Vec2> places = Battle::Now().map->Marks("hero");
    const std::vector<int>& heroes = Battle::Now().setup.heroes;
    for (size_t i = 0; i < heroes.size(); ++i) {
        BaseHero* hero = HeroSpawner::GetHero(heroes[i]);
        if (!hero) continue;
        if (!places.empty()) {
            const Vec2 place = places[i < places.size() ? i : 0];
            const Vec2 aside{Chance::Range(0.0f, 0.3f), Chance::Range(0.0f, 0.3f)};
            hero->GetNode().SetPosition(OnGround(place + aside));
        }
        BattleNews::NewHeroSpawned.Raise(hero);
        hero->isCommanded = true;
        hero->GetNode().SetActive(true);
        hero->InitHero(true);
    }
}

void GameController::PlaceMap() {
    Battle& battle = Battle::Now();
    const std::string id = std::to_string(battle.setup.map);
    const bool isCup = battle.setup.mode == GameMode::TOURNAMENT;
    const std::string name = (isCup ? "EndlessMaps/tournament_map_" : "Maps/map_") + id;
    Node* map = World::Get().templates.Get(name);
    if (!map) throw std::runtime_error(name);
    Instantiate(*map, &GetNode());
    if (const std::string& fault = battle.map->Layout().fault; !fault.empty()) throw std::runtime_error(fault);
    const Vec2 half = battle.map->Layout().size * 0.5f;
    if (battle.limitWidth == 0) battle.limitWidth = half.x;
    if (battle.limitHeight == 0) battle.limitHeight = half.y;
}

// Painted now, instead of when the first of each comes round the corner.
void GameController::PrepareFigures(const std::vector<int>& enemies) const {
    if (!Gallery::Get()) return;
    std::vector<std::string> figures;
    for (const int enemy : enemies)
        if (const Animator* animator = FigureOf(enemy)) figures.push_back(animator->figure);
    Ahead::PaintFigures(figures);
    if (Errands::waits) Errands::Get().Finish();  // scripts count frames, not seconds
}

const std::string& GameController::WavesTable(const BattleSetup& setup) {
    const GameTables& data = GameTables::Instance();
    const size_t map = size_t(setup.map);
    switch (setup.mode) {
        case GameMode::TOURNAMENT:
            return data.tournamentMapData.at(map);
        case GameMode::HERO_TRIAL:
            return data.trialheroMapData.at(size_t(setup.trialWaves));
        case GameMode::CHALLENGE:
            return data.challengeMapData.at(map);
        default:
            return data.mapData.at(map)->GetMapData(RemoteValues::Instance().GetIntValue("map_data_index"));
    }
}
