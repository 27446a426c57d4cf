#pragma once
#include "shooting_tower.h"

class Mage;
class StackMarkEffect;
class UpgradeMagePurpleData;

// A tower with one mage, whose magic damage ignores armor. From purple upgrade level 5, hits add marks to an enemy;
// enough marks explode and slow the enemies around.
class MageTower : public ShootingTower {
public:
    Ref<Mage> myMage;  // found among the child objects

    void InitData() override;
    void InitTower(TowerSlot* slot) override;
    void Stun(float time) override;
    void RemoveStun() override;

protected:
    void OnCreate() override;
    void BeginAttack() override;

private:
    void MarkVictim(const Hit& hit);
    void HandleOnMarkStacked(StackMarkEffect* mark);
    void SlowVictim(BaseUnit* unit);
    std::shared_ptr<const UpgradeMagePurpleData> m_purpleUpgrade;  // null below purple upgrade level 5
};
