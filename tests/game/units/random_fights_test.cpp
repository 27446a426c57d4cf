// Small fights in which whatever can come between two who fight happens at random: stuns, orders, deaths, upgrades,
// sales. Then one side goes, and nobody of the other may wait for ever.
#include "../random_walk.h"
#include "base/chance.h"
#include "base/types/hero_type.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/statuses/afflict.h"
#include "battle/tower_point_controller.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldiers/soldier_spawner.h"
#include "battle/towers/space_hole.h"
#include "battle/towers/tower_spawner.h"
#include "hero_fixture.h"
#include "ids/bullet_id.h"
#include "likeness.h"

#include <random>

namespace {

class FightingEvening : HeroField {
public:
    explicit FightingEvening(unsigned seed) : HeroField(GameMode::HERO_TRIAL), m_chance(seed) {
        Chance::Seed(seed);
        for (const Vec2 point : {Vec2{-8, 0}, Vec2{-3, 0}, Vec2{0, 1}, Vec2{0, 3}, Vec2{6, 3}}) m_lane->AddPoint(point);
        for (const float x : {-3.f, -1.f}) {
            auto& slot = Node::Make("slot").Add<TowerPointController>();
            slot.GetNode().SetPosition({x, -1, 0});
            slot.defaultPos = {x + 1, 0};
            m_slots.push_back(&slot);
        }
    }

    // As they are when they come for the first time.
    void MeetNewcomers() {
        spawner.PreLoadEnemy(0);
        for (int i = 0; i < 2; ++i) {
            for (int id = 0; id < int(HeroType::None); ++id)
                if (id != int(HeroType::Cobble)) m_heroes.push_back(&Hero(id));
            Pass(0.1f);
            m_newcomers = Meet();
        }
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
        for (BaseHero* hero : std::exchange(m_heroes, {})) HeroSpawner::PushHero(hero);
        for (int i = Draw(3); i > 0; --i)
            if (const int id = Draw(14); id != int(HeroType::Cobble) && !HeroSpawner::GetHeroActive(id))
                m_heroes.push_back(&Hero(id, {-1.f - float(i), 0.3f}));
        for (int step = 0, left = 1 + Draw(4); step < 80; ++step) {
            if (left > 0 && !Draw(4)) Send(), --left;
            if (Draw(2)) Disturb();
            Pass(0.05f + 0.1f * float(Draw(12)));
        }
        return Draw(2) ? WithoutEnemies() : WithoutHolders();
    }

private:
    int Draw(int below) { return int(m_chance() % unsigned(below)); }
    template<class T>
    std::vector<T*> Living() {
        std::vector<T*> all;
        program.world.Root().GetAll(all);
        std::erase_if(all, [](const T* one) { return !one->IsActive() || one->isDead; });
        return all;
    }
    static std::string Name(const BaseUnit& unit) {
        return unit.GetNode().name + " at " + WriteText(unit.Position()) +
               (unit.target ? " before " + unit.target->GetNode().name : "") + "\n";
    }

    // Each begins at once, and with the same luck.
    std::map<std::string, std::string> Meet() {
        std::map<std::string, std::string> all;
        for (TowerPointController* slot : m_slots) Sell(*slot);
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
            for (BaseHeroSkill* skill : hero->skillModule.skillPassives)
                skill->SetData(-1);  // some wait for their time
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
        for (int line = 0; line < 4; ++line)
            for (int level = 0; level < 4; ++level)
                for (int branch = 0; branch < (level == 3 ? 3 : 1); ++branch) Meet(line, level, branch, all);
        return all;
    }
    // With the same luck, and in the same moment between two looks of the triggers.
    void BeginAnew() {
        constexpr long kLooksMeetFrames = 6;
        while (std::lround(program.world.clock.now * 60) % kLooksMeetFrames) Pass(1 / 60.0f);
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
        for (int life = 0; life < 5; ++life, Pass(5)) {  // some have more than one
            for (BaseUnit* unit : Living<BaseUnit>()) Hit(*unit, 1e9f);
            for (BaseHero* hero : m_heroes) hero->timeReviveCurrent = 1e6f;
        }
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
        Sell(slot);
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
            text << "\n";
        }
        return text.str();
    }

    static constexpr int kKinds = 34;
    void Send() {
        BaseEnemy* enemy = spawner.GetEnemy(Draw(kKinds));
        enemy->Init(m_lane);
        enemy->Announce();
    }

    void Disturb() {
        std::vector<BaseUnit*> units = Living<BaseUnit>();
        std::erase_if(units, [](const BaseUnit* one) { return one->As<BaseTower>(); });
        const Vec3 place(-6 + 0.1f * float(Draw(100)), -1 + 0.1f * float(Draw(40)));
        if (units.empty() || !Draw(3)) return Build(*m_slots[size_t(Draw(2))], place);
        BaseUnit* unit = units[size_t(Draw(int(units.size())))];
        const float seconds = 0.03f + 0.5f * float(Draw(8));
        BaseHero* hero = unit->As<BaseHero>();
        switch (Draw(8)) {
            case 0:
                return Afflict::Stun(*unit, seconds);
            case 1:
                return Afflict::Freeze(*unit, seconds);
            case 2:
                return Afflict::Slow(*unit, 50, seconds);
            case 3:
                return unit->RemoveAllEffectDebuff();
            case 4:
                return Hit(*unit, unit->As<BaseEnemy>() ? unit->health / 2 : 1e6f);
            case 5:
                BulletSpawner::GetBullet<SpaceHole>(BulletId::THE_LONG_WAY_ROUND, unit->Position())->Init(seconds);
                return;
            case 6:
                if (hero) hero->HandleOnSelectPosition(place);
                return;
            default:
                if (hero) hero->Skill(place);
        }
    }

    void Build(TowerPointController& slot, const Vec3& place) {
        BaseTower* tower = slot.myTower;
        if (!tower) {
            const int line = Draw(2) ? 1 : Draw(4), level = Draw(4);  // mostly barracks
            slot.myTower = tower = TowerSpawner::GetTower(line, level, level == 3 ? Draw(3) : 0);
            tower->GetNode().SetPosition(slot.GetNode().Position());
            return tower->InitTower(&slot);
        }
        const int kind = Draw(7);
        if (auto* leader = tower->As<TroopLeader>(); kind < 3 && leader) leader->HandleOnRallyDone(place, true);
        else if (kind == 6) Afflict::Freeze(*tower, 3);
        else if (kind == 3) tower->OnUpgradeSkill(Draw(2));
        else if (kind == 4 && tower->level < 3) tower->OnUpgrade(tower->level < 2 ? 0 : Draw(3));
        else Sell(slot);
    }
    static void Sell(TowerPointController& slot) {
        if (BaseTower* tower = slot.myTower) tower->OnSell();
        slot.myTower = nullptr;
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

    std::string WithoutHolders() {
        for (TowerPointController* slot : m_slots) Sell(*slot);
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

    std::mt19937 m_chance;
    std::shared_ptr<WayPoint> m_lane = std::make_shared<WayPoint>();
    std::vector<Ref<TowerPointController>> m_slots;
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
            field.Play();
            EXPECT_EQ(field.FindChanged(), "") << "fight " << fight;
        }
    });
}
