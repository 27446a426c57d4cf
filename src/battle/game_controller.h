#pragma once
#include "engine/engine.h"

class BaseEnemy;
class BaseSkill;
class BaseTower;
class BaseUnit;
class StartWaveButton;
class WaveController;

// Runs one battle: loads it, applies its rules and ends it. It drives everything that is registered with the
// UpdateManager.
class GameController : public Component {
public:
    static inline Ref<GameController> Instance;

    float limitWidth = 0, limitHeight = 0;  // how far from the middle heroes may go; 0: anywhere
    int goldBonusPerSec = 3;                // for a wave that is called early
    Ref<WaveController> waveController;     // on the same object
    FIELDS(Component, limitWidth, limitHeight, goldBonusPerSec)

    int activeEnemy = 0;     // on the map
    bool lastEnemy = false;  // no more will come
    void SetLastEnemy(bool isLast) { lastEnemy = isLast; }

    void PlayGame();
    static bool IsEndGame() { return s_isEndGame; }
    void UpdateUI(bool isVictory);  // ends the battle; only the first end counts

    // The unit behind a contact, or none with a log line.
    template<class Unit = BaseUnit>
    static Unit* GetAndUpdateUnit(const Collider& collider) {
        Unit* unit = collider.Get<Unit>();
        if (!unit) LogError("no unit at " + collider.GetNode().name);
        return unit;
    }

protected:
    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override;

private:
    static inline bool s_isEndGame = false;
};
