#include "battle/towers/elf_sentinel_tower.h"
#include "battle/towers/tower_spawner.h"
#include "battle/units/clip_check.h"
#include "design/design_tables.h"
#include "design/units/tower_data.h"
#include "design/units/tower_tables.h"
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
        for (const LearntSkill& one : soldier->myOwnSkill)
            if (!one.skill) faults.Add(soldier->GetNode(), "a skill is missing");
            else if (one.skill->myType != SKILL_TYPE::PASSIVE &&
                     std::none_of(animation->clip.begin(), animation->clip.end(), [&](const Animator::Clip& clip) {
                         return clip.name == one.skill->trigger && !clip.event.empty();
                     }))
                faults.Add(soldier->GetNode(), "its clip \"" + one.skill->trigger + "\" casts nothing");
    }
});

// What a barracks sells, its soldiers must know, in the same order: else the player pays for nothing.
static const ContentCheck lessons("lessons", [](ContentCheck::Faults& faults) {
    const DesignTables tables = DesignTables::LoadReadable();
    const auto& rows = Tables::barracks.In(tables);
    for (const BaseTower* tower : TowerSpawner::Templates()) {
        const auto row = size_t(tower->GetTowerId());
        if (!tower->As<BarrackTower>() || tower->As<ElfSentinelTower>() || row >= rows.size()) continue;
        const Soldier* soldier = SoldierSpawner::Template(rows[row]->soldierId);
        for (size_t i = 0; soldier && i < tower->mySkills.size(); ++i) {
            const BaseSkill* sold = tower->mySkills[i].skill;
            if (sold && (i >= soldier->myOwnSkill.size() || soldier->myOwnSkill[i].skill != sold))
                faults.Add(soldier->GetNode(), "does not know " + sold->GetNode().name + " at this place, which " +
                                                   tower->GetNode().name + " sells");
        }
    }
});
