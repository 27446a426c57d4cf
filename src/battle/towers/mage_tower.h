#pragma once
#include "shooting_tower.h"

class Mage;
class StackMarkEffect;
class UpgradeMagePurpleData;

// One mage who hits hard through armor. Of the violet star upgrades he gets marks: several hits in time on one enemy
// make it burst, and those around it slow.
class MageTower : public ShootingTower {
public:
    Ref<Mage> myMage;  // found among its children

    void InitData() override;
    void InitTower(TowerSlot* point) override;
    void Stun(float time) override;
    void RemoveStun() override;

protected:
    void OnCreate() override;
    void BeginAttack() override;

private:
    void MarkVictim(const Hit& hit);
    void HandleOnMarkStacked(StackMarkEffect* mark);
    void SlowVictim(BaseUnit* unit);
    std::shared_ptr<const UpgradeMagePurpleData> m_purpleUpgrade;  // none before violet level 5
};
