#pragma once
#include "mage_tower.h"
#include "tower_rally_module.h"
#include "two_rally_point_owner.h"

class TempleDruid;

// The tower of a TempleDruid. The druid can hatch a dragon, which fights at the first rally point, and open a space
// hole at the second one. The temple stores both rally points and the skills' levels.
class DruidTemple : public MageTower, public TwoRallyPointOwner {
public:
    TowerRallyModule dragonRallyModule, spaceHoleRallyModule;

    void UpgradeSkill(int skill) override;
    void ReturnToPool() override;
    void UpdateManually() override;
    void HandleOnRallyPointChosen(const Vec3& point, bool isAllowed) override;  // ignores forbidden positions
    void HandleOnSecondRallyPointChosen(const Vec3& point, bool isAllowed) override;
    using MageTower::StartAttackInterval;  // the druid's skills take the time of an attack

protected:
    void OnInitTower() override;

private:
    TempleDruid* Druid() const;
};
