#include "showcase.h"

#include "battle/enemies/base_enemy_skill.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/enemies/wave_controller.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/items/power_item.h"
#include "battle/rules/orders.h"
#include "battle/tap_target.h"
#include "battle/towers/tower_spawner.h"
#include "design/upgrades/upgrade_tables.h"
#include "ids/enemy_id.h"
#include "player/heroes/hero_equipment.h"
#include "player/progress.h"

// Seeds with this remainder by 3 have ten frames a second, which are the fastest to compute.
static unsigned SeedFor(int map, unsigned variation) {
    constexpr unsigned kMaps = 40, kFrameLengths = 3, kLongFrames = 2;
    unsigned seed = unsigned(map) + variation * kMaps * kFrameLengths;
    while (seed % kFrameLengths != kLongFrames) seed += kMaps;
    return seed;
}

Showcase::Showcase(Promises& promises, int map, unsigned variation)
    : BattleSweep(
          SeedFor(map, variation),
          [&](BattleSetup&) {
              promises.ReadTemplates();
              Progress& progress = Profile<Progress>();
              for (auto* tree : {&progress.towerUpgrades, &progress.purpleTowerUpgrades, &progress.powerItemUpgrades})
                  for (Upgrade& line : *tree) line.level = Upgrade::MAX_LEVEL;
          }),
      m_promises(promises),
      m_recorder(Node::Make("recorder").Add<ShownRecorder>()),
      m_gate(PickLanePlace()) {
    constexpr float kEntrance = 0.3f;  // share of the road where bosses only speak and shooters do not shoot
    m_middle = kEntrance * m_gate.lane->length;
    while (!Map().IsWalkable(OnRoad(m_middle).Position())) m_middle += 0.1f;
    const auto& slots = Map().Slots();
    const auto distance = [&](const Ref<TowerSlot>& slot) {
        return Vec2(slot->GetNode().Position() - OnRoad(m_middle).Position()).Length();
    };
    m_slot = size_t(std::ranges::min_element(slots, {}, distance) - slots.begin());
}

void Showcase::ActUntilKept(const Names& templates, size_t skills, const std::function<void(int, int)>& act) {
    const int parts = skills > 1 ? int(skills) : 0;
    m_acting = m_promises.WithSummoned(templates);
    // Any unit may show what only the code names: each gets at least one turn until all of that has appeared.
    bool needsTurn = !m_promises.AreKept({});
    for (int round = 0; round < rounds; ++round)
        for (int skill = kAllSkills; skill < parts; ++skill) {
            if (!std::exchange(needsTurn, false) && m_promises.AreKept(m_acting)) return;
            Describe(*templates.begin() + " round " + std::to_string(round) + " skill " + std::to_string(skill));
            m_idle.clear();
            act(round, skill);
            Clear();
            WriteDown();
        }
}

template<class Skill>
void Showcase::SetIdle(const std::vector<Skill>& skills, int shown) {
    for (size_t i = 0; i < skills.size(); ++i)
        if (int(i) != shown) m_idle.emplace(skills[i]->GetType().name);
}

void Showcase::KnockOut(BaseUnit& unit) {
    unit.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});
}

template<class T>
void Showcase::KnockOutAll() {
    for (T* unit : Living<T>())
        if (unit->IsDetectable()) KnockOut(*unit);
}

void Showcase::LearnSkill(int hero, int skill) {
    for (int i = 0; i < kHeroSkills; ++i)
        Profile<Progress>().GetHeroItem(hero)->GetSkill(i)->level = i == skill || skill == kAllSkills ? 3 : 0;
}

BaseHero& Showcase::SpawnDefender(int id, float distance, float health) {
    LearnSkill(id, kHeroSkills);
    BaseHero& hero = SpawnHero(id, OnRoad(distance).Position());
    hero.health = hero.maxHealth = health;
    return hero;
}

