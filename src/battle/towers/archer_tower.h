#pragma once
#include "shooting_tower.h"

class Archer;
class UpgradeArcherPurpleData;

// Two archers who take turns at one target. With all violet star upgrades some shots hurt more, by the target's armor
// and resistance, and make both of them faster.
class ArcherTower : public ShootingTower {
public:
    std::vector<Ref<Archer>> myArchers;                            // all that stand on it
    int currentArcher = 0;                                         // who shoots next
    std::shared_ptr<const UpgradeArcherPurpleData> purpleUpgrade;  // none before violet level 5

    void InitData() override;
    void InitTower(TowerSlot* point) override;

    // Asked by the archers at each plain shot.
    bool RollStrongerShot(AttackType attackType, float damage) const;
    float StrongerShotDamage(float damage, const BaseUnit& victim) const;
    void BoostAttackSpeed();

protected:
    void OnCreate() override;
    void BeginAttack() override;
};
