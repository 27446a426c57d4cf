#include "showcase.h"

#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/enemies/wave_controller.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/items/power_item.h"
#include "battle/rules/orders.h"
#include "battle/tap_target.h"
#include "battle/towers/base_tower.h"
#include "battle/towers/tower_spawner.h"
#include "design/units/hero_tables.h"
#include "design/upgrades/upgrade_tables.h"
#include "player/heroes/hero_equipment.h"
#include "player/progress.h"

static constexpr unsigned kLongFrames = 2;  // the remainder by 3 of seeds with ten frames a second, which are faster
static constexpr size_t kAllSkills = kHeroSkills;

static unsigned SeedFor(int map) {
    unsigned seed = unsigned(map);
    while (seed % 3 != kLongFrames) seed += 40;
    return seed;
}

Showcase::Showcase(Promises& promises, int map)
    : BattleSweep(
          SeedFor(map),
          [&](BattleSetup&) {
              promises.ReadTemplates();
              Progress& progress = Profile<Progress>();
              for (auto* tree : {&progress.towerUpgrades, &progress.purpleTowerUpgrades, &progress.powerItemUpgrades})
                  for (Upgrade& line : *tree) line.level = Upgrade::MAX_LEVEL;
          }),
      m_promises(promises),
      m_recorder(Node::Make("recorder").Add<ShownRecorder>()),
      m_gate(PickLanePlace()) {
    constexpr float kEntrance = 0.3f;  // share of the road; before, bosses only speak and shooters do not shoot
    m_middle = kEntrance * m_gate.lane->length;
    while (!Map().IsWalkable(On(m_middle).Position())) m_middle += 0.1f;
}

void Showcase::GiveTurns(const Names& templates, size_t parts,
                         const std::function<Names(int round, size_t part)>& act) {
    constexpr int kRounds = 8;
    for (int round = 0; round < kRounds && !m_promises.AreKept(templates); ++round)
        for (size_t part = 0; part < parts && !m_promises.AreKept(templates); ++part) {
            const Names idle = act(round, part);
            Clear();
            WriteDown(templates, idle);
        }
}

void Showcase::KnockOut(BaseUnit& unit) {
    unit.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});
}

void Showcase::LearnSkill(int hero, size_t skill) {
    for (size_t i = 0; i < kHeroSkills; ++i)
        Profile<Progress>().GetHeroItem(hero)->GetSkill(int(i))->level = i == skill || skill == kAllSkills ? 3 : 0;
}

BaseHero& Showcase::SpawnDefender(int id, float distance, float health) {
    LearnSkill(id, kAllSkills + 1);
    BaseHero& hero = SpawnHero(id, On(distance).Position());
    hero.health = hero.maxHealth = health;
    return hero;
}

void Showcase::SpawnWave(float health) {
    for (int count = 0; count < 4;) {
        const int id = Roll(33);  // without the king
        EnemySpawner::Instance->PreloadEnemy(id);
        if (EnemySpawner::Instance->FindTemplate(id)->IsType(UnitType::BOSS)) continue;
        BaseEnemy& enemy = SpawnEnemy(id, On(m_middle - 1 - 0.3f * float(count++)));
        enemy.health = enemy.maxHealth = health;
    }
}

// ---- Enemies

void Showcase::ShowEnemies() {
    EnemySpawner& spawner = *EnemySpawner::Instance;
    for (int id = 0; spawner.FindData(id); ++id) {
        spawner.PreloadEnemy(id);
        std::vector<BaseEnemySkill*> skills;
        spawner.FindTemplate(id)->GetNode().GetAll(skills);
        std::erase_if(skills, [](const BaseEnemySkill* one) { return one->isPassive; });
        GiveTurns({"Enemies/enemy_" + std::to_string(id)}, std::max<size_t>(1, skills.size()),
                  [&](int round, size_t skill) {
                      Names idle;
                      for (size_t i = 0; i < skills.size(); ++i)
                          if (i != skill) idle.emplace(skills[i]->GetType().name);
                      BaseEnemy& enemy = SpawnEnemy(id, On(0));
                      ShowEnemy(enemy, round, [&] {
                          for (BaseEnemySkill* one : enemy.skills)
                              if (idle.contains(one->GetType().name)) one->SetReady(false);
                      });
                      return idle;
                  });
    }
}

// `rest` keeps the other skills from being used.
void Showcase::ShowEnemy(BaseEnemy& enemy, int round, const std::function<void()>& rest) {
    if (round % 2 == 0) enemy.health = enemy.maxHealth = 20000;
    rest();
    const std::vector<Ref<BaseHero>> defenders{&SpawnDefender(0, m_middle), &SpawnDefender(7, m_middle + 0.5f),
                                               &SpawnDefender(2, m_middle + 1, round % 2 ? 200 : 2000)};
    Run(10 + 10 * float(round % 3));

    // wounded, among wounded friends
    const float place = enemy.LaneProgress() * m_gate.lane->length;
    for (int i = 0; i < 3; ++i) SpawnEnemy(0, On(std::max(0.0f, place - 0.3f))).health = 10;
    Run(10);
    enemy.health = std::min<float>(enemy.health, 0.2f * enemy.maxHealth);
    Run(15);

    if (!enemy.isDead) KnockOut(enemy);
    Run(5);
    if (!enemy.isDead) {  // in its second form
        rest();
        for (BaseHero* hero : defenders) hero->Heal(hero->maxHealth);
        Run(30);
    }
    for (BaseHero* hero : defenders) KnockOut(*hero);
    Run(5);
    for (int forms = 0; forms < 2; ++forms) {
        for (BaseEnemy* one : Living<BaseEnemy>())
            if (one->CanBeTargeted()) KnockOut(*one);
        Run(4);
    }
}

