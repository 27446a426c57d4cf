#include "druid_temple.h"

#include "battle/tower_slot.h"
#include "mage_dragon.h"
#include "temple_druid.h"

REGISTER_COMPONENT(DruidTemple)

TempleDruid* DruidTemple::Druid() const { return myMage ? myMage->As<TempleDruid>() : nullptr; }

void DruidTemple::OnInitTower() {
    MageTower::OnInitTower();
    const Vec3 place = mySlot ? mySlot->defaultRallyPoint : Position();
    dragonRallyModule.Rally(place);
    spaceHoleRallyModule.Rally(place);
}

void DruidTemple::UpdateManually() {
    TempleDruid* druid = Druid();
    if (druid && IsFreeToAttack() && !isSilenced && druid->TryCastSpaceHole()) return;
    MageTower::UpdateManually();
}

void DruidTemple::UpgradeSkill(int skill) {
    MageTower::UpgradeSkill(skill);
    if (TempleDruid* druid = Druid(); druid && skill == TempleDruid::kDragonSkill) druid->OnDragonLevelUp();
}

void DruidTemple::ReturnToPool() {
    if (TempleDruid* druid = Druid(); druid && druid->myDragon) druid->myDragon->RemoveFromBattle();
    if (myAnim) myAnim->ShowPart("egg");
    MageTower::ReturnToPool();
}

void DruidTemple::HandleOnRallyPointChosen(const Vec3& point, bool isAllowed) {
    if (!isAllowed) return;
    dragonRallyModule.Rally(point);
    if (TempleDruid* druid = Druid(); druid && druid->myDragon) druid->myDragon->Rally(dragonRallyModule.rallyPoint);
}

void DruidTemple::HandleOnSecondRallyPointChosen(const Vec3& point, bool isAllowed) {
    if (isAllowed) spaceHoleRallyModule.Rally(point);
}
