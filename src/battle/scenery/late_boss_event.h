#pragma once
#include "ids/enemy_id.h"
#include "map_event.h"

class BaseEnemy;
class MeteorCaller;

// A boss who is in no wave: she comes when all others have fallen, or at the latest some time after the last of them
// came. The battle is not won before she is gone, too. If she watches from the map's scenery until then, she jumps
// down from there. A map that has one is based on a template "Guests/map_" and its number.
class LateBossEvent : public MapEvent {
public:
    EnemyId::Value enemy = EnemyId::NONE;
    int gate = 0;
    float delay = 3, maxDelay = 120;  // seconds
    std::string line;                 // key of what she says before she jumps
    Vec2 landingPosition;             // on her lane
    FIELDS(MapEvent, enemy, gate, delay, maxDelay, line, landingPosition)
    void Init() override;

protected:
    void OnUpdate() override;

private:
    void Appear();
    Routine JumpingDown();
    BaseEnemy* SpawnBoss();
    Ref<MeteorCaller> m_watcher;
    bool m_isPending = false, m_isLastWave = false;
};
