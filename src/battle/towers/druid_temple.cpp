#include "druid_temple.h"

#include "battle/tower_point_controller.h"
#include "mage_dragon.h"
#include "voodoo_master.h"

REGISTER_COMPONENT(DruidTemple)

VoodooMaster* DruidTemple::Druid() const { return myMage ? myMage->As<VoodooMaster>() : nullptr; }

void DruidTemple::SubInitTower() {
    MageTower::SubInitTower();
    const Vec3 place = myPoint ? myPoint->defaultPos : Position();
    druidRallyModule.Rally(place);
    spaceHoleRallyModule.Rally(place);
}

void DruidTemple::UpdateManually() {
    VoodooMaster* druid = Druid();
    if (druid && CheckCanAttack() && !isSilent && druid->TryTimeGate()) return;
    MageTower::UpdateManually();
}

void DruidTemple::OnUpgradeSkill(int skill) {
    MageTower::OnUpgradeSkill(skill);
    if (VoodooMaster* druid = Druid(); druid && skill == VoodooMaster::kDragon) druid->OnDragonLevelUp();
}

void DruidTemple::OnInactive() {
    if (VoodooMaster* druid = Druid(); druid && druid->myDragon) druid->myDragon->OnInactive();
    MageTower::OnInactive();
}

void DruidTemple::HandleOnRallyDone(const Vec3& point, bool isSuccess) {
    if (!isSuccess) return;
    druidRallyModule.Rally(point);
    if (VoodooMaster* druid = Druid(); druid && druid->myDragon) druid->myDragon->Rally(druidRallyModule.rallyPoint);
}

void DruidTemple::HandleOnRally2Done(const Vec3& point, bool isSuccess) {
    if (isSuccess) spaceHoleRallyModule.Rally(point);
}
