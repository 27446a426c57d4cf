#include "battle/towers/elf_sentinel_tower.h"
#include "battle/towers/tower_spawner.h"
#include "battle/units/clip_check.h"
#include "design/design_tables.h"
#include "design/units/tower_data.h"
#include "design/units/tower_tables.h"
#include "ids/soldier_id.h"
#include "soldier_spawner.h"

// Clip events trigger attacks and skills: without its event, an attack deals no damage.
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
        for (const UnitSkill& unitSkill : soldier->mySkills) {
            if (!unitSkill.skill) {
                faults.Add(soldier->GetNode(), "a skill is missing");
                continue;
            }
            unitSkill.skill->ReadSkillData();  // no tower has the skill of Tavish's souls
            if (unitSkill.skill->myType != SKILL_TYPE::PASSIVE &&
                std::none_of(animation->clip.begin(), animation->clip.end(), [&](const Animator::Clip& clip) {
                    return clip.name == unitSkill.skill->castClip && !clip.event.empty();
                }))
                faults.Add(soldier->GetNode(),
                           "its clip \"" + unitSkill.skill->castClip + "\" has no event that casts the skill");
        }
    }
});

// Soldiers need the skills that their barracks sells, in the same order. Otherwise a bought skill has no effect.
static const ContentCheck soldierSkills("soldier skills", [](ContentCheck::Faults& faults) {
    const DesignTables tables = DesignTables::LoadIgnoringFaults();
    const auto& rows = Tables::barracks.RowsIn(tables);
    for (const BaseTower* tower : TowerSpawner::Templates()) {
        const auto row = size_t(tower->TableRow());
        if (!tower->As<BarrackTower>() || tower->As<ElfSentinelTower>() || row >= rows.size()) continue;
        const Soldier* soldier = SoldierSpawner::Template(rows[row]->soldierId);
        for (size_t i = 0; soldier && i < tower->mySkills.size(); ++i) {
            const BaseSkill* sold = tower->mySkills[i].skill;
            if (sold && (i >= soldier->mySkills.size() || soldier->mySkills[i].skill != sold))
                faults.Add(soldier->GetNode(), "lacks the skill " + sold->GetNode().name + " at index " +
                                                   std::to_string(i) + ", where " + tower->GetNode().name +
                                                   " sells it");
        }
    }
});
