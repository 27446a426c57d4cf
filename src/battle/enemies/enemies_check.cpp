#include "base/content_check.h"
#include "base_enemy_skill.h"
#include "base_ranged_enemy.h"
#include "battle/units/clip_check.h"
#include "battle/units/detection_range.h"
#include "design/design_tables.h"
#include "design/table.h"
#include "design/units/base_enemy_data.h"
#include "design/units/enemy_tables.h"
#include "ids/enemy_id.h"

#include <set>

using Faults = ContentCheck::Faults;

// Animation events trigger attacks and spells, so an operation that no clip calls would never run.
static void CheckClipCalls(const BaseEnemy& enemy, const Component& component, const std::string& place,
                           Faults& faults) {
    for (const Engine::Operation& operation : component.GetType().operations) {
        // flyers are never blocked, so they need no melee attack
        if (std::string_view(operation.name) == "Attack" && enemy.IsType(UnitType::FLY)) continue;
        if (!IsCalledByClip(enemy.GetNode(), component, operation))
            faults.Add(place, "no clip calls " + std::string(component.GetType().name) + "." + operation.name);
    }
}

static void CheckTexts(const std::string& id, Faults& faults) {
    for (const char* key : {"enemy_name", "enemy_tag_", "enemy_details", "enemy_skill_", "enemy_new_details_"})
        if (!Ui::Get().texts.Has("enemy/" + (key + id)))
            faults.Add(ContentCheck::FindLocation(Ui::Get().painter.folder + "/texts/en/enemy.txt", key),
                       "no " + (key + id));
}

// Reports skill tables of missing enemies, and tables behind a gap: an earlier skill would get their numbers.
static void CheckSkillTables(const Rows<BaseEnemyData>& rows, Faults& faults) {
    const std::string folder = "EnemyDataLoader/enemySkills/";
    std::set<std::string> used;
    for (size_t id = 0; id < rows.size(); ++id)
        for (size_t skill = 0; skill < rows[id]->GetSkills().size(); ++skill)
            used.insert(folder + "enemy" + std::to_string(id) + "_skill" + std::to_string(skill));
    for (const std::string& name : Table::Names())
        if (name.starts_with(folder) && !used.contains(name))
            faults.Add(Ui::Get().painter.folder + "/tables/" + name + ".csv:1",
                       "no enemy has this skill, or the skill before it has no table");
}

static const ContentCheck enemies("enemies", [](Faults& faults) {
    const DesignTables tables = DesignTables::LoadIgnoringFaults();
    const auto& rows = Tables::enemies.RowsIn(tables);
    if (rows.empty()) return;  // the table is faulty, which its own check reports
    const std::string table = Ui::Get().painter.folder + "/tables/EnemyDataLoader/enemy.csv";
    for (const auto& [enumName, id] : NamesOf(EnemyId::Value()))
        if (id >= int(rows.size()))
            faults.Add(ContentCheck::FindTemplateLocation("Enemies/enemy_" + std::to_string(id)),
                       std::string(enumName) + " has no row " + std::to_string(id) + " in " + table);
    CheckSkillTables(rows, faults);
    for (size_t id = 0; id < rows.size(); ++id) {
        const std::string number = std::to_string(id), name = "Enemies/enemy_" + number;
        CheckTexts(number, faults);
        if (!World::Get().templates.Has(name)) {
            faults.Add(table + ":" + std::to_string(id + 2), "no template " + name);
            continue;
        }
        const std::string place = ContentCheck::FindTemplateLocation(name);
        const auto* enemy = World::Get().templates.Get<BaseEnemy>(name);
        if (!enemy) {
            faults.Add(place, "has no BaseEnemy component");
            continue;
        }
        CheckClipCalls(*enemy, *enemy, place, faults);
        std::vector<BaseEnemySkill*> skills;
        enemy->GetNode().GetAll(skills);
        if (enemy->NeedsSkill() && skills.empty())
            faults.Add(place, std::string(enemy->GetType().name) + " needs a skill, such as a DataOnlySkill");
        if (enemy->As<BaseRangedEnemy>() && !enemy->GetNode().GetInChildren<DetectionRange>())
            faults.Add(place, "shoots, but has no DetectionRange");
        for (size_t i = 0; i < skills.size(); ++i) {
            CheckClipCalls(*enemy, *skills[i], place, faults);
            if (i >= rows[id]->GetSkills().size() && skills[i]->data.cooldown <= 0)
                faults.Add(place, std::string(skills[i]->GetType().name) + " has neither a cooldown nor a table enemy" +
                                      number + "_skill" + std::to_string(i) + ".csv");
        }
    }
});
