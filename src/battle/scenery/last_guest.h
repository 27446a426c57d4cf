#pragma once
#include "ids/enemy_id.h"
#include "map_event.h"

class BaseEnemy;
class MeteorCaller;

// A boss who is in no wave: she comes when all others have fallen, or at the latest some time after the last of them
// came. The battle is not won before she is gone, too. If she watches from the map's scenery until then, she jumps
// down from there. A map that has one is based on a template "Guests/map_" and its number.
class LastGuest : public MapEvent {
public:
    EnemyId::Value enemy = EnemyId::NONE;
    int gate = 0;
    float delay = 3, longestDelay = 120;  // seconds
    std::string line;                     // key of what she says before she jumps
    Vec2 landing;                         // on her lane
    FIELDS(MapEvent, enemy, gate, delay, longestDelay, line, landing)
    void Init() override;

protected:
    void OnUpdate() override;

private:
    void Appear();
    Routine JumpingDown();
    BaseEnemy* Enter();
    Ref<MeteorCaller> m_watcher;
    bool m_isAwaited = false, m_isLastWave = false;
};
