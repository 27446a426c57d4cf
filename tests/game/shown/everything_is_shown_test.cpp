#include "../watch/battle_sweep.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/items/power_item.h"
#include "battle/rules/orders.h"
#include "battle/towers/base_tower.h"
#include "battle/towers/tower_spawner.h"
#include "battle/units/base_skill.h"
#include "design/upgrades/upgrade_tables.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/effect_table.h"
#include "player/progress.h"
#include "promises.h"

#include <gtest/gtest.h>

#include <fstream>

namespace {
using Names = ShownRecorder::Names;
constexpr int kTries = 6;

class Showcase : public BattleSweep {
public:
    Showcase() : BattleSweep(2 + 3 * 40), m_recorder(Node::Make("recorder").Add<ShownRecorder>()) {
        m_gate = PickLanePlace();
        m_gate.distance = 0;
        for (float inside = 0; m_middle == 0; inside += 0.1f)
            if (Map().IsWalkable(At(inside).Position())) m_middle = std::max(inside + 2, m_gate.lane->length * 0.3f);
        float nearest = 1e9f;
        for (size_t i = 0; i < Map().Slots().size(); ++i)
            if (const float d =
                    (Vec2(Map().Slots()[i]->GetNode().Position()) - Vec2(At(m_middle + 1).Position())).Length();
                d < nearest)
                nearest = d, m_slot = i;
    }
    Promises promises;
    Names all;