void Showcase::SpawnWave(float health, bool isFlying) {
    constexpr int kCount = 4, kMaxTries = 1000;
    for (int count = 0, tries = 0; count < kCount && tries < kMaxTries; ++tries) {
        const int id = Roll(EnemyId::KING_DORMUND);
        EnemySpawner::Instance->PreloadEnemy(id);
        const BaseEnemy& kind = *EnemySpawner::Instance->FindTemplate(id);
        if (kind.IsType(UnitType::BOSS) || kind.IsType(UnitType::FLY) != isFlying) continue;
        if (m_promises.SharesEffects(kind.GetNode().name, m_acting)) continue;
        BaseEnemy& enemy = SpawnEnemy(id, OnRoad(m_middle - 1 - 0.3f * float(count++)));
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
        ActUntilKept({"Enemies/enemy_" + std::to_string(id)}, skills.size(),
                     [&](int round, int skill) { ShowEnemy(SpawnEnemy(id, OnRoad(0)), round, skill); });
    }
}

void Showcase::ShowEnemy(BaseEnemy& enemy, int round, int skill) {
    const auto disableOtherSkills = [&] {
        for (size_t i = 0; i < enemy.skills.size(); ++i)
            if (skill != kAllSkills && int(i) != skill && !enemy.skills[i]->isPassive) enemy.skills[i]->SetReady(false);
    };
    SetIdle(enemy.skills, skill);
    disableOtherSkills();
    const bool isStrong = round % 2 == 0;
    if (isStrong) enemy.health = enemy.maxHealth = 20000;
    SpawnDefender(0, m_middle);
    SpawnDefender(7, m_middle + 0.5f);
    SpawnDefender(2, m_middle + 1, isStrong ? 2000 : 200);
    BattleRun::BuildTower(m_slot, 1);  // its soldiers will fall
    Run(10 + 10 * float(round % 3));

    // wounded, among wounded friends
    const float place = enemy.LaneProgress() * m_gate.lane->length;
    for (int i = 0; i < 3; ++i) SpawnEnemy(EnemyId::SNUFFER_GOBLIN, OnRoad(std::max(0.0f, place - 0.3f))).health = 10;
    Run(10);
    enemy.health = std::min<float>(enemy.health, 0.2f * enemy.maxHealth);
    Run(15);

    if (!enemy.isDead) KnockOut(enemy);
    Run(5);
    if (!enemy.isDead) {  // in its second form
        disableOtherSkills();
        for (BaseHero* hero : Living<BaseHero>()) hero->Heal(hero->maxHealth);
        Run(30);
    }
    KnockOutAll<BaseHero>();
    Run(5);
    KnockOutAll<BaseEnemy>();
    Run(4);
    KnockOutAll<BaseEnemy>();
    Run(4);
}

void Showcase::ShowCursedHero() {
    constexpr float kLongEnoughToRest = 20;
    ActUntilKept({"Heros/cursed_one"}, 1, [&](int, int) {
        Curse(SpawnDefender(0, m_middle), kLongEnoughToRest);
        Run(kLongEnoughToRest + 3);
    });
}

// ---- Heroes

void Showcase::ShowHeroes(int skin) {
    for (const int id : kHeroes) {
        Profile<HeroEquipment>().AddSkin(id, skin);
        Profile<HeroEquipment>().SelectSkin(id, skin);
        const std::string number = std::to_string(id);
        ActUntilKept({"Heros/hero_" + number + "_" + std::to_string(skin), "SkillHeros/skillhero_" + number},
                     kHeroSkills, [&](int round, int skill) {
                         LearnSkill(id, skill);
                         BaseHero& hero = SpawnHero(id, OnRoad(m_middle).Position());
                         SetIdle(hero.skillModule.AllSkills(), skill);
                         ShowHero(hero, round);
                     });
    }
}

