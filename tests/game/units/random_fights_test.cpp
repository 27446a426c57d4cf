// Small fights with random events. Then one side is removed, and no unit of the other side may stay stuck.
#include "../random_seeds.h"
#include "base/random.h"
#include "base/types/hero_type.h"
#include "battle/effects/effect_spawner.h"
#include "battle/towers/mage_dragon.h"
#include "battle/towers/shooting_tower.h"
#include "battle/towers/soldiers/soldier_spawner.h"
#include "random_battle_actions.h"
#include "unit_description.h"

#include <numeric>
#include <set>

namespace {

class RandomFightRun : TestBattlefield {
public:
    // With odd seeds heroes know all skills, with even ones they have random upgrades.
    explicit RandomFightRun(unsigned seed)
        : TestBattlefield(seed % 2 ? GameMode::HERO_TRIAL : GameMode::CAMPAIGN),
          m_actions([this](float seconds) { TestBattlefield::RunSeconds(seconds); }, seed, MakeSlots()) {
        Random::Seed(seed);
        for (const Vec2 point : {Vec2{-8, 0}, Vec2{-3, 0}, Vec2{0, 1}, Vec2{0, 3}, Vec2{6, 3}}) m_lane->AddPoint(point);
        if (Battle::Current().setup.mode == GameMode::CAMPAIGN) m_actions.RandomiseUpgrades();
        for (int id = 0; id < kEnemyKinds; ++id) spawner.PreloadEnemy(id);
    }

    // Describes all kinds of units when they appear for the first time.
    void DescribeNewUnits() {
        for (int id = 0; id < int(HeroType::None); ++id)
            if (id != int(HeroType::Cobble)) m_heroes.push_back(&SpawnHero(id));
        RunSeconds(0.1f);
        m_newDescriptions = DescribeUnits();
    }
    // Returns which kinds of units differ from their first description, and how.
    std::string FindChanged() {
        std::string changed;
        const std::map<std::string, std::string> now = DescribeUnits();
        for (const auto& [name, description] : now)
            if (const std::string difference = UnitDescription::Difference(m_newDescriptions.at(name), description);
                !difference.empty())
                changed += name + "\n" + difference;
        return changed;
    }

    // Plays a random fight and returns the units that are stuck afterwards.
    std::string FindStuckUnits() {
        PlayRandomFight();
        const int end = Roll(3);
        return end == 0 ? FindStuckDefenders() : end == 1 ? FindStuckEnemies() : FindIdleShooters();
    }
    // Stops in the middle of the units' actions.
    void PlayRandomFight() {
        for (BaseHero* hero : std::exchange(m_heroes, {})) HeroSpawner::ReturnHero(hero);
        for (int i = Roll(4); i > 0; --i)
            if (const int id = Roll(14); id != int(HeroType::Cobble) && !HeroSpawner::FindActiveHero(id))
                m_heroes.push_back(&SpawnHero(id, {-1.f - float(i), 0.3f}));
        std::vector<int>& team = Battle::Current().setup.heroes;
        team.clear();
        for (const BaseHero* hero : m_heroes) team.push_back(hero->id);
        m_actions.SetUpScenery({-4, 0}, {0, 1});
        for (int step = 0, left = 1 + Roll(4); step < 80; ++step) {
            if (left > 0 && !Roll(4)) SpawnRandomEnemy(), --left;
            if (Roll(2)) m_actions.ActAt({-6 + 0.1f * float(Roll(100)), -1 + 0.1f * float(Roll(40))});
            m_actions.RunSeconds(0.05f + 0.1f * float(Roll(12)));
        }
        program.world.clock.scale = 1;
        m_actions.ClearScenery();
    }

private:
    int Roll(int below) { return m_actions.Roll(below); }
    template<class T>
    static std::vector<T*> FindLiving() {
        return RandomBattleActions::FindLiving<T>();
    }
    std::vector<Ref<TowerSlot>> MakeSlots() {
        for (const float x : {-3.f, -1.f}) {
            auto& slot = Node::Make("slot").Add<TowerSlot>();
            slot.GetNode().SetPosition({x, -1, 0});
            slot.defaultRallyPoint = {x + 1, 0};
            m_slots.push_back(&slot);
        }
        return m_slots;
    }
    static std::string DescribeUnit(const BaseUnit& unit) {
        return unit.GetNode().name + " at " + WriteText(unit.Position()) +
               (unit.target ? " before " + unit.target->GetNode().name : "") + "\n";
    }

