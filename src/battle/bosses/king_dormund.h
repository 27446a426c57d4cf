#pragma once
#include "battle/enemies/base_enemy.h"

// The King on his feet. He strikes as he likes: with one of three blows.
class KingDormund : public BaseEnemy {
public:
    Event<> onTeleport;  // he has landed
    void Teleport();     // however healthy he is

    using BaseEnemy::Init;
    void Init(const LaneRef& startLane) override;

protected:
    void Strike() override;
};