void Showcase::ShowHero(BaseHero& hero, int round) {
    SpawnDefender(hero.id == 0 ? 7 : 0, m_middle + 0.7f, 500);
    Run(20);  // rests
    SpawnWave(300);
    Run(3);
    for (const float destination : {4, 0, 4}) {
        hero.StartAiming();
        Run(1);
        Orders::CastSkill(hero, hero.Position() + Vec3{0.5f, 0});
        Run(6);
        hero.CancelAiming();
        SpawnWave(100);
        Run(10);
        Orders::MoveHero(hero, OnRoad(m_middle + destination).Position());
        Run(3);
    }
    RemoveEnemies();
    Run(16);  // rests, perhaps as a wolf
    Orders::MoveHero(hero, OnRoad(m_middle).Position());

    // many kills, which raise some skills, and then a strong enemy
    for (BaseHero* other : Living<BaseHero>())
        if (other != &hero) KnockOut(*other);
    for (int waves = 0; waves < 10; ++waves) {
        for (int i = 0; i < 4; ++i) SpawnEnemy(EnemyId::SNUFFER_GOBLIN, OnRoad(m_middle - 0.2f * float(i))).health = 1;
        Run(3);
    }
    BaseEnemy& enemy = SpawnEnemy(EnemyId::SNUFFER_GOBLIN, OnRoad(m_middle - 1));
    enemy.health = enemy.maxHealth = 5000;
    if (round % 2) hero.health = 10;
    Run(10);
    KnockOut(hero);
    Run(8);
}

// ---- Towers and items

void Showcase::ShowTowers() {
    for (const BaseTower* original : TowerSpawner::Templates()) {
        Names templates{original->GetNode().name};
        for (const UnitSkill& skill : original->mySkills) templates.insert(skill.skill->GetNode().name);
        if (const BaseUnit* soldier = original->TrainedUnit()) templates.insert(soldier->GetNode().name);
        ActUntilKept(templates, original->mySkills.size(), [&](int, int skill) {
            BaseTower& tower = *BattleRun::BuildTower(m_slot, original->id, original->level, original->branch);
            const auto upgradeSkills = [&] {
                for (int i = 0; i < int(tower.mySkills.size()); ++i)
                    if (skill == kAllSkills || skill == i) tower.UpgradeSkill(i);
            };
            SpawnDefender(0, m_middle);
            Run(2);
            upgradeSkills();
            Run(3);
            SpawnWave(2000);
            Run(15);
            for (int level = 1; level < kSkillLevels; ++level) upgradeSkills();
            SpawnWave(500);
            SpawnWave(100);
            Run(20);
            const auto knockOutTroops = [&] {
                for (BaseUnit* unit : Living<BaseUnit>())
                    if (!unit->As<BaseTower>() && !unit->As<BaseEnemy>()) KnockOut(*unit);
            };
            knockOutTroops();  // some return as souls
            SpawnWave(5000, true);
            Run(20);
            RemoveEnemies();
            knockOutTroops();
            Run(3);
        });
    }
}

void Showcase::ShowItems() {
    std::vector<PowerItem*> items;
    World::Get().templates.Get("GamePlay")->GetAll(items);
    for (const PowerItem* original : items) {
        PowerItem& item = Instantiate(*original, nullptr);
        item.SetData(Tables::UpgradedPowerItem(PowerType(item.id), Upgrade::MAX_LEVEL));
        m_acting.clear();
        SpawnWave(500);
        item.Use(OnRoad(m_middle).Position());
        Run(10);
        BattleSweep::RemoveEnemies();
        for (BaseHero* hero : Living<BaseHero>()) {  // the one that an item summons
            m_acting.insert(hero->GetNode().name);
            Run(20);  // rests
            for (const float destination : {6, 3, 0}) {
                Orders::MoveHero(*hero, OnRoad(m_middle + destination).Position());
                Run(4);
            }
        }
        SpawnWave(100);
        Run(60);
        Clear();
        WriteDown();
        item.GetNode().Destroy();
    }
}

// ---- Scenery

void Showcase::ShowScenery(const Names& templates) {
    Battle& battle = Battle::Current();
    m_acting = templates;
    constexpr int kAfterLastWave = 5;  // the king's fights
    const int parts = battle.plan.WaveCount() + kAfterLastWave;
    for (int part = 0; part < parts && !m_promises.AreKept(templates) && !battle.IsDecided(); ++part) {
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
        if (part % 2) KnockOutAll<BaseEnemy>();  // but not the king, who waits for his turn
        WriteDown();
    }
}
