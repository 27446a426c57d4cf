#pragma once
#include "base/singleton.h"
#include "cup_result.h"

class BaseEnemy;
class BaseUnit;

// Counts the score of a cup battle. It receives the events of all battles and ignores those of other modes.
class CupScoreTracker : public Singleton<CupScoreTracker> {
public:
    static inline Event<int> scoreChanged;

    CupScoreTracker();
    const CupResult& Result() const { return m_result; }

private:
    void OnStart();
    void OnWave(int secondsEarly);
    void OnKill(BaseEnemy* enemy, BaseUnit*);
    void OnFinish(bool);
    void AddScore(int points);
    static void ShowResult();
    CupResult m_result;
    double m_startTime = 0;  // on the battle's clock
    bool m_isActive = false;
};
