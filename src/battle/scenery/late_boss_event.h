#pragma once
#include "ids/effect_id.h"
#include "ids/enemy_id.h"
#include "map_event.h"

class BaseEnemy;
class MeteorCaller;

// A boss outside the waves, who appears `delay` seconds after all other enemies are gone, or at the latest `maxDelay`
// seconds after the last one has spawned. The battle is not won before the boss is gone. If the map has a MeteorCaller,
// she is the boss and jumps down to the road. A map with a late boss is based on the template "Guests/map_<id>".
class LateBossEvent : public MapEvent {
public:
    EnemyId::Value enemy = EnemyId::NONE;
    int gate = 0;
    float delay = 3, maxDelay = 120;  // seconds
    std::string line;                 // text key; spoken before the jump
    Vec2 landingPosition;             // on the boss's lane
    EffectId::Value landingEffect{};
    FIELDS(MapEvent, enemy, gate, delay, maxDelay, line, landingPosition, landingEffect)
    void Init() override;

protected:
    void OnUpdate() override;

private:
    void Appear();
    Routine JumpingDown();
    BaseEnemy* SpawnBoss();
    Ref<MeteorCaller> m_meteorCaller;
    bool m_isPending = false, m_isLastWave = false;
};
