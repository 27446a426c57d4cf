#pragma once
#include "engine/engine.h"

class BaseUnit;
class BattleRules;
class WaveController;

// Runs one battle: loads it, drives its modules and ends it. What its events are worth is the work of BattleRules, what
// its end brings that of BattleEnd, both on the same object.
class GameController : public Component {
public:
    static inline Ref<GameController> Instance;

    float limitWidth = 0, limitHeight = 0;  // how far from the middle heroes may go; 0: anywhere
    int goldBonusPerSec = 3;                // for a wave that is called early
    FIELDS(Component, limitWidth, limitHeight, goldBonusPerSec)

    Ref<WaveController> waveController;
    int activeEnemy = 0;     // on the map
    bool lastEnemy = false;  // no more will come
    void SetLastEnemy(bool isLast) { lastEnemy = isLast; }

    void PlayGame();
    void HoldClock(bool isHeld);  // game time stands still
    bool IsLoaded() const { return m_isLoaded; }
    static bool IsEndGame() { return s_isEndGame; }
    // Whatever belongs to the battle hangs here, and goes with it. None in tests of single units.
    static Node* Scene() { return Instance ? &Instance->GetNode() : nullptr; }
    static inline Event<bool> Decided;  // a victory? Its result follows
    void UpdateUI(bool isVictory);      // ends the battle; only the first end counts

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
    void OnDisable() override;
    void OnDestroy() override;

private:
    Routine IPlayGame();
    bool LoadMap();  // false, with a line in the log, when there is nothing to play
    bool GetMap();
    void ReadDataMap();
    void PlaceHeroes();
    void PrepareFigures(const std::vector<int>& enemies) const;
    bool m_isLoaded = false, m_holdsClock = false;
    static inline bool s_isEndGame = false;
};
