#include "wave_controller.h"

#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/statuses/effect_spawner.h"
#include "design/config_statics.h"
#include "event_manager.h"
#include "game_controller.h"
#include "map_controller.h"
#include "picture/camera.h"
#include "start_game_data.h"

REGISTER_COMPONENT(WaveController)

using Gameplay::GameData;

namespace {
constexpr float END_GAME_TIME_OUT = 240;  // seconds between two looks at a battle that does not end
constexpr int kFinalWaveEffect = 94;
}  // namespace

void WaveController::OnDestroy() {
    KillTagged(Tag());
    StopCountdown();
}

void WaveController::StartWave(int waveID) {
    CancelInvoke<&WaveController::Countdown>();
    GameController::Instance->SetLastEnemy(false);
    EventManager::OnNewWaveStarted(waveID);
    const EnemyWave* wave = GameData::Instance().GetEnemyWave(waveID);
    if (!wave) return;

    // all gates first: one that is done at once must not take the others for done
    m_isGateOutOfEnemy.fill(true);
    for (const EnemyWave::Gate& gate : wave->EnemySpawns()) m_isGateOutOfEnemy[size_t(gate.gate)] = false;
    for (const EnemyWave::Gate& gate : wave->EnemySpawns()) StartTagged(SpawnAtGate(waveID, gate.gate), Tag());

    if (GameData::Instance().CurrentWave() == GameData::Instance().TotalWave && Camera::Main())
        EffectSpawner::GetEffect(kFinalWaveEffect)->Init(Vec2(Camera::Main()->GetNode().Position()));
}

void WaveController::CallNextWave(int secondsEarly) {
    GameData& data = GameData::Instance();
    const int wave = data.CurrentWave();
    if (wave >= data.TotalWave) return;
    ForbidCall();
    data.SetCurrentWave(wave + 1);
    StartWave(wave);
    EventManager::OnIsNextWaveCalledEarly(secondsEarly);
}

void WaveController::AllowCall(float seconds) {
    m_canCall = true;
    CallAllowed.Raise(seconds);
}

void WaveController::ForbidCall() {
    m_canCall = false;
    CallForbidden.Raise();
}

int WaveController::EarlyGold() const { return std::max(timeRemain, 0) * GameController::Instance->goldBonusPerSec; }

Routine WaveController::SpawnAtGate(int waveID, int gate) {
    const auto spawns = GameData::Instance().GetListEnemyStartInfoByWave(waveID, gate);
    for (size_t i = 0; i < spawns.size(); ++i) {
        co_await Seconds(spawns[i].time);
        Spawn(spawns[i]);
    }
    m_isGateOutOfEnemy[size_t(gate)] = true;
    if (IsOutOfEnemyAllGate()) FinishSpawning();
}

void WaveController::Spawn(const EnemySpawnInfo& info) {
    BaseEnemy* enemy = EnemySpawner::Instance->GetEnemy(info.id, info);
    if (!enemy) return;
    enemy->Init(MapController::Instance->GetWayPoint(info));
    enemy->gate = info.gate;
    EventManager::OnNewEnemySpawned(enemy);
}

void WaveController::FinishSpawning() {
    const GameData& data = GameData::Instance();
    if (data.CurrentWave() < data.TotalWave && autoWaitForNextWave) {
        StartTagged(WaitForNextWave(), kWaitTag);
    } else {
        GameController::Instance->SetLastEnemy(true);
        StopRoutines();
        Start(IECheckLastEnemy());
    }
}

bool WaveController::IsOutOfEnemyAllGate() const {
    return std::ranges::all_of(m_isGateOutOfEnemy, [](bool isOut) { return isOut; });
}

Routine WaveController::WaitForNextWave() {
    GameData& data = GameData::Instance();
    data.CreateWaveStatistic(data.CurrentWave());
    const float duration = float(data.TimeAutoNextWave);
    timeRemain = data.TimeAutoNextWave;
    InvokeRepeating<&WaveController::Countdown>(1, 1);
    AllowCall(duration);
    co_await Seconds(duration);
    CallNextWave(0);
}

// A battle whose last enemies can neither be reached nor reach the exit is won after a while; bosses take their time.
Routine WaveController::IECheckLastEnemy() {
    while (!GameController::IsEndGame()) {
        co_await Seconds(END_GAME_TIME_OUT);
        if (GameController::IsEndGame() || CheckRemainBoss()) continue;
        GameController::Instance->UpdateUI(true);
        LogStuckEnemies();
    }
}

bool WaveController::CheckRemainBoss() const {
    return std::ranges::any_of(ConfigStatics::listBossEnemyId, [&](int id) {
        const auto found = m_mapCheckEnemy.find(id);
        return found != m_mapCheckEnemy.end() && found->second > 0;
    });
}

void WaveController::LogStuckEnemies() const {
    std::string text = "map:" + std::to_string(StartGameData::selectedMapId) +
                       "____enemyCurrent: " + std::to_string(GameController::Instance->activeEnemy) + "____enemies:";
    for (const auto& [id, count] : m_mapCheckEnemy)
        if (count > 0) text += "_" + std::to_string(id) + ":" + std::to_string(count);
    LogError(text);
}

void WaveController::StopWaitAutoNextWave() {
    KillTagged(Tag());
    StopCountdown();
    StopRoutines();
    autoWaitForNextWave = false;
}
