#pragma once
#include "troop_leader.h"

// A tower that sends two parties, each to a place of its own.
class TwoTroopLeader : public TroopLeader {
public:
    virtual void HandleOnRally2Done(const Engine::Vec3& point, bool isSuccess) = 0;

protected:
    ~TwoTroopLeader() = default;
};