    // Lets a unit of each kind appear and fight under equal conditions, and describes it.
    std::map<std::string, std::string> DescribeUnits() {
        std::map<std::string, std::string> all;
        Battle::Current().setup.heroes.clear();
        for (TowerSlot* slot : m_slots) RandomBattleActions::SellTower(*slot);
        KillAll();
        for (BaseHero* hero : m_heroes) hero->GetNode().SetPosition({0, -9});  // out of reach of Celandine's revival
        for (BaseHero* hero : std::exchange(m_heroes, {})) {
            ResetTiming();
            DealDamage(*hero, 1e9f);
            hero->GetNode().SetPosition({});
            hero->maxHealth = hero->dataModule.statBreakdown.total.health;  // Sable keeps a bonus of her shadow
            hero->Revive();
            std::string& description = all["hero " + std::to_string(hero->id)];
            description = RecordBehaviour({hero}, 0.3f);
            description += UnitDescription::Describe(*hero);
            for (; !hero->isDead; RunSeconds(1)) DealDamage(*hero, 1e9f);
            for (BaseHeroSkill* skill : hero->skillModule.autoSkills) skill->SetLevel(-1);  // some depend on time
            ResetTiming();
            hero->Revive();
            BaseEnemy& goblin = SpawnUnpooledGoblin({-0.9f, 0});
            description += RecordBehaviour({hero, &goblin}, 2);
            if (hero->id != int(HeroType::Percy)) hero->OrderSkill(goblin.Position());  // the images' places vary
            description += RecordBehaviour({hero, &goblin}, 8);
            goblin.GetNode().Destroy();
            HeroSpawner::ReturnHero(hero);
        }
        KillAll();  // includes units that heroes have summoned
        for (int id = 0; id < kEnemyKinds; ++id) {
            ResetTiming();
            BaseEnemy* enemy = spawner.GetEnemy(id);
            enemy->Init(m_lane);
            std::string& description = all["enemy " + std::to_string(id)];
            description = RecordBehaviour({enemy}, 0.3f);
            description += UnitDescription::Describe(*enemy);
            description += RecordBehaviour({enemy}, 2);
            Obstacle& wall = Node::Make("wall").Add<Obstacle>();
            wall.BlockEnemy(*enemy);
            description += RecordBehaviour({enemy, &wall}, 8);
            wall.LeaveFight();
            wall.GetNode().Destroy();
            description += RecordBehaviour({enemy}, 3);
            spawner.ReturnEnemy(*enemy);
        }
        for (int item = 0; item < int(PowerType::None); ++item) {
            ResetTiming();
            BaseEnemy& goblin = SpawnUnpooledGoblin({0.3f, 0});
            m_actions.UseItem(item, {});
            all["item " + std::to_string(item)] = RecordBehaviour({&goblin}, 8);
            goblin.GetNode().Destroy();
            KillAll();
        }
        for (int line = 0; line < 4; ++line)
            for (int level = 0; level < 4; ++level)
                for (int branch = 0; branch < (level == 3 ? 3 : 1); ++branch) DescribeUnits(line, level, branch, all);
        return all;
    }
    // Makes what follows comparable: the same random numbers, the same time until the next physics step, and updates in
    // the order of the scene. Otherwise a pooled unit would be updated in its old place.
    void ResetTiming() {
        constexpr long kFramesPerCycle = 6;  // then frames and physics steps coincide again
        while (std::lround(program.world.clock.now * 60) % kFramesPerCycle) RunSeconds(1 / 60.0f);
        std::vector<Component*> parts;
        program.world.Root().GetAll(parts);
        UpdateManager::Instance().Clear();
        for (Component* part : parts)
            if (auto* one = part->As<IUpdatable>(); one && part->IsActive()) UpdateManager::Instance().Register(*one);
        Random::Seed(1);
    }
    BaseEnemy& SpawnUnpooledGoblin(Vec2 place) {  // a new object, so that it is always updated last
        BaseEnemy& one = Instantiate(*spawner.FindTemplate(0), &spawner.GetNode());
        one.SetData(spawner.FindData(0));
        one.GetNode().SetPosition(place);
        one.maxHealth = 1e6f;
        one.Init(LaneRef());
        return one;
    }
    void KillAll() {
        // Some units have several lives, and Humphrey revives by chance. Some actions of the king cannot be
        // interrupted.
        const auto isOver = [] { return FindLiving<BaseHero>().empty() && FindLiving<BaseEnemy>().empty(); };
        for (int life = 0; life < 5 || (life < 50 && !isOver()); ++life, RunSeconds(5)) {
            for (BaseUnit* unit : FindLiving<BaseUnit>()) DealDamage(*unit, 1e9f);
            for (BaseHero* hero : m_heroes) hero->remainingReviveTime = 1e6f;
        }
        BulletSpawner::RemoveAllActive();  // mines have no time limit
        EffectSpawner::RemoveAllActive();
    }
    void DescribeUnits(int line, int level, int branch, std::map<std::string, std::string>& all) {
        ResetTiming();
        TowerSlot& slot = *m_slots[0];
        BaseTower* tower = slot.myTower = TowerSpawner::GetTower(line, level, branch);
        tower->GetNode().SetPosition(slot.GetNode().Position());
        tower->InitTower(&slot);
        std::vector<BaseUnit*> units{tower};
        if (const auto* barracks = tower->As<BarrackTower>())
            units.insert(units.end(), barracks->troops.begin(), barracks->troops.end());
        std::string& description = all[tower->GetNode().name];
        description = RecordBehaviour(units, 0.3f);
        for (BaseUnit* unit : units) description += UnitDescription::Describe(*unit);
        for (; units.size() > 2; units.pop_back()) {  // with more soldiers, the one that attacks may vary
            tower->As<BarrackTower>()->troops.pop_back();
            SoldierSpawner::ReturnSoldier(units.back()->As<Soldier>());
        }
        for (const int skill : {0, 1})
            if (line != 3 || branch != 2 || skill) tower->UpgradeSkill(skill);  // the places of its golems vary
        description += RecordBehaviour(units, 4);
        BaseEnemy& goblin = SpawnUnpooledGoblin(Vec2(slot.defaultRallyPoint) + Vec2{0.5f, 0});
        units.push_back(&goblin);
        description += RecordBehaviour(units, 10);
        goblin.GetNode().Destroy();
        RandomBattleActions::SellTower(slot);
        RunSeconds(3);  // until all missiles have landed
    }

