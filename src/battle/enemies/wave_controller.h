#pragma once
#include "battle/battle.h"
#include "engine/engine.h"

// Starts the waves. The gates of a wave spawn their enemies independently. When all gates are done, the controller
// counts down to the next wave, or waits for the last enemy.
class WaveController : public Component {
public:
    int remainingSeconds = 0;  // until the next wave; keeps its value once that wave has started

    void CallNextWave(int secondsEarly);  // starts the next wave, if there is one
    bool StartNextWave();                 // the same for a wave that the player cannot call; false if there is none
    void StopWaves();                     // ends spawning, and SetAutoStart(false)
    // Whether each wave starts the next one. If not, only CallNextWave and StartNextWave start a wave, and each one
    // counts as the last.
    void SetAutoStart(bool isOn) { m_startsNextWave = isOn; }

    // Whether the player may call the next wave early, and the gold for doing so.
    static inline Event<float> CallAllowed;  // seconds until the wave starts by itself; 0: it waits for the player
    static inline Event<> CallForbidden;
    void AllowCall(float seconds);
    void ForbidCall();
    bool CanCall() const { return m_canCall; }
    int EarlyCallGold() const;

    bool AreAllGatesDone() const;

    void CountEnemy(int id, int change) { m_enemyCounts[id] += change; }  // 1 when an enemy appears, -1 when it goes

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    static constexpr const char* kCountdownTag = "wait";
    void StartWave(int waveIndex);
    void StopCountdown() { StopTagged(kCountdownTag); }
    void HandleDecided(bool) { ForbidCall(); }
    Routine SpawningAtGate(int waveIndex, int gate);
    void Spawn(const EnemySpawnInfo& info);
    void FinishSpawning();
    Routine AwaitingNextWave();
    Routine AwaitingLastEnemy();
    void Countdown() { --remainingSeconds; }
    bool HasLivingBoss() const;
    void LogStuckEnemies() const;
    std::string SpawningTag() const { return std::to_string(Id()); }

    bool m_canCall = false;
    bool m_startsNextWave = true;
    std::map<int, int> m_enemyCounts;                   // living enemies by id
    std::array<bool, MapWaves::kGates> m_isGateDone{};  // in the current wave
};
