#include "../watch/battle_sweep.h"
#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/items/power_item.h"
#include "battle/rules/orders.h"
#include "battle/tap_target.h"
#include "battle/tower_slot.h"
#include "../battle/scripted_player.h"
#include "picture/map_layout.h"
#include "battle/towers/base_tower.h"
#include "battle/towers/tower_spawner.h"
#include "battle/units/base_skill.h"
#include "design/upgrades/upgrade_tables.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/effect_table.h"
#include "design/units/hero_tables.h"
#include "player/heroes/hero_equipment.h"
#include "player/progress.h"
#include "promises.h"

#include <gtest/gtest.h>

#include <fstream>

namespace {
using Names = ShownRecorder::Names;
constexpr int kTries = 6;

class Showcase : public BattleSweep {
public:
    explicit Showcase(Promises& promises, int map = 0) : BattleSweep(unsigned(map + 2 * 40), [&](BattleSetup&) {
              promises.ReadTemplates();
              auto& progress = Profile<Progress>();
              for (auto* tree : {&progress.towerUpgrades, &progress.purpleTowerUpgrades, &progress.powerItemUpgrades})
                  for (Upgrade& line : *tree) line.level = Upgrade::MAX_LEVEL;
          }), promises(promises), m_recorder(Node::Make("recorder").Add<ShownRecorder>()) {
        m_gate = PickLanePlace();
        m_gate.distance = 0;
        for (float inside = 0; m_middle == 0; inside += 0.1f)
            if (Map().IsWalkable(At(inside).Position())) m_middle = std::max(inside + 2, m_gate.lane->length * 0.3f);
        float nearest = 1e9f;
        for (size_t i = 0; i < Map().Slots().size(); ++i)
            if (const float d = (Vec2(Map().Slots()[i]->GetNode().Position()) - Vec2(At(m_middle + 1).Position())).Length(); d < nearest)
                nearest = d, m_slot = i;
    }
    Promises& promises;

