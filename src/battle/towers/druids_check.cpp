#include "battle/units/clip_check.h"
#include "temple_druid.h"
#include "tower_spawner.h"

static const ContentCheck druids("druids", [](ContentCheck::Faults& faults) {
    for (BaseTower* tower : TowerSpawner::Templates()) {
        const auto* druid = tower->GetNode().GetInChildren<TempleDruid>();
        if (!druid) continue;
        CheckClip(faults, *druid, "attack", "Attack");
        CheckClip(faults, *druid, "timegate", "OpenSpaceHole");
        if (!druid->dragonTemplate) {
            faults.Add(tower->GetNode(), "has no dragon");
            continue;
        }
        CheckClip(faults, *druid->dragonTemplate, "born", "FinishHatching");
        CheckClip(faults, *druid->dragonTemplate, "attack", "Attack");
        CheckClip(faults, *druid->dragonTemplate, "cast", "CastSkill");
    }
});
