#pragma once
#include "battle/enemies/base_enemy.h"

// King Dormund on foot, as he fights after leaving his Throne. Each attack plays one of three clips at random.
class KingDormund : public BaseEnemy {
public:
    Event<> onTeleport;  // raised when the King has landed
    void Teleport();     // at any health; by itself the skill waits until enough health is lost

    using BaseEnemy::Init;
    void Init(const LaneRef& startLane) override;

protected:
    void Strike() override;
};
