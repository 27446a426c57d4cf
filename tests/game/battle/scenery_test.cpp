#include "base/layer_constants.h"
#include "base/types/upgrade_type.h"
#include "battle/camera_controller.h"
#include "battle/effects/effect_spawner.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/rules/orders.h"
#include "battle/scenery/charged_scenery.h"
#include "battle/scenery/harmful_ground.h"
#include "battle/scenery/rockfall.h"
#include "battle/scenery/spider_nest.h"
#include "battle/statuses/poison_effect.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle_run.h"
#include "hud/inventory_button.h"
#include "ids/enemy_id.h"
#include "picture/camera.h"
#include "picture/ground.h"
#include "picture/map_layout.h"
#include "picture/sprite.h"
#include "player/progress.h"

#include <gtest/gtest.h>

namespace {

struct Scenery : testing::Test {
    ~Scenery() override { PlayerProfile::Unload(); }

    // The troll stays at this place.
    static BaseEnemy& PlaceTroll(Vec3 place) {
        BaseEnemy& troll = *EnemySpawner::Instance->GetEnemy(EnemyId::TOLL_TROLL);
        troll.Init(Battle::Current().map->GateLane(0, LANE::MID));
        troll.NotifySpawned();
        troll.aiState = AI_STATE::NONE;
        troll.GetNode().SetPosition(place);
        return troll;
    }
    template<class T>
    static std::vector<T*> FindAll() {
        std::vector<T*> all;
        Battle::RootNode()->GetAll(all);
        return all;
    }
    static BaseEnemy* FindSpiderAt(Vec2 place) {
        for (BaseEnemy* enemy : FindAll<BaseEnemy>())
            if (enemy->IsActive() && enemy->id == EnemyId::SPIDERLING &&
                (Vec2(enemy->Position()) - place).Length() < 0.6f)
                return enemy;
        return nullptr;
    }
};

TEST_F(Scenery, FlowersAndPodsWorkFromTheFirstWaveOnWithACooldown) {
    for (int map : {6, 10}) {
        SCOPED_TRACE(map);
        BattleRun run(map);
        ChargedScenery& one = *FindAll<ChargedScenery>().at(0);
        const Vec3 beside = one.GetNode().Position() + Vec3(0.4f, 0);
        BaseEnemy& troll = PlaceTroll(beside);
        const auto isHit = [&] {
            troll.RemoveAllEffects();
            troll.aiState = AI_STATE::NONE;
            troll.GetNode().SetPosition(beside);
            one.HandleTap();
            run.Run(0.4f);
            return !troll.myEffects.empty();
        };
        EXPECT_FALSE(isHit()) << "before the first wave";
        run.CallWave();
        run.Run(0.2f);
        EXPECT_TRUE(isHit());
        EXPECT_FALSE(isHit()) << "twice in a row";
        run.Run(one.cooldown);
        EXPECT_TRUE(isHit());
    }
}

// On this map a flower stands beside the road, where heroes are often sent.
TEST_F(Scenery, SpentFlowersLeaveTapsToTheSelectedHero) {
    BattleRun run(14);
    BaseHero& hero = *HeroSpawner::LivingHeroes().at(0);
    const Vec2 flower = FindAll<ChargedScenery>().at(0)->GetNode().Position();
    const auto isSentThere = [&] {
        hero.SelectUnit();
        run.RunScreens(0.5f);
        CameraController::Instance->SimulateTap(Camera::Main()->ToScreen(flower));
        return (Vec2(hero.movementModule->destination) - flower).Length() < 0.1f;
    };
    EXPECT_TRUE(isSentThere()) << "before the first wave";
    hero.OrderMove(hero.Position());
    run.CallWave();
    EXPECT_FALSE(isSentThere()) << "the tap uses the flower";
    EXPECT_TRUE(isSentThere());
}

TEST_F(Scenery, HarmfulGroundHurtsUnitsWhileTheyStandOnIt) {
    for (int map : {26, 33}) {
        SCOPED_TRACE(map);
        BattleRun run(map);
        const HarmfulGround& ground = *FindAll<HarmfulGround>().at(0);
        BaseEnemy& troll = PlaceTroll(ground.GetNode().Position());
        for (int second = 1; second < 12; ++second) {
            const float health = troll.health;
            run.Run(1);
            EXPECT_LT(troll.health, health);
            EXPECT_TRUE(troll.FindEffect(ground.effect));
            EXPECT_EQ(troll.moveSpeed < troll.moveSpeed.Base(), ground.isSlowing) << second;
        }
        troll.GetNode().SetPosition(troll.Position() + Vec3(0, 4));
        run.Run(0.2f);
        EXPECT_FALSE(troll.FindEffect(ground.effect));
    }
}

// On these maps harmful ground covers the road beside some towers.
TEST_F(Scenery, DefaultRallyPointsAvoidHarmfulGround) {
    for (int map : {16, 18, 19, 20, 26, 35, 36, 38}) {
        BattleRun run(map, 0.1f, 7, {160, 90}, {}, false);
        const size_t slots = Battle::Current().map->Slots().size();
        for (size_t slot = 0; slot < slots; ++slot) BattleRun::BuildTower(slot, 1);
        run.Run(8);
        for (const BarrackTower* barracks : FindAll<BarrackTower>())
            for (const Soldier* soldier : barracks->troops) {
                EXPECT_TRUE(soldier->myEffects.empty()) << "map " << map << ", " << WriteText(soldier->Position());
                EXPECT_LT((soldier->Position() - barracks->Position()).Length(), barracks->rallyRange + 0.5f) << map;
            }
    }
}

TEST_F(Scenery, ToxicGroundKeepsAStrongerPoison) {
    BattleRun run(26);
    const HarmfulGround& ground = *FindAll<HarmfulGround>().at(0);
    ASSERT_EQ(ground.effect, EffectId::POISON);
    BaseEnemy& troll = PlaceTroll(ground.GetNode().Position() + Vec3(0, 4));
    auto* poison = EffectSpawner::GetEffect<PoisonEffect>(EffectId::POISON);
    troll.health = troll.maxHealth = 1e6f;
    poison->SetPoisonData(&troll, 100, 20);
    poison->Init();
    const Vec3 beside = troll.Position();
    troll.GetNode().SetPosition(ground.GetNode().Position());
    run.Run(3);
    EXPECT_TRUE(poison->IsOnUnit());
    troll.GetNode().SetPosition(beside);
    run.Run(0.3f);
    EXPECT_TRUE(poison->IsOnUnit()) << "also after the troll has left the ground";
    run.Run(17.5f);
    EXPECT_FALSE(poison->IsOnUnit()) << "the ground does not prolong the poison";
}

TEST_F(Scenery, UnitsInTunnelsCannotBeTargeted) {
    // includes places where a lane leaves the tunnel along its wall
    for (const auto& [map, place] : {std::pair{25, Vec2{-2.5f, -0.8f}}, {29, {-1.1f, 0.2f}}, {32, {-0.7f, 0}}}) {
        SCOPED_TRACE(map);
        BattleRun run(map);
        BaseEnemy& troll = PlaceTroll(place);
        run.Run(0.3f);
        EXPECT_EQ(troll.GetNode().Layer(), LayerConstants::DEFAULT);
        troll.GetNode().SetPosition(troll.Position() + Vec3(0, 4));
        run.Run(0.3f);
        EXPECT_EQ(troll.GetNode().Layer(), LayerConstants::ENEMY);
    }
}

TEST_F(Scenery, EnemiesDoNotCastInsideTunnels) {
    BattleRun run(25);
    HeroSpawner::LivingHeroes().at(0)->GetNode().SetPosition(GroundPosition(Vec2{-2.8f, -0.8f}));
    BaseEnemy& rotroot = *EnemySpawner::Instance->GetEnemy(EnemyId::ROTROOT);
    rotroot.Init(Battle::Current().map->GateLane(0, LANE::MID));
    rotroot.NotifySpawned();
    rotroot.PlaceOnLane(GroundPosition(Vec2{-2.1f, -0.8f}));
    rotroot.health /= 2;  // it wants to drain the hero
    run.Run(1);
    EXPECT_TRUE(rotroot.IsMoving());
}

// Nobody inside a tunnel can be hit, and a mine would never go off there.
TEST_F(Scenery, ItemsCannotBeWastedInsideTunnels) {
    BattleRun run(25);
    PowerItem& mine = *InventoryButton::Instance->itemButtons.at(int(PowerType::LandMine))->myItem;
    Profile<Progress>().GetPowerItem(mine.id)->quantity = 1;
    EXPECT_EQ(Orders::UseItem(mine, Vec2{0, -0.8f}), Orders::Result::NOT_HERE);
    EXPECT_EQ(Orders::UseItem(mine, Vec2{-2.35f, -0.8f}), Orders::Result::DONE);
    run.Run(2.1f);
    const BaseEnemy& troll = PlaceTroll(Vec2{-3.15f, -0.8f});
    run.Run(0.5f);
    EXPECT_LT(troll.health, troll.maxHealth) << "the mine reaches the road in front of the tunnel";
}

TEST_F(Scenery, FlowersLeaveTapsToAnAimedItem) {
    BattleRun run(14, 0.1f, 7, {1280, 720});
    run.CallWave();
    ChargedScenery& flower = *FindAll<ChargedScenery>().at(0);
    ASSERT_TRUE(flower.CanBeTapped());
    ItemButton& button = *InventoryButton::Instance->itemButtons.at(int(PowerType::Frozen));
    int& stock = Profile<Progress>().GetPowerItem(button.myItem->id)->quantity;
    stock = 1;
    InventoryButton::Instance->OnItemSelected(button);
    CameraController::Instance->SimulateTap(Camera::Main()->ToScreen(flower.GetNode().Position()));
    EXPECT_EQ(stock, 0);
    EXPECT_TRUE(flower.CanBeTapped()) << "the flower keeps its charge";
}

TEST_F(Scenery, ItemsInsideTunnelsAreOnlyForFlyersAbove) {
    BattleRun run(25, 0.1f, 7, {1280, 720});
    ItemButton& button = *InventoryButton::Instance->itemButtons.at(int(PowerType::Meteor));
    int& stock = Profile<Progress>().GetPowerItem(button.myItem->id)->quantity;
    stock = 1;
    for (const Vec2 tunnel : {Vec2{0, -0.8f}, Vec2{0, -0.3f}, Vec2{0, -1.3f}}) {
        InventoryButton::Instance->OnItemSelected(button);
        CameraController::Instance->SimulateTap(Camera::Main()->ToScreen(tunnel));
        EXPECT_EQ(stock, 1) << tunnel.y;
    }
    constexpr int kMoth = 14;
    BaseEnemy& moth = *EnemySpawner::Instance->GetEnemy(kMoth);
    moth.Init(Battle::Current().map->GateLane(0, LANE::MID));
    moth.GetNode().SetPosition(GroundPosition(Vec2{0, -0.8f}));
    run.Run(0.1f);
    InventoryButton::Instance->OnItemSelected(button);
    CameraController::Instance->SimulateTap(Camera::Main()->ToScreen(moth.DrawnEffectPoint()));
    EXPECT_EQ(stock, 0);
}

TEST_F(Scenery, HelpersFightInFrontOfTunnels) {
    for (const auto& [map, mouth] : {std::pair{29, Vec2{-2.5f, -0.35f}}, {32, {-0.8f, -1.1f}}}) {
        BattleRun run(map, 0.1f, 7, {160, 90}, [](BattleSetup& setup) { setup.heroes = {0, 12}; });
        const auto& heroes = HeroSpawner::LivingHeroes();
        for (const LANE lane : {LANE::MID, LANE::RIGHT, LANE::LEFT}) {
            SCOPED_TRACE(std::to_string(map) + " " + std::to_string(int(lane)));
            for (BaseHero* hero : heroes) EXPECT_EQ(Orders::MoveHero(*hero, mouth), Orders::Result::DONE);
            run.Run(25);
            BaseEnemy& troll = PlaceTroll({});
            troll.Init(Battle::Current().map->GateLane(map == 32, lane));
            troll.health = troll.maxHealth = 1e6f;
            for (int i = 0; i < 600 && !(heroes[0]->isInPosition && heroes[1]->isInPosition); ++i) run.Run(0.1f);
            for (const BaseHero* hero : heroes) {
                EXPECT_EQ(hero->target.Get(), &troll);
                EXPECT_TRUE(Battle::Current().map->IsWalkable(hero->Position()))
                    << "the hero must stand outside the tunnel";
            }
            troll.ReceiveAttack({1e9f, DamageType::DIRECT});
        }
    }
}

TEST_F(Scenery, BlockersStandOutsideOfTunnels) {
    for (const auto& [map, place] : {std::pair{25, Vec2{-3.2f, -0.8f}}, {29, {2.2f, 0.6f}}}) {
        BattleRun run(map);
        const BaseEnemy& troll = PlaceTroll(place);
        troll.myAnim->FaceDirection({-place.x, 0});
        const BaseHero& hero = *HeroSpawner::LivingHeroes().at(0);
        EXPECT_TRUE(Battle::Current().map->IsWalkable(hero.PositionBeside(troll, 0.85f))) << map;
    }
}

// An enemy that has just entered is blocked at the edge of the map.
TEST_F(Scenery, HelpersStandOnTheMap) {
    BattleRun run(5, 0.1f, 7, {160, 90}, [](BattleSetup& setup) { setup.heroes = {0, 2}; });
    const std::vector<BaseHero*> heroes = HeroSpawner::LivingHeroes();
    const float edge = Battle::Current().map->Layout().size.x / 2;
    BaseEnemy& troll = PlaceTroll({edge - 0.3f, 0});
    troll.myAnim->FaceDirection({-1, 0});
    troll.target = heroes.at(0);
    EXPECT_LT(heroes.at(1)->PositionBeside(troll, 0.85f).x, edge);
}

TEST_F(Scenery, TroopsGatherOutsideTheTunnels) {
    for (int map : {25, 29, 32}) {
        SCOPED_TRACE(map);
        BattleRun run(map);
        for (const auto& slot : Battle::Current().map->Slots()) {
            const BaseEnemy& troll = PlaceTroll(slot->defaultRallyPoint);
            run.Run(0.2f);
            EXPECT_EQ(troll.GetNode().Layer(), LayerConstants::ENEMY) << slot->GetNode().name;
        }
    }
}

TEST_F(Scenery, SoldiersStandOnWalkableGroundAtTunnelsAndRivers) {
    for (const auto& [map, slot, place] : {std::tuple{25, 6, Vec2{3.1f, -0.8f}}, {8, 4, Vec2{-1.6f, -0.4f}}}) {
        SCOPED_TRACE(map);
        BattleRun run(map);
        const auto& barracks = *run.BuildTower(slot, 1)->As<BarrackTower>();
        const MapController& field = *Battle::Current().map;
        ASSERT_EQ(Orders::SetRallyPoint(*field.Slots()[size_t(slot)], GroundPosition(place)), Orders::Result::DONE);
        for (const Soldier* soldier : barracks.troops)
            EXPECT_TRUE(field.IsWalkable(soldier->soldierRallyModule.post)) << soldier->soldierRallyModule.index;
    }
}

TEST_F(Scenery, HeroesWalkThroughTunnelsButCannotStopInside) {
    for (int map : {25, 29, 32}) {
        SCOPED_TRACE(map);
        BattleRun run(map);
        BaseHero& hero = *HeroSpawner::LivingHeroes().at(0);
        const MapController& field = *Battle::Current().map;
        const MapLayout::Positions& tunnel = field.Layout().tunnels.at(0);
        EXPECT_EQ(Orders::MoveHero(hero, (tunnel[0] + tunnel[1]) * 0.5f), Orders::Result::NOT_HERE);
        for (const auto& slot : field.Slots())
            EXPECT_TRUE(field.IsWalkable(slot->defaultRallyPoint)) << "troops gather there";
        if (map != 25) continue;
        const Vec2 beyondTheRiver{-6.5f, 1.4f};
        EXPECT_EQ(Orders::MoveHero(hero, beyondTheRiver), Orders::Result::DONE);
        for (int i = 0; i < 300; ++i) {
            run.Run(0.1f);
            const Vec2 place = hero.Position();
            ASSERT_TRUE(std::abs(place.x) > 1.8f || std::abs(place.y + 0.8f) < 0.9f) << "the hero walks on water";
        }
        EXPECT_LT((Vec2(hero.Position()) - beyondTheRiver).Length(), 0.1f);
        hero.GetNode().SetPosition({0, -0.8f});
        hero.CastPlayerSkill(hero.Position(), {});
        run.Run(20);
        EXPECT_TRUE(field.IsWalkable(hero.Position())) << "the hero must leave the tunnel after casting";
    }
}

TEST_F(Scenery, HeroesSentIntoTheKettleStopAtTheTappedSide) {
    BattleRun run(34);
    const Vec2 spout{-1.2f, 0.3f}, hero{7, -2.4f};
    EXPECT_LT((Battle::Current().map->NearestWalkable(spout, hero) - spout).Length(), 1.2f);
}

struct EachGate : Scenery, testing::WithParamInterface<std::pair<int, std::string>> {};
TEST_P(EachGate, HeroesStopInFrontOfIt) {
    const auto [number, art] = GetParam();
    BattleRun run(number);
    const MapLayout& map = Battle::Current().map->Layout();
    const float gate = std::ranges::find(map.standingItems, art, &MapLayout::Item::picture)->at.y;
    BaseHero& hero = *HeroSpawner::LivingHeroes().at(0);
    for (float x = -10; x < 10; x += 0.5f) EXPECT_FALSE(Battle::Current().map->IsLand({x, 5.2f})) << "beyond, at " << x;
    for (const GateLanes& path : Battle::Current().map->AllLanes())
        for (const auto& lane : path.lanes) {
            const std::vector<Vec3>& points = lane->points;
            if (points[0].y < gate) continue;  // a side road
            SCOPED_TRACE(WriteText(points[0]));
            EXPECT_EQ(Orders::MoveHero(hero, points[0]), Orders::Result::NOT_HERE);
            const auto isFree = [](Vec2 place) { return Battle::Current().map->IsWalkable(place); };
            EXPECT_EQ(Orders::MoveHero(hero, *std::ranges::find_if(points, isFree)), Orders::Result::DONE);
            run.Run(30);
            BaseEnemy& troll = PlaceTroll(points[0]);
            troll.Init(lane);
            troll.health = troll.maxHealth = 1e6f;
            for (int i = 0; i < 100; ++i) {
                run.Run(0.1f);
                ASSERT_LT(hero.Position().y, gate) << "the gate hides the hero";
            }
            EXPECT_EQ(troll.target.Get(), &hero);
            for (const Vec2 place : {troll.Position(), troll.EffectPoint()}) {
                const Vec2 feet = Battle::Current().map->FeetPosition(place);
                EXPECT_TRUE(Battle::Current().map->CanAimAt(feet)) << "spells must be able to target the enemy";
                EXPECT_LT(feet.y, gate) << "the gate would hide a unit that leaps there";
            }
            troll.ReceiveAttack({1e9f, DamageType::DIRECT});
        }
}
INSTANTIATE_TEST_SUITE_P(Scenery, EachGate,
                         testing::Values(std::pair{14, "avalanche-door"}, std::pair{19, "ashgrins-gate"},
                                         std::pair{38, "hall-of-nightcaps-wall"}));

// On these maps, water and rocks begin close to the road.
TEST_F(Scenery, SpellsCanBeAimedAtTheHeadsOfEnemies) {
    for (const int number : {16, 27}) {
        BattleRun run(number, 0.1f, 7, {160, 90}, {}, false);
        const MapController& map = *Battle::Current().map;
        BaseEnemy& troll = PlaceTroll({});
        int heads = 0;
        std::vector<Vec3> places;
        for (const GateLanes& path : map.AllLanes())
            for (const auto& lane : path.lanes) places.insert(places.end(), lane->points.begin(), lane->points.end());
        for (const Vec3 feet : places) {
            const Vec2 head = feet + Vec2{0, 0.7f};
            if (!map.IsWalkable(feet) || map.IsLand(head)) continue;
            ++heads;
            troll.GetNode().SetPosition(feet);
            EXPECT_TRUE(map.IsLand(map.FeetPosition(head))) << "map " << number << ", " << WriteText(feet);
            troll.GetNode().SetPosition({99, 99});
            EXPECT_EQ(map.FeetPosition(head), head) << "no enemy is there";
        }
        EXPECT_GT(heads, 0);
    }
}

TEST_F(Scenery, NestsSpawnSpidersFarFromTheExit) {
    for (int map : {15, 17, 24}) {
        BattleRun run(map);
        run.CurrentBattle().resources.SetLives(run.CurrentBattle().resources.maxLives = 1000);
        for (int wave = 0; wave < 3; ++wave) run.CallWave(), run.Run(1);
        const auto nests = FindAll<SpiderNest>();
        ASSERT_FALSE(nests.empty());
        for (const SpiderNest* nest : nests) {
            SCOPED_TRACE(std::to_string(map) + " " + WriteText(nest->GetNode().Position()));
            const auto spider = [&] { return FindSpiderAt(nest->GetNode().Position()); };
            for (int i = 0; i < 400 && !spider(); ++i) run.Run(0.1f);
            ASSERT_TRUE(spider());
            const PooledRef<BaseEnemy> one = spider();
            EXPECT_EQ(one->GetNode().Layer(), LayerConstants::DEFAULT) << "a new spider cannot be attacked yet";
            EXPECT_LT(one->LaneProgress(), 0.6f);
            run.Run(1.2f);
            EXPECT_TRUE(one && one->GetNode().Layer() == LayerConstants::ENEMY);
        }
    }
}

// If nests still created enemies after the last wave, the battle could never be won.
TEST_F(Scenery, NestsSpawnNothingAfterTheLastWave) {
    struct SpawnCounter : Tracked {
        int count = 0;
        void Count(BaseEnemy* enemy) { count += enemy->id == EnemyId::SPIDERLING; }
    } spawns;
    BattleRun run(15);
    Battle& battle = run.CurrentBattle();
    battle.resources.SetLives(battle.resources.maxLives = 100000);
    PlaceTroll({}).SetImmortal(true);  // the battle goes on as long as this troll lives
    while (battle.plan.StartedWaves() < battle.plan.WaveCount()) run.CallWave(), run.Run(1);
    for (int i = 0; i < 300 && !battle.hasSpawnedAll; ++i) run.Run(1);
    ASSERT_TRUE(battle.hasSpawnedAll);
    float longestSpawnTime = 0;
    for (const SpiderNest* nest : FindAll<SpiderNest>())
        longestSpawnTime = std::max(longestSpawnTime, nest->cooldown + float(nest->enemyCount) * nest->maxSpawnDelay);
    run.Run(2 * longestSpawnTime);
    BattleEvents::NewEnemySpawned.Add<&SpawnCounter::Count>(&spawns);
    run.Run(2 * longestSpawnTime);
    EXPECT_FALSE(battle.IsDecided());
    EXPECT_EQ(spawns.count, 0);
}

// Pictures at the same place need different depths. Their order of creation may change when a battle is replayed.
TEST_F(Scenery, PicturesAtOnePlaceKeepTheirDrawingOrderInEachBattle) {
    BattleRun run(16);
    size_t clouds = 0;
    for (const Sprite* one : FindAll<Sprite>())
        if (one->picture == "Effects/cloud_shadow")
            one->GetNode().SetPosition(Battle::Current().map->Slots()[clouds++]->GetNode().Position());
    for (const TowerSlot* slot : Battle::Current().map->Slots())
        EXPECT_TRUE(Battle::Current().map->FindSlotPicture(slot->GetNode().Position()))
            << "the slot's flag must disappear under a tower";
    const auto pictures = FindAll<Sprite>();
    for (const Sprite* one : pictures)
        for (const Sprite* other : pictures) {
            if (one == other || one->layer != other->layer || !one->GetNode().GetInParents<Ground>()) continue;
            if (one->GetNode().Position() != other->GetNode().Position()) continue;
            EXPECT_NE(one->Depth(), other->Depth()) << one->GetNode().name << ", " << other->GetNode().name;
        }
}

TEST_F(Scenery, RockfallsSinkBeforeTheyDisappear) {
    BattleRun run(7);
    const Vec2 place = FindAll<Rockfall>().at(0)->GetNode().Position();
    const Ref<Sprite> rocks = FindAll<Ground>().at(0)->FindSpriteAt(place);
    ASSERT_TRUE(rocks);
    const auto height = [&] { return rocks->Bounds().to.y - rocks->Bounds().from.y; };
    const float whole = height();
    for (int wave = 0; wave < 7; ++wave) run.CallWave();
    run.Run(4);
    EXPECT_NEAR(height(), whole, 0.01f) << "the rocks only tremble at first";
    run.Run(2.5f);
    ASSERT_TRUE(rocks);
    EXPECT_NEAR(height(), whole / 2, whole / 10);
    run.Run(2);
    EXPECT_FALSE(rocks);
}

// The griffin waits until its victim has left the edge of the map, where the player may not see it.
TEST_F(Scenery, TheGriffinSeizesOnlyVisibleEnemies) {
    BattleRun run(21, 1 / 60.0f);
    const Vec2 half = Battle::Current().map->Layout().size * 0.5f;
    BaseEnemy& troll = *EnemySpawner::Instance->GetEnemy(EnemyId::TOLL_TROLL);
    troll.Init(Battle::Current().map->GateLane(1, LANE::MID));
    troll.NotifySpawned();
    for (int i = 0; i < 200 && !troll.IsStunned(); ++i) run.Run(0.1f);
    EXPECT_TRUE(troll.IsStunned());
    EXPECT_LT(std::abs(troll.Position().x), half.x - 0.3f);
    float longestStep = 0;
    for (int i = 0; i < 720 && !troll.isDead; ++i) {
        const Vec2 before = troll.Position();
        run.Run(1 / 60.0f);
        longestStep = std::max(longestStep, (Vec2(troll.Position()) - before).Length());
    }
    EXPECT_TRUE(troll.isDead);
    EXPECT_LT(longestStep, 0.1f);  // lifted from where it stands
}

TEST_F(Scenery, EnemiesBehindADoorAreHiddenByItsWall) {
    for (int map : {14, 19}) {
        SCOPED_TRACE(map);
        constexpr float kHeight = 1.7f;
        BattleRun run(map);
        const auto& standing = Battle::Current().map->Layout().standingItems;
        const float door = std::ranges::find(standing, "gate", &MapLayout::Item::picture)->at.y;
        BaseEnemy& troll = PlaceTroll({});
        troll.PlaceOnLane(troll.lane->points[0]);
        troll.aiState = AI_STATE::MOVE;
        ASSERT_GT(troll.Position().y, door + kHeight);
        for (int i = 0; i < 200 && troll.Position().y > door - 0.5f; ++i) {
            const bool isBehind = troll.Position().y > door + kHeight;
            EXPECT_LE(troll.myAnim->opacity, isBehind ? 0 : 1);
            run.Run(0.1f);
        }
        EXPECT_EQ(troll.myAnim->opacity, 1);
    }
}

// Enemies must appear outside the screen, whatever its shape. On the map they must be drawn exactly where they stand.
TEST_F(Scenery, EnemiesAppearOutsideTheScreen) {
    for (const Vec2 screen : {Vec2{320, 144}, Vec2{320, 180}, Vec2{320, 240}})
        for (int map : {2, 12}) {
            SCOPED_TRACE(std::to_string(map) + " " + WriteText(screen));
            BattleRun run(map, 0.1f, 7, screen);
            run.Run(0.2f);
            const Camera& camera = *Camera::Main();
            const Drawable::Box seen = camera.VisibleArea();
            for (const GateLanes& path : Battle::Current().map->AllLanes())
                for (const auto& lane : path.lanes) {
                    const Vec2 first = lane->points.front(), at = first + camera.unitOffset(first);
                    EXPECT_TRUE(at.x < seen.from.x || at.x > seen.to.x || at.y < seen.from.y || at.y > seen.to.y)
                        << at.x << " " << at.y;
                    EXPECT_EQ(camera.unitOffset(lane->PositionAt(0.5f)), Vec2());
                }
        }
}

}  // namespace