    struct Obstacle : MeleeUnit {  // blocks an enemy
        bool CanTakeDamage() const override { return true; }
        void CancelCombat() override {}
        void BlockEnemy(MeleeUnit& enemy) {
            GetNode().SetLayer(10);
            GetNode().SetPosition(enemy.Position() + Vec3{0.6f, 0, 0});
            GetNode().Add<Collider>().SetRadius(0.2f);
            maxHealth = 1e6f;
            Init();
            Block(enemy);
            StartMelee();
        }
    };
    // Writes down position, health, effects and animation of the units twice a second.
    std::string RecordBehaviour(const std::vector<BaseUnit*>& units, float seconds) {
        std::ostringstream text;
        text.precision(4);
        int frame = 0;
        while (frame < int(seconds * 60)) {
            RunSeconds(1 / 60.0f);
            if (++frame % 30) continue;
            text << "after " << frame / 60.0f << " s:";
            for (const BaseUnit* unit : units) {
                const Vec3 at = unit->Position();
                text << " " << std::lround(at.x * 100) << "," << std::lround(at.y * 100) << " " << unit->health << " "
                     << unit->myEffects.size() << (unit->myAnim ? unit->myAnim->CurrentClip() : "");
            }
            text << DescribeOthers(units) << "\n";
        }
        return text.str();
    }

    // Describes missiles, effects and summoned units, which are not part of the units themselves.
    static std::string DescribeOthers(const std::vector<BaseUnit*>& units) {
        std::multiset<std::string> all;
        std::vector<Component*> parts;
        World::Get().Root().GetAll(parts);
        for (Component* part : parts) {
            const auto* unit = part->As<BaseUnit>();
            const bool isSummoned =
                unit && !unit->isDead && !std::ranges::count(units, unit) && !unit->GetNode().GetInParents<BaseTower>();
            if (!part->IsActive() || (!isSummoned && !part->As<BaseBullet>() && !part->As<BattleEffect>())) continue;
            const Node& node = part->GetNode();
            const auto* body = part->Get<Collider>();
            all.insert("; " + node.name + " " + WriteText(node.LocalPosition()) + " " + WriteText(node.LocalScale()) +
                       " " + std::to_string(node.Layer()) + " " + std::to_string(body ? body->Radius() : 0) +
                       (unit ? " " + std::to_string(unit->health) : ""));
        }
        return std::accumulate(all.begin(), all.end(), std::string());
    }