    void ShowEnemies() {
        for (int id = 0; EnemySpawner::Instance->FindData(id); ++id) {
            EnemySpawner::Instance->PreloadEnemy(id);
            promises.Add(EnemySpawner::Instance->FindTemplate(id)->GetNode());
        }
        for (int id = 0; EnemySpawner::Instance->FindData(id); ++id) {
            BaseEnemy* original = EnemySpawner::Instance->FindTemplate(id);
            std::vector<BaseEnemySkill*> skills;
            original->GetNode().GetAll(skills);
            std::erase_if(skills, [](const BaseEnemySkill* one) { return one->isPassive; });
            Act({&original->GetNode()}, std::max<size_t>(1, skills.size()), [&](int round, size_t skill) {
                Promises::Idle idle;
                for (size_t i = 0; i < skills.size(); ++i)
                    if (i != skill) idle.insert(&skills[i]->GetType());
                BaseEnemy& enemy = SpawnEnemy(id, At(0));
                if (round % 2 == 0) enemy.health = enemy.maxHealth = 20000;
                for (BaseEnemySkill* one : enemy.skills)
                    if (idle.contains(&one->GetType())) one->SetReady(false);
                SpawnDefender(0, m_middle);
                SpawnDefender(7, m_middle + 0.5f);
                SpawnDefender(2, m_middle + 1);
                Run(15 + 10 * float(round % 3));
                if (!enemy.isDead)
                    for (int i = 0; i < 3; ++i)
                        SpawnEnemy(0, At(std::max(0.f, enemy.LaneProgress() * m_gate.lane->length - 0.3f))).health = 10;
                Run(15);
                for (BaseHero* hero : Living<BaseHero>()) KnockOut(*hero);
                Run(5);
                for (int i = 0; i < 3; ++i) {
                    for (BaseEnemy* one : Living<BaseEnemy>())
                        if (one->CanBeTargeted()) KnockOut(*one);
                    Run(4);
                }
                return idle;
            });
        }
    }
    void ShowHeroes() {
        auto& templates = World::Get().templates;
        for (const int id : kHeroes) {
            std::set<const Node*> actors;
            const std::string number = std::to_string(id);
            for (const std::string& name : {"Heros/hero_" + number + "_0", "SkillHeros/skillhero_" + number})
                if (templates.Has(name)) promises.Add(*templates.Get(name)), actors.insert(templates.Get(name));
            Act(actors, 4, [&](int round, size_t skill) {
                LearnOnly(id, int(skill));
                BaseHero& hero = SpawnHero(id, At(m_middle).Position());
                SpawnDefender(id == 0 ? 7 : 0, m_middle + 0.7f).health = 500;
                Run(1);
                SpawnWave(0, 300);
                Run(3);
                for (int i = 0; i < 3; ++i) {
                    Orders::CastSkill(hero, hero.Position() + Vec3{0.5f, 0});
                    Run(6);
                    hero.CancelAiming();
                    SpawnWave(0, 100);
                    Run(10);
                }
                SpawnWave(round % 2 ? 6 : 16, 100);
                Run(10);
                KnockOut(hero);
                Run(8);
                return Promises::Idle();
            });
        }
    }
    void ShowTowers() {
        for (BaseTower* original : TowerSpawner::Templates()) {
            std::set<const Node*> actors{&original->GetNode()};
            for (const UnitSkill& skill : original->mySkills) actors.insert(&skill.skill->GetNode());
            if (const BaseUnit* soldier = original->TrainedUnit()) actors.insert(&soldier->GetNode());
            for (const Node* one : actors) promises.Add(*const_cast<Node*>(one));
            Act(actors, std::max<size_t>(1, original->mySkills.size()), [&](int, size_t skill) {
                BaseTower& tower = *BattleRun::BuildTower(m_slot, original->id, original->level, original->branch);
                Run(2);
                if (skill < tower.mySkills.size()) tower.UpgradeSkill(int(skill));
                SpawnWave(0, 2000);
                Run(15);
                if (skill < tower.mySkills.size()) tower.UpgradeSkill(int(skill)), tower.UpgradeSkill(int(skill));
                SpawnWave(16, 500);
                SpawnWave(0, 100);
                Run(20);
                SpawnWave(6, 5000);
                Run(30);
                return Promises::Idle();
            });
        }
    }
    void ShowItems() {
        std::vector<PowerItem*> items;
        World::Get().templates.Get("GamePlay")->GetAll(items);
        for (PowerItem* original : items) {
            promises.Add(original->GetNode());
            Act({&original->GetNode()}, 1, [&](int, size_t) {
                PowerItem& item = Instantiate(*original, nullptr);
                item.SetData(Tables::UpgradedPowerItem(PowerType(item.id), 5));
                SpawnWave(0, 500);
                SpawnDefender(0, m_middle);
                item.Use(At(m_middle).Position());
                Run(10);
                SpawnWave(0, 100);
                Run(20);
                item.GetNode().Destroy();
                return Promises::Idle();
            });
        }
    }

private:
    void Act(const Promises::Actors& actors, size_t parts,
             const std::function<Promises::Idle(int round, size_t part)>& act) {
        for (int round = 0; round < kTries && (round == 0 || !promises.AreKept(actors)); ++round)
            for (size_t part = 0; part < parts; ++part) {
                const Promises::Idle idle = act(round, part);
                Clear();
                Names names = m_recorder.TakeNames();
                promises.Keep(names, actors, idle);
                all.merge(names);
            }
    }
    RoadPlace At(float distance) const { return {m_gate.gate, m_gate.lane, distance}; }
    static void KnockOut(BaseUnit& unit) {
        unit.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});
    }
    static void LearnOnly(int hero, int skill) {
        for (int i = 0; i < 4; ++i) Profile<Progress>().GetHeroItem(hero)->GetSkill(i)->level = i == skill ? 3 : 0;
    }
    BaseHero& SpawnDefender(int id, float distance) {
        LearnOnly(id, -1);
        BaseHero& hero = SpawnHero(id, At(distance).Position());
        hero.health = hero.maxHealth = 2000;
        return hero;
    }
    void SpawnWave(int kind, float health) {
        for (int i = 0; i < 4; ++i) {
            BaseEnemy& enemy = SpawnEnemy(kind, At(m_middle - 1 - 0.3f * float(i)));
            enemy.health = enemy.maxHealth = health;
        }
    }
    ShownRecorder& m_recorder;
    RoadPlace m_gate;
    float m_middle = 0;
    size_t m_slot = 0;
};
}  // namespace

TEST(Shown, Everything) {
    Showcase showcase;
    const auto time = [](const char* what, const auto& act) {
        const auto begin = std::chrono::steady_clock::now();
        act();
        printf("%s: %.0f ms\n", what,
               std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count());
    };
    time("enemies", [&] { showcase.ShowEnemies(); });
    time("heroes", [&] { showcase.ShowHeroes(); });
    time("towers", [&] { showcase.ShowTowers(); });
    time("items", [&] { showcase.ShowItems(); });

    std::vector<std::string> broken = showcase.promises.Broken();
    std::ranges::sort(broken);
    printf("--- %d\n", int(broken.size()));
    for (const auto& one : broken) printf("%s\n", one.c_str());
}
