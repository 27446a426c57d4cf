#pragma once
#include "battle/enemies/base_enemy.h"

// The King on foot. Each attack plays one of three clips at random.
class KingDormund : public BaseEnemy {
public:
    Event<> onTeleport;  // when the King has landed
    void Teleport();     // at any health

    using BaseEnemy::Init;
    void Init(const LaneRef& startLane) override;

protected:
    void Strike() override;
};
