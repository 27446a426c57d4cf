// Small fights in which whatever can come between two who fight happens at random. Then one side goes, and nobody of
// the other may wait for ever.
#include "../random_walk.h"
#include "base/chance.h"
#include "base/types/hero_type.h"
#include "battle/effects/effect_spawner.h"
#include "battle/towers/mage_dragon.h"
#include "battle/towers/shooting_tower.h"
#include "battle/towers/soldiers/soldier_spawner.h"
#include "likeness.h"
#include "mischief.h"

#include <numeric>
#include <set>

namespace {

class FightingEvening : HeroField {
public:
    // In some all know all their skills, in others what the player has taught them.
    explicit FightingEvening(unsigned seed)
        : HeroField(seed % 2 ? GameMode::HERO_TRIAL : GameMode::CAMPAIGN), m_mischief(*this, seed, MakeSlots()) {
        Chance::Seed(seed);
        for (const Vec2 point : {Vec2{-8, 0}, Vec2{-3, 0}, Vec2{0, 1}, Vec2{0, 3}, Vec2{6, 3}}) m_lane->AddPoint(point);
        if (Battle::Now().setup.mode == GameMode::CAMPAIGN) m_mischief.Train();
        for (int id = 0; id < kKinds; ++id) spawner.PreLoadEnemy(id);
    }

    // As they are when they come for the first time.
    void MeetNewcomers() {
        for (int id = 0; id < int(HeroType::None); ++id)
            if (id != int(HeroType::Cobble)) m_heroes.push_back(&Hero(id));
        Pass(0.1f);
        m_newcomers = Meet();
    }
    // Who has changed by what he has lived through.
    std::string FindChanged() {
        std::string changed;
        const std::map<std::string, std::string> now = Meet();
        for (const auto& [name, likeness] : now)
            if (const std::string difference = Likeness::Difference(m_newcomers.at(name), likeness);
                !difference.empty())
                changed += name + "\n" + difference;
        return changed;
    }

    // Who still waits for something afterwards.
    std::string Play() {
        Fight();
        const int end = Draw(3);
        return end == 0 ? WithoutEnemies() : end == 1 ? WithoutHolders() : WithEasyPrey();
    }
    // Ends in the middle of whatever they do.
    void Fight() {
        for (BaseHero* hero : std::exchange(m_heroes, {})) HeroSpawner::PushHero(hero);
        for (int i = Draw(4); i > 0; --i)
            if (const int id = Draw(14); id != int(HeroType::Cobble) && !HeroSpawner::GetHeroActive(id))
                m_heroes.push_back(&Hero(id, {-1.f - float(i), 0.3f}));
        std::vector<int>& team = Battle::Now().setup.heroes;
        team.clear();
        for (const BaseHero* hero : m_heroes) team.push_back(hero->id);
        m_mischief.SetUpScenery({-4, 0}, {0, 1});
        for (int step = 0, left = 1 + Draw(4); step < 80; ++step) {
            if (left > 0 && !Draw(4)) Send(), --left;
            if (Draw(2)) m_mischief.Do({-6 + 0.1f * float(Draw(100)), -1 + 0.1f * float(Draw(40))});
            m_mischief.Pass(0.05f + 0.1f * float(Draw(12)));
        }
        program.world.clock.scale = 1;
        m_mischief.ClearScenery();
    }

private:
    int Draw(int below) { return m_mischief.Draw(below); }
    template<class T>
    static std::vector<T*> Living() {
        return Mischief::Living<T>();
    }
    std::vector<Ref<TowerPointController>> MakeSlots() {
        for (const float x : {-3.f, -1.f}) {
            auto& slot = Node::Make("slot").Add<TowerPointController>();
            slot.GetNode().SetPosition({x, -1, 0});
            slot.defaultPos = {x + 1, 0};
            m_slots.push_back(&slot);
        }
        return m_slots;
    }
    static std::string Name(const BaseUnit& unit) {
        return unit.GetNode().name + " at " + WriteText(unit.Position()) +
               (unit.target ? " before " + unit.target->GetNode().name : "") + "\n";
    }

