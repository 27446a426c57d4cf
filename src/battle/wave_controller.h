#pragma once
#include "engine/engine.h"

class BaseEnemy;

// Sends the waves. Each gate of a wave spawns on its own; when the slowest is done, the next wave is counted down to,
// or the battle waits for its last enemy.
class WaveController : public Component {
public:
    bool autoWaitForNextWave = true;  // else no countdown follows a wave
    int timeRemain = 0;               // whole seconds of the countdown that are left

    void StartWave(int waveID);  // from 0; the caller has already counted it in GameData
    void StopWaitAutoNextWave();
    void SetAutoForNextWave(bool value) { autoWaitForNextWave = value; }
    bool IsOutOfEnemyAllGate() const;

    void ClearEnemyLog();
    void CountEnemy(int id, int change);  // those that are on the map
    bool CheckRemainBoss() const;

protected:
    void OnDestroy() override;

private:
    Routine StartGate(int gate, int wave);
    Routine WaitForNextWave();
    Routine IECheckLastEnemy();
    void Countdown() { --timeRemain; }
    void ShowFinalWave();
    std::string Tag() const { return std::to_string(Id()); }

    std::vector<int> m_mapCheckEnemy;           // alive, by id
    std::array<bool, 50> m_isGateOutOfEnemy{};  // in the present wave
};
