#pragma once

class BaseUnit;

// Who is told of enemies that come into its range.
class HasRangeUnit {
public:
    virtual void OnDetectEnemyInRange(BaseUnit* enemy) = 0;
    virtual void OnEnemyGetOutRange(BaseUnit* enemy) = 0;  // the dead, too

protected:
    ~HasRangeUnit() = default;
};
