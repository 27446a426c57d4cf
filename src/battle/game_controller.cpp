#include "game_controller.h"

#include "base/launch.h"
#include "base/random_utils.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle_rules.h"
#include "camera_controller.h"
#include "check_condition_service.h"
#include "curtain.h"
#include "design/base_data.h"
#include "event_manager.h"
#include "game_data.h"
#include "game_play_utils.h"
#include "map_controller.h"
#include "map_event.h"
#include "picture/animator.h"
#include "picture/effect.h"
#include "picture/gallery.h"
#include "picture/ground.h"
#include "read_map_data.h"
#include "start_game_data.h"
#include "wave_controller.h"

REGISTER_COMPONENT(GameController)

using Gameplay::GameData;

// The first hook of a new battle: nothing is left of the one before.
void GameController::OnCreate() {
    Instance = this;
    EventManager::ResetDelegate();
    GameData::Reset();
    s_isEndGame = false;
    waveController = Get<WaveController>();
}

void GameController::OnDisable() { HoldClock(false); }

// The rest of the game goes on at its usual pace, and sees nothing that still flies about.
void GameController::OnDestroy() {
    World::Get().clock.scale = 1;
    std::vector<Effect*> effects;
    World::Get().Root().GetAll(effects);
    for (Effect* effect : effects) effect->GetNode().Destroy();
}

void GameController::OnUpdate() { UpdateManager::Instance().Update(); }

void GameController::PlayGame() {
    World::Get().clock.scale = 1;
    s_isEndGame = false;
    Start(IPlayGame());
}

// A step each frame, so that the loading screen goes on. Game time stands still meanwhile: however long it takes, the
// battle that follows is the same.
Routine GameController::IPlayGame() {
    const int seed = RandomUtils::Range(0, INT32_MAX);
    Curtain* curtain = Curtain::current;
    if (curtain) curtain->Close();
    HoldClock(true);
    CheckConditionService::Instance().Init(StartGameData::selectedMode);
    EventManager::OnStartGame();
    CameraController::Instance->SetCanZoomCamera(false);
    Get<BattleRules>()->RegisterEvent();
    co_await EndOfFrame();
    if (!LoadMap()) {
        HoldClock(false);
        if (curtain) curtain->Leave();
        co_return;
    }
    co_await EndOfFrame();

    const std::vector<int> enemies = GameData::Instance().GetListEnemyMap();
    EnemySpawner::Instance->SetEnemyType();
    for (size_t i = 0; i < enemies.size(); ++i) {
        EnemySpawner::Instance->PreLoadEnemy(enemies[i]);
        co_await EndOfFrame();
    }
    PrepareFigures(enemies);
    for (size_t i = 0; i < StartGameData::selectedHeroes.size(); ++i) {
        HeroSpawner::PreloadHero(StartGameData::selectedHeroes[i]);
        co_await EndOfFrame();
    }
    if (Launch::Get().fast) MapController::Instance->FinishLoading();  // scripts count frames, not seconds
    while (MapController::Instance->LoadingProgress() < 1) co_await EndOfFrame();

    RandomUtils::Seed(uint64_t(seed));
    PlaceHeroes();
    EventManager::OnFinishLoadHeroData();
    CameraController::Instance->cameraState = CAMERA_STATE::FREE;
    CameraController::Instance->SetCanZoomCamera(true);
    if (curtain) curtain->Open();
    while (curtain && curtain->IsClosed()) co_await NextFrame();
    waveController->AllowCall(0);
    HoldClock(false);
    m_isLoaded = true;
    if (MapEvent* event = MapController::Instance->Get<MapEvent>()) event->Init();
}

bool GameController::LoadMap() {
    try {
        if (!GetMap()) return false;
        ReadDataMap();
    } catch (const std::exception& error) {
        LogError(error.what());
        return false;
    }
    GameData::Instance().Init();
    GameData::Instance().CreateWaveStatistic(0);
    return GameData::Instance().TotalWave > 0;
}

void GameController::HoldClock(bool isHeld) {
    if (std::exchange(m_holdsClock, isHeld) != isHeld) World::Get().clock.pauses += isHeld ? 1 : -1;
}

// At the map's places for them, or all round the first.
void GameController::PlaceHeroes() {
    const std::vector<Vec2> places = MapController::Instance->Marks("hero");
    for (size_t i = 0; i < StartGameData::selectedHeroes.size(); ++i) {
        BaseHero* hero = HeroSpawner::GetHero(StartGameData::selectedHeroes[i]);
        if (!hero) continue;
        if (!places.empty()) {
            const Vec2 place = places[i < places.size() ? i : 0];
            const Vec2 aside{RandomUtils::Range(0.0f, 0.3f), RandomUtils::Range(0.0f, 0.3f)};
            hero->GetNode().SetPosition(GamePlayUtils::UpdatePosition(place + aside));
        }
        EventManager::OnNewHeroSpawned(hero);
        hero->isCommanded = true;
        hero->GetNode().SetActive(true);
        hero->InitHero(true);
    }
}

void GameController::UpdateUI(bool isVictory) {
    if (std::exchange(s_isEndGame, true)) return;
    waveController->ForbidCall();
    Decided.Raise(isVictory);
}

bool GameController::GetMap() {
    const std::string id = std::to_string(StartGameData::selectedMapId);
    const bool isCup = StartGameData::selectedMode == GameMode::TOURNAMENT;
    Node* map = World::Get().templates.Get((isCup ? "EndlessMaps/tournament_map_" : "Maps/map_") + id);
    if (!map) return false;
    Instantiate(*map, &GetNode());
    const Vec2 half = MapController::Instance->Layout().size * 0.5f;
    if (limitWidth == 0) limitWidth = half.x;
    if (limitHeight == 0) limitHeight = half.y;
    return true;
}

// On all cores, instead of when the first of each comes round the corner.
void GameController::PrepareFigures(const std::vector<int>& enemies) const {
    if (!Gallery::Get()) return;
    std::vector<std::string> figures;
    for (int id : enemies)
        if (const BaseEnemy* enemy = EnemySpawner::Instance->Peek(id))
            if (const Animator* animator = enemy->GetNode().GetInChildren<Animator>())
                figures.push_back(animator->figure);
    Gallery::Get()->Prepare(figures);
}

void GameController::ReadDataMap() {
    const BaseData& data = BaseData::Instance();
    const int id = StartGameData::selectedMapId, dataId = StartGameData::selectedMapDataId;
    switch (StartGameData::selectedMode) {
        case GameMode::CAMPAIGN:
            return ReadMapData::StartReadMap(data.map_data.at(size_t(id))->GetMapData(0));
        case GameMode::TOURNAMENT:
            return ReadMapData::ReadMapTournament(data.tournament_map_data.at(size_t(id)));
        case GameMode::HERO_TRIAL:
            return ReadMapData::StartReadMap(data.trialhero_map_data.at(size_t(dataId)));
        case GameMode::CHALLENGE:
            return ReadMapData::StartReadMap(data.chanllenge_map_data.at(size_t(dataId)));
        default:
            return;
    }
}
