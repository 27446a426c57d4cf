#include "battle_sweep.h"

#include "battle/effects/effect_spawner.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/cobble.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/heroes/percy.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/towers/base_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "ids/effect_id.h"
#include "player/progress.h"

static constexpr unsigned kMaps = 40;

BattleSweep::BattleSweep(unsigned seed, const std::function<void(BattleSetup&)>& prepare, Vec2 screen)
    : m_run(
          int(seed % kMaps), screen.x > 0 ? 0.1f : FrameSeconds(seed), seed, screen.x > 0 ? screen : Vec2{160, 90},
          [&](BattleSetup& battle) {
              for (const int hero : kHeroes)
                  for (int skill = 0; skill < 4; ++skill)
                      if (HeroItem* item = Profile<Progress>().GetHeroItem(hero)) item->GetSkill(skill)->level = 3;
              if (prepare) prepare(battle);
          },
          screen.x > 0),
      m_random(seed),
      m_seed(seed),
      m_watcher(BattleWatcher::Start()) {
    SetDrawingEnabled(m_run.program.renderer, screen.x > 0);  // drawing takes most of the time
    BattleResources& resources = Battle::Current().resources;
    resources.maxLives = 1000000;  // bosses that get through take many at once
    resources.SetLives(resources.maxLives);
    Clear();
    Battle::Current().activeEnemyCount = 0;  // the battle does not count enemies that the map has placed
}

BattleSweep::~BattleSweep() { PlayerProfile::Unload(); }

void BattleSweep::Try(int count, const std::function<void()>& attempt) {
    const char* only = std::getenv("STEP");
    for (int step = only ? std::atoi(only) : 0; step < (only ? std::atoi(only) + 1 : count); ++step) {
        m_random.seed(m_seed * 10007 + unsigned(step));
        Random::Seed(m_random());
        m_step = "SEED=" + std::to_string(m_seed) + " STEP=" + std::to_string(step);
        Describe("");
        attempt();
        Clear();
    }
}

void BattleSweep::Run(float seconds) {
    constexpr float kPart = 0.1f;
    constexpr int kLongestStop = 300;  // parts
    const Clock& clock = World::Get().clock;
    const double end = clock.now + double(seconds - kPart / 2);
    for (int stopped = 0; clock.now < end && stopped < kLongestStop;) {
        const double before = clock.now;
        m_run.Run(kPart);
        stopped = clock.now > before ? 0 : stopped + 1;
    }
}

BattleSweep::RoadPlace BattleSweep::PickLanePlace() {
    const std::vector<GateLanes>& gates = Map().AllLanes();
    RoadPlace place;
    place.gate = Roll(int(gates.size()));
    place.lane = gates[size_t(place.gate)].lanes[size_t(Roll(3))];
    place.distance = place.lane->length * float(Roll(1000)) / 1000;
    return place;
}

BattleSweep::RoadPlace BattleSweep::PickRoadPlace() {
    const Battle& battle = Battle::Current();
    for (;;) {
        const RoadPlace place = PickLanePlace();
        const Vec3 at = place.Position();
        const bool isInside =
            battle.heroLimitX == 0 || (std::abs(at.x) < battle.heroLimitX && std::abs(at.y) < battle.heroLimitY);
        if (isInside && Map().IsWalkable(at)) return place;
    }
}

std::vector<BattleSweep::RoadPlace> BattleSweep::RoadsInto(const Vec3& centre, float radius) {
    constexpr float kStep = 0.1f;
    std::vector<RoadPlace> places;
    const std::vector<GateLanes>& gates = Map().AllLanes();
    for (size_t gate = 0; gate < gates.size(); ++gate)
        for (const std::shared_ptr<Lane>& lane : gates[gate].lanes) {
            bool wasInside = false;
            for (float distance = 0; distance < lane->length; distance += kStep) {
                const bool isInside = Vec2(lane->PositionAt(distance / lane->length) - centre).Length() < radius;
                if (isInside && !wasInside) places.push_back({int(gate), lane, distance});
                wasInside = isInside;
            }
        }
    return places;
}

BattleSweep::RoadPlace BattleSweep::Beside(const RoadPlace& place, float ahead) {
    RoadPlace other = place;
    other.lane = Map().AllLanes()[size_t(place.gate)].lanes[size_t(Roll(3))];
    other.distance = std::clamp(place.distance + ahead, 0.f, other.lane->length - 0.1f);
    return other;
}

BaseHero& BattleSweep::SpawnHero(int id, const Vec3& place) {
    BaseHero* hero = HeroSpawner::GetHero(id);
    hero->GetNode().SetPosition(place);
    BattleEvents::NewHeroSpawned.Raise(hero);
    hero->isPlayerControlled = true;
    hero->GetNode().SetActive(true);
    hero->InitHero(true);
    return *hero;
}

BaseEnemy& BattleSweep::SpawnEnemy(int id, const RoadPlace& place) {
    BaseEnemy& enemy = *EnemySpawner::Instance->GetEnemy(id);
    enemy.Init(place.lane);
    enemy.gate = place.gate;
    enemy.NotifySpawned();
    if (place.distance > 0) enemy.PlaceOnLane(place.Position());
    return enemy;
}

void BattleSweep::Curse(BaseUnit& unit, float seconds) {
    auto* curse = EffectSpawner::GetEffect<StatusEffect>(EffectId::WILLOWMERE_DYNAMIC_DEBUFF);
    curse->SetData(&unit, seconds);
    curse->Init();
}

void BattleSweep::RemoveEnemies() {
    for (BaseEnemy* enemy : Living<BaseEnemy>()) {
        if (!enemy->CanBeTargeted()) continue;  // the throne belongs to its map
        enemy->BreakFree();
        enemy->isDead = true;
        enemy->SetDetectable(false);
        --Battle::Current().activeEnemyCount;
        enemy->ReturnToPool();
    }
}

void BattleSweep::Clear() {
    RemoveEnemies();
    for (BaseUnit* unit : Living<BaseUnit>()) unit->RemoveAllEffects();  // also the skeletons that replace cursed units
    for (const auto& slot : Map().Slots())
        if (BaseTower* tower = std::exchange(slot->myTower, nullptr)) tower->OnSell();
    std::vector<BaseHero*> heroes;
    World::Get().Root().GetAll(heroes);
    // Dead heroes return, too: their buttons would not know new ones.
    std::erase_if(heroes, [](const BaseHero* one) { return !one->IsActive() || (one->isDead && !one->IsRealHero()); });
    for (BaseHero* hero : std::vector<Ref<BaseHero>>(heroes.begin(), heroes.end())) {
        if (!hero) continue;  // a skeleton that has turned back into a hero
        hero->CancelCombat();
        hero->movementModule->CancelMove();
        if (hero->IsRealHero() || hero->As<Percy>() || hero->As<Cobble>()) HeroSpawner::ReturnHero(hero);
        else hero->GetNode().Recycle();
    }
    for (Soldier* soldier : Living<Soldier>())
        if (!soldier->myBarracks) soldier->GetNode().Destroy();
    BulletSpawner::RemoveAllActive();
    EffectSpawner::RemoveAllActive();
    m_watcher.ForgetUnits();
}
