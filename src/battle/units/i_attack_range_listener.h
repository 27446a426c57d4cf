#pragma once

// Those who look for enemies in a circle: it follows their attackRange.
class IAttackRangeListener {
public:
    virtual void UpdateAttackRange() = 0;

protected:
    ~IAttackRangeListener() = default;
};