// ---- Heroes

void Showcase::ShowHeroes(int skin) {
    for (const int id : kHeroes) {
        Rows<HeroSkinData> clothes = Tables::heroSkins.All();
        std::erase_if(clothes, [=](const auto& one) { return one->heroId != id; });
        for (const auto& one : clothes) Profile<HeroEquipment>().AddSkin(id, one->skinId);
        Profile<HeroEquipment>().SelectSkin(id, skin);
        const std::string number = std::to_string(id);
        GiveTurns({"Heros/hero_" + number + "_" + std::to_string(skin), "SkillHeros/skillhero_" + number},
                  kHeroSkills + 1, [&](int round, size_t skill) {
                      LearnSkill(id, skill);
                      BaseHero& hero = SpawnHero(id, On(m_middle).Position());
                      ShowHero(hero, round);
                      Names idle;
                      const std::vector<BaseHeroSkill*> skills = hero.skillModule.AllSkills();
                      for (size_t i = 0; i < skills.size(); ++i)
                          if (i != skill) idle.emplace(skills[i]->GetType().name);
                      return idle;
                  });
    }
}

void Showcase::ShowHero(BaseHero& hero, int round) {
    SpawnDefender(hero.id == 0 ? 7 : 0, m_middle + 0.7f, 500);
    Run(1);
    SpawnWave(300);
    Run(3);
    for (int casts = 0; casts < 3; ++casts) {
        hero.StartAiming();
        Run(1);
        Orders::CastSkill(hero, hero.Position() + Vec3{0.5f, 0});
        Run(6);
        hero.CancelAiming();
        SpawnWave(100);
        Run(10);
        Orders::MoveHero(hero, On(m_middle + (casts % 2 ? 0 : 4)).Position());
        Run(3);
    }

    // many kills, which raise some skills, and then a strong enemy
    for (int waves = 0; waves < 8; ++waves) SpawnWave(1), Run(2);
    BaseEnemy& troll = SpawnEnemy(6, On(m_middle - 1));
    troll.health = troll.maxHealth = 5000;
    if (round % 2) hero.health = 10;
    Run(10);
    KnockOut(hero);
    Run(8);
}

// ---- Towers and items

void Showcase::ShowTowers() {
    const auto distance = [&](const Ref<TowerSlot>& slot) {
        return Vec2(slot->GetNode().Position() - On(m_middle).Position()).Length();
    };
    const auto& slots = Map().Slots();
    const auto slot = size_t(std::ranges::min_element(slots, {}, distance) - slots.begin());
    for (const BaseTower* original : TowerSpawner::Templates()) {
        Names templates{original->GetNode().name};
        for (const UnitSkill& skill : original->mySkills) templates.insert(skill.skill->GetNode().name);
        if (const BaseUnit* soldier = original->TrainedUnit()) templates.insert(soldier->GetNode().name);
        GiveTurns(templates, std::max<size_t>(1, original->mySkills.size()), [&](int, size_t skill) {
            BaseTower& tower = *BattleRun::BuildTower(slot, original->id, original->level, original->branch);
            const auto upgrade = [&] {
                if (skill < tower.mySkills.size()) tower.UpgradeSkill(int(skill));
            };
            SpawnDefender(0, m_middle);
            Run(2);
            upgrade();
            Run(3);
            SpawnWave(2000);
            Run(15);
            for (int level = 1; level < kSkillLevels; ++level) upgrade();
            SpawnWave(500);
            SpawnWave(100);
            Run(20);
            SpawnWave(5000);
            Run(30);
            return Names();
        });
    }
}

void Showcase::ShowItems() {
    std::vector<PowerItem*> items;
    World::Get().templates.Get("GamePlay")->GetAll(items);
    for (const PowerItem* original : items) {
        PowerItem& item = Instantiate(*original, nullptr);
        item.SetData(Tables::UpgradedPowerItem(PowerType(item.id), Upgrade::MAX_LEVEL));
        SpawnWave(500);
        item.Use(On(m_middle).Position());
        Run(10);
        Names summoned;
        for (BaseHero* hero : Living<BaseHero>()) {
            summoned.insert(hero->GetNode().name);
            for (int orders = 0; orders < 3; ++orders) {
                Orders::MoveHero(*hero, On(m_middle + float(orders % 2)).Position());
                Run(2);
            }
        }
        SpawnWave(100);
        Run(60);
        Clear();
        WriteDown(summoned);
        item.GetNode().Destroy();
    }
}

// ---- Scenery

void Showcase::ShowScenery(const Names& templates) {
    Battle& battle = Battle::Current();
    for (int waves = 0; waves < 12 && !m_promises.AreKept(templates) && !battle.IsDecided(); ++waves) {
        battle.waveController->CallNextWave(0);
        for (const int id : {0, 2, 3}) {
            BaseHero* hero = HeroSpawner::FindActiveHero(id);
            if (!hero) hero = &SpawnDefender(id, m_middle, 1e5f);
            Orders::MoveHero(*hero, PickRoadPlace().Position());
        }
        for (int i = 0; i < 3; ++i) {
            Run(5);
            std::vector<TapTarget*> targets;
            World::Get().Root().GetAll(targets);
            for (TapTarget* target : targets)
                if (!dynamic_cast<BaseUnit*>(target) && !dynamic_cast<TowerSlot*>(target) && target->CanBeTapped())
                    target->HandleTap();
        }
        if (waves % 2)
            for (BaseEnemy* enemy : Living<BaseEnemy>())
                if (enemy->CanBeTargeted()) KnockOut(*enemy);
        WriteDown(templates);
    }
    if (!battle.IsDecided()) battle.Decide(true);
    WriteDown(templates);
}