    // Each begins at once, and with the same luck.
    std::map<std::string, std::string> Meet() {
        std::map<std::string, std::string> all;
        Battle::Now().setup.heroes.clear();
        for (TowerPointController* slot : m_slots) Mischief::Sell(*slot);
        FellAll();
        for (BaseHero* hero : m_heroes) hero->GetNode().SetPosition({0, -9});  // where Celandine raises nobody
        for (BaseHero* hero : std::exchange(m_heroes, {})) {
            BeginAnew();
            Hit(*hero, 1e9f);
            hero->GetNode().SetPosition({});
            hero->maxHealth = hero->dataModule.strength.total.health;  // Sable keeps what her shadow has won
            hero->Revive();
            std::string& life = all["hero " + std::to_string(hero->id)];
            life = Course({hero}, 0.3f);
            life += Likeness::Of(*hero);
            for (; !hero->isDead; Pass(1)) Hit(*hero, 1e9f);
            for (BaseHeroSkill* skill : hero->skillModule.ownSkills) skill->SetData(-1);  // some wait for their time
            BeginAnew();
            hero->Revive();
            BaseEnemy& goblin = NewGoblin({-0.9f, 0});
            life += Course({hero, &goblin}, 2);
            if (hero->id != int(HeroType::Percy)) hero->Skill(goblin.Position());  // his images change sides
            life += Course({hero, &goblin}, 8);
            goblin.GetNode().Destroy();
            HeroSpawner::PushHero(hero);
        }
        FellAll();  // whom they have called
        for (int id = 0; id < kKinds; ++id) {
            BeginAnew();
            BaseEnemy* enemy = spawner.GetEnemy(id);
            enemy->Init(m_lane);
            std::string& life = all["enemy " + std::to_string(id)];
            life = Course({enemy}, 0.3f);
            life += Likeness::Of(*enemy);
            life += Course({enemy}, 2);
            Wall& wall = Node::Make("wall").Add<Wall>();
            wall.Stand(*enemy);
            life += Course({enemy, &wall}, 8);
            wall.LetGo();
            wall.GetNode().Destroy();
            life += Course({enemy}, 3);
            spawner.PushEnemy(*enemy);
        }
        for (int item = 0; item < int(PowerType::None); ++item) {
            BeginAnew();
            BaseEnemy& goblin = NewGoblin({0.3f, 0});
            m_mischief.UseItem(item, {});
            all["item " + std::to_string(item)] = Course({&goblin}, 8);
            goblin.GetNode().Destroy();
            FellAll();
        }
        for (int line = 0; line < 4; ++line)
            for (int level = 0; level < 4; ++level)
                for (int branch = 0; branch < (level == 3 ? 3 : 1); ++branch) Meet(line, level, branch, all);
        return all;
    }
    // With the same luck, in the same moment between two looks of the triggers, and with turns in the order of coming:
    // else whoever comes out of a pool has his old one.
    void BeginAnew() {
        constexpr long kLooksMeetFrames = 6;
        while (std::lround(program.world.clock.now * 60) % kLooksMeetFrames) Pass(1 / 60.0f);
        std::vector<Component*> parts;
        program.world.Root().GetAll(parts);
        UpdateManager::Instance().Clear();
        for (Component* part : parts)
            if (auto* one = part->As<IUpdatable>(); one && part->IsActive()) UpdateManager::Instance().Register(*one);
        Chance::Seed(1);
    }
    BaseEnemy& NewGoblin(Vec2 place) {  // out of no pool, so that it always has the last turn
        BaseEnemy& one = Instantiate(*spawner.Peek(0), &spawner.GetNode());
        one.SetData(spawner.Numbers(0));
        one.GetNode().SetPosition(place);
        one.maxHealth = 1e6f;
        one.Init(WayPointRef());
        return one;
    }
    void FellAll() {
        // Some have more than one life, and Humphrey as many as he is lucky. Nobody stops the King in the middle of
        // some of his deeds.
        const auto isOver = [] { return Living<BaseHero>().empty() && Living<BaseEnemy>().empty(); };
        for (int life = 0; life < 5 || (life < 50 && !isOver()); ++life, Pass(5)) {
            for (BaseUnit* unit : Living<BaseUnit>()) Hit(*unit, 1e9f);
            for (BaseHero* hero : m_heroes) hero->timeReviveCurrent = 1e6f;
        }
        BulletSpawner::PushAllBulletActive();  // mines wait for ever
        EffectSpawner::PushAllEffectActive();
    }
    void Meet(int line, int level, int branch, std::map<std::string, std::string>& all) {
        BeginAnew();
        TowerPointController& slot = *m_slots[0];
        BaseTower* tower = slot.myTower = TowerSpawner::GetTower(line, level, branch);
        tower->GetNode().SetPosition(slot.GetNode().Position());
        tower->InitTower(&slot);
        std::vector<BaseUnit*> units{tower};
        if (const auto* barracks = tower->As<BarrackTower>())
            units.insert(units.end(), barracks->troops.begin(), barracks->troops.end());
        std::string& life = all[tower->GetNode().name];
        life = Course(units, 0.3f);
        for (BaseUnit* unit : units) life += Likeness::Of(*unit);
        for (; units.size() > 2; units.pop_back()) {  // of several, whoever sees an enemy first goes for it
            tower->As<BarrackTower>()->troops.pop_back();
            SoldierSpawner::PushSoldier(units.back()->As<Soldier>());
        }
        for (const int skill : {0, 1})
            if (line != 3 || branch != 2 || skill) tower->OnUpgradeSkill(skill);  // his golems change sides
        life += Course(units, 4);
        BaseEnemy& goblin = NewGoblin(Vec2(slot.defaultPos) + Vec2{0.5f, 0});
        units.push_back(&goblin);
        life += Course(units, 10);
        goblin.GetNode().Destroy();
        Mischief::Sell(slot);
        Pass(3);  // until nothing flies any more
    }

