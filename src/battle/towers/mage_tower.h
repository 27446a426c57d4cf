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
    void InitTower(TowerPointController* point) override;
    void Stun(float time) override;
    void RemoveStun() override;

protected:
    void OnCreate() override;
    void BeginAttack() override;

private:
    void HandleOnDealDamageUpgradePurple(const Hit& hit);
    void HandleOnIncreaseStackUpgradePurple(StackMarkEffect* mark);
    void SlowVictim(BaseUnit* unit);
    std::shared_ptr<const UpgradeMagePurpleData> m_marks;  // none before violet level 5
};
