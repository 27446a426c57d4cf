#pragma once

// A tower's skill that acts by itself. Hears of each level that is bought, once it counts.
class ITowerSkill {
public:
    virtual void OnUpgrade() = 0;

protected:
    ~ITowerSkill() = default;
};
