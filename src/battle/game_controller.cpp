#include "game_controller.h"

#include "camera_controller.h"
#include "design_data/read_map_data.h"
#include "event_manager.h"
#include "frame/random_utils.h"
#include "game_data.h"
#include "map_controller.h"
#include "picture/animator.h"
#include "picture/gallery.h"
#include "picture/ground.h"
#include "profile/base_data.h"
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
    HoldClock(true);
    EventManager::OnStartGame();
    CameraController::Instance->SetCanZoomCamera(false);
    co_await EndOfFrame();

    const bool hasMap = GetMap();
    if (hasMap) {
        ReadDataMap();
        GameData::Instance().CreateWaveStatistic(0);
        co_await EndOfFrame();

        while (MapController::Instance->LoadingProgress() < 1) co_await EndOfFrame();
        RandomUtils::Seed(uint64_t(seed));
        EventManager::OnFinishLoadHeroData();
        CameraController::Instance->cameraState = CAMERA_STATE::FREE;
        CameraController::Instance->SetCanZoomCamera(true);
        MapController::Instance->ShowStartWaveButton(0);
        m_isLoaded = true;
    }
    HoldClock(false);
}

void GameController::HoldClock(bool isHeld) {
    if (std::exchange(m_holdsClock, isHeld) != isHeld) World::Get().clock.pauses += isHeld ? 1 : -1;
}

bool GameController::GetMap() {
    const std::string id = std::to_string(StartGameData::selectedMapId);
    const bool isCup = StartGameData::selectedMode == GameMode::TOURNAMENT;
    Node* map = World::Get().templates.Get((isCup ? "EndlessMaps/tournament_map_" : "Maps/map_") + id);
    if (map) Instantiate(*map, &GetNode());
    return map;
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
