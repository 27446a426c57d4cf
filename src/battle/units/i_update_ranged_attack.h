#pragma once

// Those whose reach others may change: the circle of their range changes with it.
class IUpdateRangedAttack {
public:
    virtual void UpdateRanged(float attackRange) = 0;

protected:
    ~IUpdateRangedAttack() = default;
};
