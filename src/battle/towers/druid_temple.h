#pragma once
#include "mage_tower.h"
#include "tower_rally_module.h"
#include "two_rally_point_owner.h"

class TempleDruid;

// Its druid learns to hatch a dragon, which fights at the first flag, and to open a gate at the second one. The temple
// keeps both flags and what he has learnt.
class DruidTemple : public MageTower, public TwoRallyPointOwner {
public:
    TowerRallyModule dragonRallyModule, spaceHoleRallyModule;

    void UpgradeSkill(int id) override;
    void ReturnToPool() override;
    void UpdateManually() override;
    void HandleOnRallyPointChosen(const Vec3& point, bool isSuccess) override;  // a tap that failed changes nothing
    void HandleOnSecondRallyPointChosen(const Vec3& point, bool isSuccess) override;
    using MageTower::StartAttackInterval;  // a spell takes the time of an attack

protected:
    void OnInitTower() override;

private:
    TempleDruid* Druid() const;
};
