#include "wave_controller.h"

#include "battle/battle_news.h"
#include "battle/effects/effect_spawner.h"
#include "battle/map_controller.h"
#include "enemy_kind.h"
#include "enemy_spawner.h"
#include "ids/effect_id.h"
#include "picture/camera.h"

REGISTER_COMPONENT(WaveController)

namespace {
constexpr float END_GAME_TIME_OUT = 240;  // seconds between two looks at a battle that does not end
}  // namespace

void WaveController::OnCreate() {
    Battle::Now().waveController = this;
    Battle::Decided.Add<&WaveController::HandleDecided>(this);
}

void WaveController::OnDestroy() {
    KillTagged(Tag());
    StopCountdown();
}

void WaveController::StartWave(int waveID) {
    CancelInvoke<&WaveController::Countdown>();
    Battle::Now().lastEnemy = false;
    BattleNews::NewWaveStarted.Raise(waveID);
    const EnemyWave* wave = Battle::Now().plan.Get(waveID);
    if (!wave) return;

    // all gates first: one that is done at once must not take the others for done
    m_isGateDone.fill(true);
    for (const EnemyWave::Gate& gate : wave->EnemySpawns()) m_isGateDone[size_t(gate.gate)] = false;
    for (const EnemyWave::Gate& gate : wave->EnemySpawns()) StartTagged(SpawningAtGate(waveID, gate.gate), Tag());

    if (Battle::Now().plan.CurrentWave() == Battle::Now().plan.TotalWave() && Camera::Main())
        EffectSpawner::GetEffect(EffectId::FINAL_WAVE)->Init(Vec2(Camera::Main()->GetNode().Position()));
}

void WaveController::CallNextWave(int secondsEarly) {
    Battle& battle = Battle::Now();
    const int wave = battle.plan.CurrentWave();
    if (wave >= battle.plan.TotalWave() || battle.IsDecided()) return;
    ForbidCall();
    battle.plan.SetCurrentWave(wave + 1);
    StartWave(wave);
    BattleNews::WaveCalled.Raise(secondsEarly);
}

void WaveController::AllowCall(float seconds) {
    m_canCall = true;
    CallAllowed.Raise(seconds);
}

void WaveController::ForbidCall() {
    m_canCall = false;
    CallForbidden.Raise();
}

int WaveController::EarlyGold() const { return std::max(timeRemain, 0) * Battle::Now().goldBonusPerSec; }

Routine WaveController::SpawningAtGate(int waveID, int gate) {
    const std::vector<EnemySpawnInfo> spawns = *Battle::Now().plan.Get(waveID)->GetEnemySpawns(gate);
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
    enemy->Init(Battle::Now().map->GetWayPoint(info.gate, MapController::GetLane(info.lane)));
    enemy->gate = info.gate;
    enemy->Announce();
}

void WaveController::FinishSpawning() {
    Battle& battle = Battle::Now();
    if (battle.IsDecided()) return;  // nobody waits for another wave
    if (battle.plan.CurrentWave() < battle.plan.TotalWave() && autoWaitForNextWave) {
        StartTagged(AwaitingNextWave(), kWaitTag);
    } else {
        battle.lastEnemy = true;
        StopRoutines();
        Start(AwaitingLastEnemy());
    }
}

bool WaveController::AreAllGatesDone() const {
    return std::ranges::all_of(m_isGateDone, [](bool isOut) { return isOut; });
}

Routine WaveController::AwaitingNextWave() {
    Battle& battle = Battle::Now();
    const float duration = float(battle.table.timeAutoNextWave);
    timeRemain = battle.table.timeAutoNextWave;
    InvokeRepeating<&WaveController::Countdown>(1, 1);
    AllowCall(duration);
    co_await Seconds(duration);
    CallNextWave(0);
}

// A battle whose last enemies can neither be reached nor reach the exit is won after a while; bosses take their time.
Routine WaveController::AwaitingLastEnemy() {
    while (!Battle::Now().IsDecided()) {
        co_await Seconds(END_GAME_TIME_OUT);
        if (Battle::Now().IsDecided() || CheckRemainBoss()) continue;
        Battle::Now().Decide(true);
        LogStuckEnemies();
    }
}

bool WaveController::CheckRemainBoss() const {
    return std::ranges::any_of(
        m_mapCheckEnemy, [](const auto& kind) { return kind.second > 0 && EnemyKind::Is(kind.first, UnitType::BOSS); });
}

void WaveController::LogStuckEnemies() const {
    std::string text = "map:" + std::to_string(Battle::Now().setup.map) +
                       "____enemyCurrent: " + std::to_string(Battle::Now().activeEnemy) + "____enemies:";
    for (const auto& [id, count] : m_mapCheckEnemy)
        if (count > 0) text += "_" + std::to_string(id) + ":" + std::to_string(count);
    LogError(text);
}

void WaveController::StopWaves() {
    KillTagged(Tag());
    StopCountdown();
    StopRoutines();
    autoWaitForNextWave = false;
}
