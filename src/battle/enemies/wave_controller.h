#pragma once
#include "battle/battle.h"
#include "engine/engine.h"

// Sends the waves. Each gate of a wave spawns on its own; when the slowest is done, the next wave is counted down to,
// or the battle waits for its last enemy.
class WaveController : public Component {
public:
    bool startsNextWave = true;  // else each wave counts as the last, until somebody starts another
    int remainingSeconds = 0;    // whole seconds that the countdown has left, or had when it was cut short

    void StartWave(int waveID);                     // from 0; see CallNextWave
    void CallNextWave(int secondsEarly);            // counts it and starts it, if there is one
    void StopWaves();                               // nothing more comes by itself
    void StopCountdown() { StopTagged(kWaitTag); }  // before CallNextWave: else it calls one more

    // Whether the player may call the next wave now, and what he gets for not waiting.
    static inline Event<float> CallAllowed;  // seconds until it comes by itself; 0: it waits for him
    static inline Event<> CallForbidden;
    void AllowCall(float seconds);
    void ForbidCall();
    bool CanCall() const { return m_canCall; }
    int EarlyCallGold() const;

    bool AreAllGatesDone() const;

    void CountEnemy(int id, int change) { m_enemyCounts[id] += change; }  // on the map
    bool HasLivingBoss() const;

protected:
    void OnCreate() override;
    void OnDestroy() override;

private:
    static constexpr const char* kWaitTag = "wait";
    void HandleDecided(bool) { ForbidCall(); }
    Routine SpawningAtGate(int waveID, int gate);
    void Spawn(const EnemySpawnInfo& info);
    void FinishSpawning();
    Routine AwaitingNextWave();
    Routine AwaitingLastEnemy();
    void Countdown() { --remainingSeconds; }
    void LogStuckEnemies() const;
    std::string Tag() const { return std::to_string(Id()); }

    bool m_canCall = false;
    std::map<int, int> m_enemyCounts;                   // how many of each id live
    std::array<bool, MapWaves::kGates> m_isGateDone{};  // in the present wave
};
