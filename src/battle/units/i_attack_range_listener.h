#pragma once

// Interface of objects with a detection circle that must follow changes of attackRange.
class IAttackRangeListener {
public:
    virtual void UpdateAttackRange() = 0;

protected:
    ~IAttackRangeListener() = default;
};
