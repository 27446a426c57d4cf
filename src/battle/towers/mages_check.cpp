#include "battle/units/clip_check.h"
#include "fire_master_mage.h"
#include "tower_spawner.h"

static const ContentCheck mages("mages", [](ContentCheck::Faults& faults) {
    for (BaseTower* tower : TowerSpawner::Templates()) {
        const auto* mage = tower->GetNode().GetInChildren<Mage>();
        if (!mage) continue;
        CheckClip(faults, *mage, "attack", "Attack");
        if (!mage->As<FireMasterMage>()) continue;
        CheckClip(faults, *mage, "skill0", "ThrowBigFireBall");
        CheckClip(faults, *mage, "skill0", "EndAttackCooldown");
        CheckClip(faults, *mage, "skill1", "Silence");
        CheckClip(faults, *mage, "skill1", "EndAttackCooldown");
    }
});
