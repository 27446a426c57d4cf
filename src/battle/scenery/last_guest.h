#pragma once
#include "battle/map_event.h"

// A boss who is in no wave: he comes when all others have fallen, or at the latest some time after the last wave has
// begun. The battle is not won before he has fallen, too.
class LastGuest : public MapEvent {
public:
    int enemy = -1, gate = 0;
    float delay = 3, longestDelay = 120;  // seconds
    FIELDS(MapEvent, enemy, gate, delay, longestDelay)
    void Init() override { m_isAwaited = true; }

protected:
    void OnUpdate() override;

private:
    void Appear();
    bool m_isAwaited = false, m_isLastWave = false;
};
