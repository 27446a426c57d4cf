#pragma once

class BaseUnit;
class UpgradeBarrackPurpleData;

// What the violet stars add to soldiers' blows: some of them stun, and whoever is stunned so takes more damage.
struct StunningBlows {
    float attackRate = 0;                  // the chance, 0 to 1
    float stunTime = 0;                    // seconds
    float bonusDamageFromStunPercent = 0;  // a fraction

    static StunningBlows FromUpgrade(const UpgradeBarrackPurpleData& data, int purpleLevel);  // none below level 5
    void ApplyTo(BaseUnit* victim) const;
};