    struct Wall : Duelist {  // stands in somebody's way
        bool CheckCanTakeDamage() const override { return true; }
        void OnCancelCombat() override {}
        void Stand(Duelist& enemy) {
            GetNode().SetLayer(10);
            GetNode().SetPosition(enemy.Position() + Vec3{0.6f, 0, 0});
            GetNode().Add<Collider>().SetRadius(0.2f);
            maxHealth = 1e6f;
            Init();
            Block(enemy);
            ComeClose();
        }
    };
    // Where they are, what they do and how they feel, twice a second.
    std::string Course(const std::vector<BaseUnit*>& units, float seconds) {
        std::ostringstream text;
        text.precision(4);
        int frame = 0;
        while (frame < int(seconds * 60)) {
            Pass(1 / 60.0f);
            if (++frame % 30) continue;
            text << "after " << frame / 60.0f << " s:";
            for (const BaseUnit* unit : units) {
                const Vec3 at = unit->Position();
                text << " " << std::lround(at.x * 100) << "," << std::lround(at.y * 100) << " " << unit->health << " "
                     << unit->myEffects.size() << (unit->myAnim ? unit->myAnim->Current() : "");
            }
            text << AllOthers(units) << "\n";
        }
        return text.str();
    }

    // Missiles, effects and whoever is called have lives of their own.
    static std::string AllOthers(const std::vector<BaseUnit*>& units) {
        std::multiset<std::string> all;
        std::vector<Component*> parts;
        World::Get().Root().GetAll(parts);
        for (Component* part : parts) {
            const auto* unit = part->As<BaseUnit>();
            const bool isCalled =
                unit && !unit->isDead && !std::ranges::count(units, unit) && !unit->GetNode().GetInParents<BaseTower>();
            if (!part->IsActive() || (!isCalled && !part->As<BaseBullet>() && !part->As<BaseEffect>())) continue;
            const Node& node = part->GetNode();
            const auto* body = part->Get<Collider>();
            all.insert("; " + node.name + " " + WriteText(node.LocalPosition()) + " " + WriteText(node.LocalScale()) +
                       " " + std::to_string(node.Layer()) + " " + std::to_string(body ? body->Radius() : 0) +
                       (unit ? " " + std::to_string(unit->health) : ""));
        }
        return std::accumulate(all.begin(), all.end(), std::string());
    }

