#pragma once

class BaseUnit;
class UpgradeBarrackPurpleData;

// A purple barracks upgrade: some of the soldiers' attacks stun, and stunned enemies take more damage.
struct StunningBlows {
    float stunChance = 0;           // 0 to 1
    float stunTime = 0;             // seconds
    float damageTakenIncrease = 0;  // a fraction

    static StunningBlows FromUpgrade(const UpgradeBarrackPurpleData& data, int purpleLevel);  // all zero below level 5
    void ApplyTo(BaseUnit* victim) const;
};
