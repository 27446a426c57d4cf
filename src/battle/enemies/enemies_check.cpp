#include "base/content_check.h"
#include "base_enemy.h"
#include "base_skill_enemy.h"
#include "design/base_enemy_data.h"
#include "design/design_tables.h"
#include "picture/gallery.h"

#include <set>

using Faults = ContentCheck::Faults;

// What a component offers to clips must be called by one: else its blow or spell never falls.
static void CheckCalls(const BaseEnemy& enemy, const Component& component, Faults& faults) {
    const std::vector<Animator*> animators = [&] {
        std::vector<Animator*> all;
        enemy.GetNode().GetAll(all);
        return all;
    }();
    for (const Engine::Operation& operation : component.GetType().operations) {
        if (std::string_view(operation.name) == "Attack" && enemy.IsType(UnitType::FLY)) continue;  // nobody blocks it
        bool isCalled = false;
        for (const Animator* animator : animators)
            for (const Animator::Clip& clip : animator->clip)
                for (const Animator::ClipEvent& event : clip.event)
                    isCalled = isCalled || (event.call.target == &component && event.call.operation == &operation);
        if (!isCalled) faults.Add(enemy.GetNode().name, std::string("no clip calls ") + operation.name);
    }
}

// Numbers in these fields are those of effects, missiles and enemies.
static void CheckNumbers(const BaseEnemy& enemy, const Component& component, Faults& faults) {
    static const std::set<std::string_view> effects = {"steam",      "efHealth",  "efAttackRange", "effect",
                                                       "effectBoss", "effectOrc", "effectRise",    "skillEffect",
                                                       "beam",       "impact",    "ropes"},
                                            missiles = {"myArrow", "myMagic", "myBullet", "seed"},
                                            enemies = {"myOrc", "target", "hatch", "grandoIds"};
    Engine::World& world = World::Get();
    for (const Engine::Field& field : component.GetType().fields) {
        if (!field.write) continue;
        const std::string text = field.write(reinterpret_cast<const char*>(&component) + field.offset);
        std::string_view rest = text;
        while (!rest.empty()) {
            const std::string number(Engine::TakeItem(rest, ','));
            const bool isThere = effects.contains(field.name)
                                     ? number == "0" || Gallery::Get()->effects.Effect(std::atoi(number.c_str()))
                                 : missiles.contains(field.name)
                                     ? number == "0" || world.templates.Has("Bullets/bullet_" + number)
                                 : enemies.contains(field.name) ? world.templates.Has("Enemies/enemy_" + number)
                                                                : true;
            if (!isThere) faults.Add(enemy.GetNode().name, std::string("no ") + field.name + " " + number);
        }
    }
}

static const ContentCheck enemies("enemies", [](Faults& faults) {
    const DesignTables tables = DesignTables::Load([](const std::string& key) { return key; });
    const auto rows = tables.GetAllLocalData<BaseEnemyData>(LocalDataType::EnemyNormal);
    for (size_t id = 0; id < rows.size(); ++id) {
        const auto* enemy = World::Get().templates.Get<BaseEnemy>("Enemies/enemy_" + std::to_string(id));
        if (!enemy) {
            faults.Add("content/templates/enemies.xml", "no enemy " + std::to_string(id));
            continue;
        }
        std::vector<BaseSkillEnemy*> skills;
        enemy->GetNode().GetAll(skills);
        if (const size_t count = rows[id]->GetSkills().size(); skills.size() > count)
            faults.Add(enemy->GetNode().name,
                       std::to_string(skills.size()) + " skills, but " + std::to_string(count) + " tables for them");
        CheckCalls(*enemy, *enemy, faults);
        CheckNumbers(*enemy, *enemy, faults);
        for (const BaseSkillEnemy* skill : skills)
            CheckCalls(*enemy, *skill, faults), CheckNumbers(*enemy, *skill, faults);
    }
});