    static constexpr int kKinds = 34;
    void Send() {
        int id = Draw(kKinds);
        while (!Draw(3) && !spawner.Peek(id)->IsType(UnitType::BOSS)) id = Draw(kKinds);  // who have most to say
        BaseEnemy* enemy = spawner.GetEnemy(id);
        enemy->Init(m_lane);
        enemy->Announce();
    }

    std::string WithoutEnemies() {
        Fell();
        Pass(60);
        std::string waiting;
        for (const Soldier* soldier : Living<Soldier>())
            if (soldier->MyState() != Soldier::AI_STATE::NONE) waiting += Name(*soldier);
        for (const BaseHero* hero : m_heroes)
            if (!hero->isDead && hero->myState != HeroState::RALLY) waiting += Name(*hero);
        return waiting;
    }
    void Fell() {  // some have a second life, and the King may be in the middle of what nobody can stop
        for (int blow = 0; blow < 3 || (blow < 10 && !Living<BaseEnemy>().empty()); ++blow, Pass(20))
            for (BaseEnemy* enemy : Living<BaseEnemy>())
                enemy->EventGetAttacked({BaseUnit::kKnockOut, DamageType::KO, AttackType::AOE});
    }

    // Towers and their dragons shoot at whoever stands before them.
    struct Witness : Tracked {
        std::set<const Node*> shooters;
        void Hear(const ::Hit& hit) {
            for (const Node* one = hit.attacker ? &hit.attacker->GetNode() : nullptr; one; one = one->Parent())
                shooters.insert(one);
        }
    };
    std::string WithEasyPrey() {
        Fell();
        Witness witness;
        std::vector<BaseUnit*> shooters = Living<BaseUnit>();
        std::erase_if(shooters, [](BaseUnit* one) { return !one->As<MageDragon>() && !one->As<ShootingTower>(); });
        std::vector<BaseEnemy*> prey;
        for (const BaseUnit* one : shooters) {
            prey.push_back(&NewGoblin(Vec2(one->Position()) + Vec2{0.5f, 0.5f}));
            prey.back()->SetImmortal(true);
            prey.back()->onTakeDamage.Add<&Witness::Hear>(&witness);
        }
        Pass(25);
        std::string waiting;
        for (const BaseUnit* one : shooters)
            if (!one->isDead && !witness.shooters.contains(&one->GetNode())) waiting += Name(*one);
        for (BaseEnemy* one : prey) one->GetNode().Destroy();
        return waiting;
    }

    std::string WithoutHolders() {
        for (TowerPointController* slot : m_slots) Mischief::Sell(*slot);
        std::map<BaseEnemy*, Vec3> places;
        for (int i = 0; i < 30; ++i) {
            for (BaseHero* hero : m_heroes)
                if (!hero->isDead) hero->HandleOnSelectPosition({20, -12, 0});
            if (i == 25)
                for (BaseEnemy* enemy : Living<BaseEnemy>()) places[enemy] = enemy->Position();
            Pass(8);
        }
        std::string waiting;
        for (BaseEnemy* enemy : Living<BaseEnemy>())
            if (places.contains(enemy) && (places[enemy] - enemy->Position()).Length() < 0.1f) waiting += Name(*enemy);
        Fell();
        return waiting;
    }

    std::shared_ptr<WayPoint> m_lane = std::make_shared<WayPoint>();
    std::vector<Ref<TowerPointController>> m_slots;
    Mischief m_mischief;
    std::vector<BaseHero*> m_heroes;
    std::map<std::string, std::string> m_newcomers;
};

}  // namespace

TEST(RandomFights, LeaveNobodyWaiting) {
    WalkAtRandom(2, [](unsigned seed) {
        FightingEvening field(seed);
        for (int fight = 0; fight < 50; ++fight) EXPECT_EQ(field.Play(), "") << "fight " << fight;
    });
}

// Whatever befell them: they were frozen, cursed, casting, sold or sent back when they went.
TEST(RandomFights, ChangeNobodyForHisNextLife) {
    WalkAtRandom(2, [](unsigned seed) {
        FightingEvening field(seed);
        field.MeetNewcomers();
        for (int fight = 0; fight < 10; ++fight) {
            if (fight % 2) field.Fight();
            else field.Play();
            EXPECT_EQ(field.FindChanged(), "") << "fight " << fight;
        }
    });
}
