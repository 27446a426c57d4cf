#include "wave_controller.h"

#include "battle/battle_events.h"
#include "battle/effects/effect_spawner.h"
#include "battle/map_controller.h"
#include "enemy_kind.h"
#include "enemy_spawner.h"
#include "ids/effect_id.h"
#include "picture/camera.h"

REGISTER_COMPONENT(WaveController)

namespace {
constexpr float kStuckCheckInterval = 240;  // seconds between checks of a battle that does not end
}  // namespace

void WaveController::OnCreate() {
    Battle::Current().waveController = this;
    Battle::Decided.Add<&WaveController::HandleDecided>(this);
}

void WaveController::OnDestroy() {
    StopTagged(SpawningTag());
    StopCountdown();
}

void WaveController::StartWave(int waveIndex) {
    CancelInvoke<&WaveController::Countdown>();
    Battle::Current().hasSpawnedAll = false;
    BattleEvents::NewWaveStarted.Raise(waveIndex);
    const EnemyWave* wave = Battle::Current().plan.FindWave(waveIndex);
    if (!wave) return;

    // Mark all gates before the first one starts. Otherwise a gate that is done at once would end the wave.
    m_isGateDone.fill(true);
    for (const EnemyWave::GateSpawns& gate : wave->Gates()) m_isGateDone[size_t(gate.gate)] = false;
    for (const EnemyWave::GateSpawns& gate : wave->Gates())
        StartTagged(SpawningAtGate(waveIndex, gate.gate), SpawningTag());

    if (Battle::Current().plan.StartedWaves() == Battle::Current().plan.WaveCount() && Camera::Main())
        EffectSpawner::GetEffect(EffectId::FINAL_WAVE)->Init(Vec2(Camera::Main()->GetNode().Position()));
}

void WaveController::CallNextWave(int secondsEarly) {
    if (StartNextWave()) BattleEvents::WaveCalled.Raise(secondsEarly);
}

bool WaveController::StartNextWave() {
    Battle& battle = Battle::Current();
    const int wave = battle.plan.StartedWaves();
    if (wave >= battle.plan.WaveCount() || battle.IsDecided()) return false;
    StopCountdown();
    ForbidCall();
    battle.plan.SetStartedWaves(wave + 1);
    StartWave(wave);
    return true;
}

void WaveController::AllowCall(float seconds) {
    m_canCall = true;
    CallAllowed.Raise(seconds);
}

void WaveController::ForbidCall() {
    m_canCall = false;
    CallForbidden.Raise();
}

int WaveController::EarlyCallGold() const { return std::max(remainingSeconds, 0) * Battle::Current().goldBonusPerSec; }

Routine WaveController::SpawningAtGate(int waveIndex, int gate) {
    const std::vector<EnemySpawnInfo> spawns = *Battle::Current().plan.FindWave(waveIndex)->FindEnemies(gate);
    for (size_t i = 0; i < spawns.size(); ++i) {
        co_await Seconds(spawns[i].time);
        Spawn(spawns[i]);
    }
    m_isGateDone[size_t(gate)] = true;
    if (AreAllGatesDone()) FinishSpawning();
}

void WaveController::Spawn(const EnemySpawnInfo& info) {
    BaseEnemy* enemy = EnemySpawner::Instance->GetEnemy(info.id, info.increase);
    if (!enemy) return;
    enemy->Init(Battle::Current().map->GateLane(info.gate, MapController::PickLane(info.lane)));
    enemy->gate = info.gate;
    enemy->NotifySpawned();
}

void WaveController::FinishSpawning() {
    Battle& battle = Battle::Current();
    if (battle.IsDecided()) return;
    if (battle.plan.StartedWaves() < battle.plan.WaveCount() && m_startsNextWave) {
        StartTagged(AwaitingNextWave(), kCountdownTag);
    } else {
        battle.hasSpawnedAll = true;
        StopRoutines();
        Start(AwaitingLastEnemy());
    }
}

bool WaveController::AreAllGatesDone() const {
    return std::ranges::all_of(m_isGateDone, [](bool isDone) { return isDone; });
}

Routine WaveController::AwaitingNextWave() {
    Battle& battle = Battle::Current();
    const float duration = float(battle.mapWaves.nextWaveDelay);
    remainingSeconds = battle.mapWaves.nextWaveDelay;
    InvokeRepeating<&WaveController::Countdown>(1, 1);
    AllowCall(duration);
    co_await Seconds(duration);
    CallNextWave(0);
}

// Wins a battle whose last enemies are stuck where they can neither be killed nor reach the exit. Waits while a boss
// lives.
Routine WaveController::AwaitingLastEnemy() {
    while (!Battle::Current().IsDecided()) {
        co_await Seconds(kStuckCheckInterval);
        if (Battle::Current().IsDecided() || HasLivingBoss()) continue;
        Battle::Current().Decide(true);
        LogStuckEnemies();
    }
}

bool WaveController::HasLivingBoss() const {
    return std::ranges::any_of(m_enemyCounts, [](const auto& kind) {
        return kind.second > 0 && EnemyKind::HasType(kind.first, UnitType::BOSS);
    });
}

void WaveController::LogStuckEnemies() const {
    std::string text = "map:" + std::to_string(Battle::Current().setup.mapId) +
                       "____enemyCurrent: " + std::to_string(Battle::Current().activeEnemyCount) + "____enemies:";
    for (const auto& [id, count] : m_enemyCounts)
        if (count > 0) text += "_" + std::to_string(id) + ":" + std::to_string(count);
    LogError(text);
}

void WaveController::StopWaves() {
    StopTagged(SpawningTag());
    StopCountdown();
    StopRoutines();
    SetAutoStart(false);
}
