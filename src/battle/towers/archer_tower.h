#pragma once
#include "shooting_tower.h"

class Archer;
class UpgradeArcherPurpleData;

// A tower with two archers who shoot in turn at the same target. From purple upgrade level 5, some shots are stronger:
// they deal more damage the more armor and resistance the target has, and raise the attack speed of both archers.
class ArcherTower : public ShootingTower {
public:
    std::vector<Ref<Archer>> myArchers;                            // found among the child objects
    int currentArcher = 0;                                         // index of the archer who shoots next
    std::shared_ptr<const UpgradeArcherPurpleData> purpleUpgrade;  // null below purple upgrade level 5

    void InitData() override;
    void InitTower(TowerSlot* slot) override;

    // Called by the archers. RollStrongerShot decides for each normal shot whether it is a stronger one.
    bool RollStrongerShot(AttackType attackType, float damage) const;
    float StrongerShotDamage(float damage, const BaseUnit& victim) const;
    void BoostAttackSpeed();

protected:
    void OnCreate() override;
    void BeginAttack() override;
};