    static constexpr int kEnemyKinds = 34;
    void SpawnRandomEnemy() {
        int id = Roll(kEnemyKinds);
        while (!Roll(3) && !spawner.FindTemplate(id)->IsType(UnitType::BOSS))
            id = Roll(kEnemyKinds);  // prefers bosses, which have the most skills
        BaseEnemy* enemy = spawner.GetEnemy(id);
        enemy->Init(m_lane);
        enemy->NotifySpawned();
    }

    std::string FindStuckDefenders() {
        KillEnemies();
        RunSeconds(60);
        std::string waiting;
        for (const Soldier* soldier : FindLiving<Soldier>())
            if (soldier->MyState() != Soldier::AI_STATE::IDLE) waiting += DescribeUnit(*soldier);
        for (const BaseHero* hero : m_heroes)
            if (!hero->isDead && hero->myState != HeroState::RALLY) waiting += DescribeUnit(*hero);
        return waiting;
    }
    void KillEnemies() {  // some have a second life, and some actions of the king cannot be interrupted
        for (int attempt = 0; attempt < 3 || (attempt < 10 && !FindLiving<BaseEnemy>().empty());
             ++attempt, RunSeconds(20))
            for (BaseEnemy* enemy : FindLiving<BaseEnemy>())
                enemy->ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});
    }

    // Towers and their dragons must shoot at enemies in range.
    struct AttackerTracker : Tracked {
        std::set<const Node*> attackers;
        void OnDamageTaken(const ::Hit& hit) {
            for (const Node* one = hit.attacker ? &hit.attacker->GetNode() : nullptr; one; one = one->Parent())
                attackers.insert(one);
        }
    };
    std::string FindIdleShooters() {
        KillEnemies();
        AttackerTracker tracker;
        std::vector<BaseUnit*> shooters = FindLiving<BaseUnit>();
        std::erase_if(shooters, [](BaseUnit* one) { return !one->As<MageDragon>() && !one->As<ShootingTower>(); });
        std::vector<BaseEnemy*> goblins;
        for (const BaseUnit* one : shooters) {
            goblins.push_back(&SpawnUnpooledGoblin(Vec2(one->Position()) + Vec2{0.5f, 0.5f}));
            goblins.back()->SetImmortal(true);
            goblins.back()->onTakeDamage.Add<&AttackerTracker::OnDamageTaken>(&tracker);
        }
        RunSeconds(25);
        std::string waiting;
        for (const BaseUnit* one : shooters)
            if (!one->isDead && !tracker.attackers.contains(&one->GetNode())) waiting += DescribeUnit(*one);
        for (BaseEnemy* one : goblins) one->GetNode().Destroy();
        return waiting;
    }

    std::string FindStuckEnemies() {
        for (TowerSlot* slot : m_slots) RandomBattleActions::SellTower(*slot);
        std::map<BaseEnemy*, Vec3> places;
        for (int i = 0; i < 30; ++i) {
            for (BaseHero* hero : m_heroes)
                if (!hero->isDead) hero->OrderMove({20, -12, 0});
            if (i == 25)
                for (BaseEnemy* enemy : FindLiving<BaseEnemy>()) places[enemy] = enemy->Position();
            RunSeconds(8);
        }
        std::string waiting;
        for (BaseEnemy* enemy : FindLiving<BaseEnemy>())
            if (places.contains(enemy) && (places[enemy] - enemy->Position()).Length() < 0.1f)
                waiting += DescribeUnit(*enemy);
        KillEnemies();
        return waiting;
    }

    std::shared_ptr<Lane> m_lane = std::make_shared<Lane>();
    std::vector<Ref<TowerSlot>> m_slots;
    RandomBattleActions m_actions;
    std::vector<BaseHero*> m_heroes;
    std::map<std::string, std::string> m_newDescriptions;
};

}  // namespace

TEST(RandomFights, LeaveNoUnitStuck) {
    RunRandomSeeds(2, [](unsigned seed) {
        RandomFightRun field(seed);
        for (int fight = 0; fight < 50; ++fight) EXPECT_EQ(field.FindStuckUnits(), "") << "fight " << fight;
    });
}

// The units may have been frozen, cursed, casting or sold when they went back to their pools.
TEST(RandomFights, LeaveNoTraceInPooledUnits) {
    RunRandomSeeds(2, [](unsigned seed) {
        RandomFightRun field(seed);
        field.DescribeNewUnits();
        for (int fight = 0; fight < 10; ++fight) {
            if (fight % 2) field.PlayRandomFight();
            else field.FindStuckUnits();
            EXPECT_EQ(field.FindChanged(), "") << "fight " << fight;
        }
    });
}
