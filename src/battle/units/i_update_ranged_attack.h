#pragma once

// Those who look for enemies in a circle: it follows their attackRange.
class IUpdateRangedAttack {
public:
    virtual void UpdateRanged() = 0;

protected:
    ~IUpdateRangedAttack() = default;
};
