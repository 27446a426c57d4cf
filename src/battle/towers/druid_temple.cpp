#include "druid_temple.h"

#include "battle/tower_point_controller.h"
#include "mage_dragon.h"
#include "temple_druid.h"

REGISTER_COMPONENT(DruidTemple)

TempleDruid* DruidTemple::Druid() const { return myMage ? myMage->As<TempleDruid>() : nullptr; }

void DruidTemple::SubInitTower() {
    MageTower::SubInitTower();
    const Vec3 place = myPoint ? myPoint->defaultPos : Position();
    druidRallyModule.Rally(place);
    spaceHoleRallyModule.Rally(place);
}

void DruidTemple::UpdateManually() {
    TempleDruid* druid = Druid();
    if (druid && CheckCanAttack() && !isSilent && druid->TryTimeGate()) return;
    MageTower::UpdateManually();
}

void DruidTemple::OnUpgradeSkill(int skill) {
    MageTower::OnUpgradeSkill(skill);
    if (TempleDruid* druid = Druid(); druid && skill == TempleDruid::kDragon) druid->OnDragonLevelUp();
}

void DruidTemple::OnInactive() {
    if (TempleDruid* druid = Druid(); druid && druid->myDragon) druid->myDragon->OnInactive();
    if (myAnim) myAnim->Show("egg");
    MageTower::OnInactive();
}

void DruidTemple::HandleOnRallyDone(const Vec3& point, bool isSuccess) {
    if (!isSuccess) return;
    druidRallyModule.Rally(point);
    if (TempleDruid* druid = Druid(); druid && druid->myDragon) druid->myDragon->Rally(druidRallyModule.rallyPoint);
}

void DruidTemple::HandleOnRally2Done(const Vec3& point, bool isSuccess) {
    if (isSuccess) spaceHoleRallyModule.Rally(point);
}
