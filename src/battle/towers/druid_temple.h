#pragma once
#include "mage_tower.h"
#include "tower_rally_module.h"
#include "two_troop_leader.h"

class TempleDruid;

// Its druid learns to hatch a dragon, which fights at the first flag, and to open a gate at the second one. The temple
// keeps both flags and what he has learnt.
class DruidTemple : public MageTower, public TwoTroopLeader {
public:
    TowerRallyModule druidRallyModule, spaceHoleRallyModule;

    void OnUpgradeSkill(int id) override;
    void OnInactive() override;
    void UpdateManually() override;
    void HandleOnRallyDone(const Vec3& point, bool isSuccess) override;  // a tap that failed changes nothing
    void HandleOnRally2Done(const Vec3& point, bool isSuccess) override;
    using MageTower::StartAttackInterval;  // a spell takes the time of an attack

protected:
    void SubInitTower() override;

private:
    TempleDruid* Druid() const;
};
