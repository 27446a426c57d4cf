// Small fights in which whatever can come between two who fight happens at random: stuns, orders, deaths, upgrades,
// sales. Then one side goes, and nobody of the other may wait for ever. SOAK plays twenty thousand, for what shows only
// once in some thousand. SEED=N plays one evening again.
#include "base/chance.h"
#include "base/types/hero_type.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/statuses/afflict.h"
#include "battle/tower_point_controller.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle/towers/space_hole.h"
#include "battle/towers/tower_spawner.h"
#include "hero_fixture.h"
#include "ids/bullet_id.h"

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

    // Who still waits for something afterwards.
    std::string Play() {
        for (int i = Draw(3); i > 0; --i)
            if (const int id = Draw(14); id != int(HeroType::Cobble) && !HeroSpawner::GetHeroActive(id))
                m_heroes.push_back(&Hero(id, {-1.f - float(i), 0.3f}));
        for (int step = 0, left = 1 + Draw(4); step < 80; ++step) {
            if (left > 0 && !Draw(4)) Send(), --left;
            if (Draw(2)) Disturb();
            Pass(0.05f + 0.1f * float(Draw(12)));
        }
        const std::string waiting = Draw(2) ? WithoutEnemies() : WithoutHolders();
        for (BaseHero* hero : std::exchange(m_heroes, {})) HeroSpawner::PushHero(hero);
        return waiting;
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

    void Send() {
        constexpr int kKinds = 30;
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
            const int level = Draw(4);
            slot.myTower = tower = TowerSpawner::GetTower(1, level, level == 3 ? Draw(3) : 0);
            tower->GetNode().SetPosition(slot.GetNode().Position());
            return tower->InitTower(&slot);
        }
        const int kind = Draw(6);
        if (kind < 3) tower->As<BarrackTower>()->HandleOnRallyDone(place, true);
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
    void Fell() {  // some have a second life
        for (int life = 0; life < 3; ++life, Pass(20))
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
};

}  // namespace

TEST(RandomFights, LeaveNobodyWaiting) {
    constexpr int kFights = 50;
    const char* seed = std::getenv("SEED");
    const unsigned first = seed ? unsigned(std::atoi(seed)) : 1, evenings = std::getenv("SOAK") ? 400 : 2;
    for (unsigned evening = first; evening < first + (seed ? 1 : evenings); ++evening) {
        FightingEvening field(evening);
        for (int i = 0; i < kFights; ++i) EXPECT_EQ(field.Play(), "") << "SEED=" << evening << ", fight " << i;
    }
}