    void ShowEnemies() {
        for (int id = 0; EnemySpawner::Instance->FindData(id); ++id) {
            EnemySpawner::Instance->PreloadEnemy(id);
            std::vector<BaseEnemySkill*> skills;
            EnemySpawner::Instance->FindTemplate(id)->GetNode().GetAll(skills);
            std::erase_if(skills, [](const BaseEnemySkill* one) { return one->isPassive; });
            Act({"Enemies/enemy_" + std::to_string(id)}, std::max<size_t>(1, skills.size()), [&](int round, size_t skill) {
                Promises::Names idle;
                for (size_t i = 0; i < skills.size(); ++i)
                    if (i != skill) idle.emplace(skills[i]->GetType().name);
                BaseEnemy& enemy = SpawnEnemy(id, At(0));
                if (round % 2 == 0) enemy.health = enemy.maxHealth = 20000;
                for (BaseEnemySkill* one : enemy.skills)
                    if (idle.contains(one->GetType().name)) one->SetReady(false);
                SpawnDefender(0, m_middle);
                SpawnDefender(7, m_middle + 0.5f);
                SpawnDefender(2, m_middle + 1);
                Run(10 + 10 * float(round % 3));
                if (!enemy.isDead)
                    for (int i = 0; i < 3; ++i) SpawnEnemy(0, At(std::max(0.f, enemy.LaneProgress() * m_gate.lane->length - 0.3f))).health = 10;
                Run(10);
                enemy.health = std::min<float>(enemy.health, 0.2f * enemy.maxHealth);
                Run(15);
                if (!enemy.isDead) KnockOut(enemy);  // some have a second form
                Run(5);
                if (!enemy.isDead) {
                    for (BaseEnemySkill* one : enemy.skills)
                        if (idle.contains(one->GetType().name)) one->SetReady(false);
                    for (BaseHero* hero : Living<BaseHero>()) hero->Heal(2000);
                    Run(30);
                }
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
    void ShowHeroes(int skin) {
        for (const int id : kHeroes) {
            const std::string number = std::to_string(id);
            Act({"Heros/hero_" + number + "_" + std::to_string(skin), "SkillHeros/skillhero_" + number}, 5, [&](int round, size_t skill) {
                LearnOnly(id, int(skill));  // the last time all of them
                Dress(id, skin);
                BaseHero& hero = SpawnHero(id, At(m_middle).Position());
                SpawnDefender(id == 0 ? 7 : 0, m_middle + 0.7f).health = 500;
                Run(1);
                SpawnWave(300);
                Run(3);
                for (int i = 0; i < 3; ++i) {
                    hero.StartAiming();
                    Run(1);
                    Orders::CastSkill(hero, hero.Position() + Vec3{0.5f, 0});
                    Run(6);
                    hero.CancelAiming();
                    SpawnWave(100);
                    Run(10);
                    Orders::MoveHero(hero, At(m_middle + 0.5f * float(i)).Position());
                }
                for (int i = 0; i < 8; ++i) SpawnWave(1), Run(2);
                SpawnWave(2000);
                if (round % 2) hero.health = 10;
                Run(10);
                KnockOut(hero);
                Run(8);
                Promises::Names idle;
                std::vector<BaseHeroSkill*> skills = hero.skillModule.AllSkills();
                for (size_t i = 0; i < skills.size(); ++i)
                    if (i != skill) idle.emplace(skills[i]->GetType().name);
                return idle;
            });
        }
    }
    void ShowTowers() {
        for (BaseTower* original : TowerSpawner::Templates()) {
            Promises::Names actors{original->GetNode().name};
            for (const UnitSkill& skill : original->mySkills) actors.insert(skill.skill->GetNode().name);
            if (const BaseUnit* soldier = original->TrainedUnit()) actors.insert(soldier->GetNode().name);
            Act(actors, std::max<size_t>(1, original->mySkills.size()), [&](int, size_t skill) {
                BaseTower& tower = *BattleRun::BuildTower(m_slot, original->id, original->level, original->branch);
                Run(2);
                if (skill < tower.mySkills.size()) tower.UpgradeSkill(int(skill));
                Run(3);
                SpawnWave(2000);
                Run(15);
                if (skill < tower.mySkills.size()) tower.UpgradeSkill(int(skill)), tower.UpgradeSkill(int(skill));
                SpawnWave(500);
                SpawnWave(100);
                Run(20);
                SpawnWave(5000);
                Run(30);
                return Promises::Names();
            });
        }
    }
    void ShowItems() {
        std::vector<PowerItem*> items;
        World::Get().templates.Get("GamePlay")->GetAll(items);
        for (PowerItem* original : items)
            Act({}, 1, [&](int, size_t) {
                PowerItem& item = Instantiate(*original, nullptr);
                item.SetData(Tables::UpgradedPowerItem(PowerType(item.id), 5));
                SpawnWave(500);
                SpawnDefender(0, m_middle);
                item.Use(At(m_middle).Position());
                Run(10);
                for (BaseHero* hero : Living<BaseHero>()) Orders::MoveHero(*hero, At(m_middle + 1).Position());
                SpawnWave(100);
                Run(50);
                item.GetNode().Destroy();
                return Promises::Names();
            });
    }

    void ShowMap(const Promises::Names& actors) {
        Act(actors, 1, [&](int, size_t) {
            for (int i = 0; i < 3; ++i) {
                BaseHero& hero = SpawnDefender(kHeroes[size_t(i)], m_middle + 0.4f * float(i));
                hero.health = hero.maxHealth = 1e5f;
            }
            for (int i = 0; i < 8 && !promises.AreKept(actors) && !Battle::Current().IsDecided(); ++i) {
                Battle::Current().waveController->CallNextWave(0);
                for (int k = 0; k < 3; ++k) {
                    Run(5);
                    std::vector<TapTarget*> scenery;
                    World::Get().Root().GetAll(scenery);
                    for (TapTarget* one : scenery)
                        if (one->CanBeTapped() && !dynamic_cast<BaseUnit*>(one) && !dynamic_cast<TowerSlot*>(one)) one->HandleTap();
                }
                promises.Keep(m_recorder.TakeNames(), actors);
            }
            if (!Battle::Current().IsDecided()) Battle::Current().Decide(true);
            return Promises::Names();
        });
    }

private:
    void Act(const Promises::Names& actors, size_t parts, const std::function<Promises::Names(int round, size_t part)>& act) {
        for (int round = 0; round < kTries && (actors.empty() ? round == 0 : !promises.AreKept(actors)); ++round)
            for (size_t part = 0; part < parts; ++part) {
                const Promises::Names idle = act(round, part);
                Clear();
                Names names = m_recorder.TakeNames();
                promises.Keep(names, actors, idle);
            }
    }
    RoadPlace At(float distance) const { return {m_gate.gate, m_gate.lane, distance}; }
    static void KnockOut(BaseUnit& unit) { unit.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE}); }
    static void LearnOnly(int hero, int skill) {
        for (int i = 0; i < 4; ++i) Profile<Progress>().GetHeroItem(hero)->GetSkill(i)->level = i == skill || skill == 4 ? 3 : 0;
    }
    static void Dress(int hero, int skin) {
        auto& equipment = Profile<HeroEquipment>();
        Rows<HeroSkinData> clothes = Tables::heroSkins.All();
        std::erase_if(clothes, [=](const auto& one) { return one->heroId != hero; });
        const int id = skin % int(clothes.size() + 1) == 0 ? 0 : clothes[size_t(skin) % (clothes.size() + 1) - 1]->skinId;
        equipment.AddSkin(hero, id);
        equipment.SelectSkin(hero, id);
    }
    BaseHero& SpawnDefender(int id, float distance) {
        LearnOnly(id, -1);
        BaseHero& hero = SpawnHero(id, At(distance).Position());
        hero.health = hero.maxHealth = 2000;
        return hero;
    }
    // Any enemies but bosses.
    void SpawnWave(float health) {
        for (int i = 0; i < 4;) {
            const int id = Roll(int(EnemySpawner::Instance->FindData(33) ? 33 : 30));
            EnemySpawner::Instance->PreloadEnemy(id);
            if (EnemySpawner::Instance->FindTemplate(id)->IsType(UnitType::BOSS)) continue;
            BaseEnemy& enemy = SpawnEnemy(id, At(m_middle - 1 - 0.3f * float(i++)));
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
    const auto time = [](const std::string& what, const auto& act) {
        const auto begin = std::chrono::steady_clock::now();
        act();
        printf("%s: %.0f ms\n", what.c_str(), std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count());
    };
    Promises promises;
    {
        std::optional<Showcase> showcase;
        time("start", [&] { showcase.emplace(promises); });
        time("enemies", [&] { showcase->ShowEnemies(); });
        time("heroes", [&] { showcase->ShowHeroes(0); });
        time("towers", [&] { showcase->ShowTowers(); });
        time("items", [&] { showcase->ShowItems(); });
    }
    time("clothes", [&] { Showcase(promises).ShowHeroes(1); });
    for (int map = 39; map >= 0; --map) {
        const std::string name = (map < 10 ? "0" : "") + std::to_string(map);
        const MapLayout layout(CONTENT "/maps", name);
        Promises::Names actors{"Maps/" + layout.theme};
        for (const auto& marker : layout.markers) actors.insert("Environments/" + marker.picture);
        if (!promises.AreKept(actors)) time("map " + name, [&] { Showcase(promises, map).ShowMap(actors); });
    }

    time("display", [&] {
        LocalStorage settings;
        BattleRun run(9, 0.1f, 5, {640, 360}, [&](BattleSetup& battle) {
            promises.ReadTemplates();
            battle.heroes = {0, 2, 5};
            TypicalProgress::Grant(9, battle.heroes);
        });
        SetDrawingEnabled(run.program.renderer, false);
        auto& recorder = Node::Make("recorder").Add<ShownRecorder>();
        const BattleReport report = ScriptedPlayer(run, PlayStyle::CAREFUL, 5).Play(900);
        run.RunScreens(5);
        printf("%d stars %.1f minutes\n", report.stars, report.minutes);
        promises.Keep(recorder.TakeNames(), {});
        PlayerProfile::Unload();
    });
    const std::vector<std::string> broken = promises.Broken();
    printf("--- %d\n", int(broken.size()));
    for (const auto& one : broken) printf("%s\n", one.c_str());
}
