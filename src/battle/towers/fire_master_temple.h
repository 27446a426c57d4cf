#pragma once
#include "mage_tower.h"

// Its master throws a large pot of fire at those on the ground and hushes casters and bosses, whom he also prefers as
// targets. A spell comes before a plain shot; his clip says when he is ready again.
class FireMasterTemple : public MageTower {
public:
    enum { kBigFireBall, kSilent };  // in mySkills

    void OnDetectEnemyInRange(BaseUnit* enemy) override;
    void UpdateManually() override;
    void OnInactive() override;

private:
    bool CheckSkillCondition(size_t slot) const;
    bool TryCast();
    Routine CoolingDown(size_t slot, float seconds);
};
