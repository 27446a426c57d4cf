#include "battle/units/clip_check.h"
#include "ids/soldier_id.h"
#include "soldier_spawner.h"

// A blow or spell whose event is missing never lands.
static const ContentCheck soldiers("soldiers", [](ContentCheck::Faults& faults) {
    for (const auto& [name, id] : NamesOf(SoldierId::Value())) {
        const Soldier* soldier = SoldierSpawner::Template(id);
        if (!soldier) {
            faults.Add(std::string("soldier ") + name, "has no template");
            continue;
        }
        CheckClip(faults, *soldier, "attack", "Attack");
        CheckClip(faults, *soldier, "turn", "Flip");
        const auto* animation = soldier->GetNode().GetInChildren<UnitAnimation>();
        for (const Skills& one : soldier->myOwnSkill)
            if (!one.skill) faults.Add(soldier->GetNode(), "a skill is missing");
            else if (one.skill->myType != SKILL_TYPE::PASSIVE &&
                     std::none_of(animation->clip.begin(), animation->clip.end(), [&](const Animator::Clip& clip) {
                         return clip.name == one.skill->trigger && !clip.event.empty();
                     }))
                faults.Add(soldier->GetNode(), "its clip \"" + one.skill->trigger + "\" casts nothing");
    }
});
