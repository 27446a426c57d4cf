#include "battle/battle.h"
#include "base/build_settings.h"
#include "base/online/outside_links.h"
#include "battle/camera_controller.h"
#include "battle/conduct/spoils.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/scenery/environment.h"
#include "battle/statuses/afflict.h"
#include "battle_run.h"
#include "design/game_tables.h"
#include "design/units/base_hero_data.h"
#include "design/units/stat_limits.h"
#include "hud/battle_end.h"
#include "hud/new_enemy_item_ui.h"
#include "hud/tower_ring.h"
#include "hud/wave_buttons.h"
#include "ids/enemy_id.h"
#include "picture/camera.h"
#include "picture/map_layout.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"

#include <gtest/gtest.h>

namespace {

struct WholeBattle : testing::Test {
    const std::string folder = testing::TempDir() + "battle_" + std::to_string(getpid()) + "/";
    std::unique_ptr<Settings> settings;
    WholeBattle() { std::filesystem::create_directories(folder), settings = std::make_unique<Settings>(folder); }
    ~WholeBattle() override {
        PlayerProfile::Forget();
        settings.reset();
        std::filesystem::remove_all(folder);
    }
};

// All that a battle came to, at the moment of its end.
struct Score : Tracked {
    int kills = 0;
    std::string numbers;
    void Count(BaseEnemy*, BaseUnit*) { ++kills; }
    void Write(bool) {
        const Battle& data = Battle::Now();
        std::ostringstream text;
        text << kills << " kills, " << data.purse.Gold() << " gold, " << data.purse.CurrentHealth() << " lives, "
             << data.purse.Gem() << " gems, chance " << Chance::Range(0, 1000000);
        for (const BaseHero* hero : HeroSpawner::GetListHeroActive()) text << ", " << hero->exp << " " << hero->health;
        numbers = text.str();
    }
};

struct Ending : Tracked {
    std::optional<bool> isWon;
    void Hear(bool isVictory) { isWon = isVictory; }
};

TEST_F(WholeBattle, ARatingIsAskedForAfterAFirstVictoryWhereThereIsAStore) {
    struct Case {
        int map;
        DifficultyType difficulty;
        const char* store;
        bool isAsked;
    };
    for (const auto& [map, difficulty, store, isAsked] : {Case{2, DifficultyType::NORMAL, "a store", true},
                                                          {3, DifficultyType::NORMAL, "a store", false},
                                                          {2, DifficultyType::NIGHTMARE, "a store", false},
                                                          {2, DifficultyType::NORMAL, "", false}}) {
        PlayerProfile::Forget();
        BattleRun run(map);
        Battle::Now().setup.difficulty = difficulty;
        OutsideLinks::SetStore(store);
        for (const bool isFirst : {true, false}) {
            BattleEnd::showRateGameScene = false;
            Node& end = Node::Make("End");
            end.Add<Spoils>(), end.Add<BattleEnd>();
            Battle::Decided.Raise(true);
            run.Show(0.2f);
            EXPECT_EQ(BattleEnd::showRateGameScene, isAsked && isFirst) << map << " " << int(difficulty) << store;
        }
    }
    BattleEnd::showRateGameScene = false;
    OutsideLinks::SetStore("");
}

}  // namespace

TEST_F(WholeBattle, WithoutTowersAndHeroesItIsLostAndCostsNothing) {
    BattleRun run(0, 0.1f, 7, {160, 90}, [](BattleSetup& battle) { battle.heroes = {}; });
    ASSERT_TRUE(Battle::Now().isLoaded);
    EXPECT_EQ(run.Data().purse.CurrentHealth(), run.Data().purse.totalHealth);
    run.CallWave();
    run.Run(900);
    EXPECT_TRUE(Battle::Now().IsDecided());
    EXPECT_EQ(run.Data().purse.CurrentHealth(), 0);
    const float gems = Profile<Money>().Gem();
    run.Show(5);
    EXPECT_EQ(Profile<Progress>().GetMap(0)->star, 0);
    EXPECT_GE(Profile<Money>().Gem(), gems);
}

TEST_F(WholeBattle, AVictoryBringsStarsThatAreThereAfterARestart) {
    float gems = 0;
    {
        BattleRun run(0);
        run.Data().purse.SetGold(100000);
        for (size_t slot = 0; slot < 8; ++slot) run.Build(slot, 0, 2);
        run.CallWave();
        run.Run(1200);
        ASSERT_TRUE(Battle::Now().IsDecided());
        ASSERT_GT(run.Data().purse.CurrentHealth(), 0);
        run.Show(5);
        EXPECT_EQ(Profile<Progress>().GetMap(0)->star, 3);
        EXPECT_EQ(Profile<Money>().Star(), 3);
        gems = Profile<Money>().Gem();
    }
    PlayerProfile::Forget();
    EXPECT_EQ(Profile<Progress>().GetMap(0)->star, 3);
    EXPECT_EQ(Profile<Money>().Gem(), gems);
}

TEST_F(WholeBattle, AWaveThatIsCalledEarlyPaysForEverySecond) {
    BattleRun run(0);
    run.CallWave();
    const WaveController& waves = *Battle::Now().waveController;
    for (int i = 0; i < 300 && waves.timeRemain == 0; ++i) run.Run(0.1f);
    run.Run(4.5f);
    EXPECT_EQ(waves.timeRemain, run.Data().table.timeAutoNextWave - 4);
    const int gold = run.Data().purse.Gold(), wave = run.Data().plan.CurrentWave();
    StartWaveButton* button = WaveButtons::Instance->ButtonAt(0);
    ASSERT_TRUE(button->GetNode().IsActive());
    button->OnPressed();
    EXPECT_EQ(run.Data().plan.CurrentWave(), wave);  // the first tap only tells who comes
    button->OnPressed();
    EXPECT_EQ(run.Data().plan.CurrentWave(), wave + 1);
    EXPECT_EQ(run.Data().purse.Gold(), gold + 3 * waves.timeRemain);
    EXPECT_FALSE(button->GetNode().IsActive());
}

TEST_F(WholeBattle, HeroesKeepToTheGroundAndTheMap) {
    BattleRun run(8, 0.05f);
    BaseHero& hero = *HeroSpawner::GetListHeroActive().at(0);
    const MapController& map = *Battle::Now().map;
    constexpr Vec2 kAround[] = {{0, 0}, {0.1f, 0}, {-0.1f, 0}, {0, 0.1f}, {0, -0.1f}};  // he may cut a corner
    const Vec2 edge = map.Layout().size * 0.5f;
    EXPECT_TRUE(hero.movementModule->IsOutside({edge.x + 0.1f, 0, 0}));
    for (const MapLayout::Places& road : map.Layout().roads)
        for (Vec2 goal : {road[road.size() / 3], road[road.size() * 2 / 3]}) {
            hero.HandleOnSelectPosition({goal.x, goal.y, 0});
            for (int i = 0; i < 800; ++i) {
                run.Run(0.05f);
                if (i % 200 == 20) Afflict::Stun(hero, 0.3f);
                const Vec2 at = hero.Position();
                const bool isOff = std::ranges::none_of(kAround, [&](Vec2 way) { return map.IsWalkable(at + way); });
                ASSERT_FALSE(isOff) << at.x << " " << at.y;
            }
            EXPECT_LT((Vec2(hero.Position()) - goal).Length(), 0.3f);
        }
}

TEST_F(WholeBattle, NobodyBuildsWithTooLittleGold) {
    BattleRun run(0);
    const TowerPointController& place = *Battle::Now().map->Slots()[0];
    for (const auto& [missing, isBuilt] : {std::pair{1, false}, {0, true}}) {
        run.Data().purse.SetGold(TowerSpawner::BasicTower(0)->cost - missing);
        Battle::Now().map->Slots()[0]->OnPressed();
        for (int i = 0; i < 2; ++i) TowerRing::Instance->myButton[0]->PressButton();
        EXPECT_EQ(place.myTower && place.myTower->IsBuilt(), isBuilt) << missing;
    }
    EXPECT_EQ(run.Data().purse.Gold(), 0);
}

TEST_F(WholeBattle, TheLastEnemyDecidesWhetherItIsWon) {
    for (const auto& [lives, cost, isWon] : {std::tuple{1, 2, false}, {3, 2, true}}) {
        BattleRun run(0);
        Battle& game = Battle::Now();
        BaseEnemy* enemy = EnemySpawner::Instance->GetEnemy(0);
        enemy->Init(Battle::Now().map->GetWayPoint(0, false));
        enemy->Announce();
        game.lastEnemy = true;
        run.Data().purse.SetCurrentHealth(lives);
        enemy->cost = cost;
        Ending ending;
        BattleNews::FinishGame.Add<&Ending::Hear>(&ending);
        BattleNews::EnemyPassGate.Raise(enemy);
        run.Show(0.2f);
        EXPECT_EQ(ending.isWon, isWon) << lives;
    }
}

TEST_F(WholeBattle, GemsThatFlyUpFromAnEnemyAreHisAfterTheVictory) {
    struct Told : Tracked {
        int gems = 0;
        void Count(int number, Vec2) { gems += number; }
    } told;
    BattleNews::GemsEarned.Add<&Told::Count>(&told);
    BattleRun run(0);
    const float before = Profile<Money>().Gem();
    BaseEnemy* enemy = EnemySpawner::Instance->GetEnemy(0);
    enemy->Init(Battle::Now().map->GetWayPoint(0, false));
    enemy->Announce();
    enemy->chanceDropGem = 100, enemy->gemDrop = 50;
    run.Data().table.minBonusGem = run.Data().table.maxBonusGem = 7;
    run.Data().lastEnemy = true;
    enemy->EventGetAttacked({1e9f, DamageType::DIRECT});
    EXPECT_GT(told.gems, 40);
    run.Show(0.2f);
    EXPECT_EQ(Profile<Money>().Gem() - before, float(told.gems + 7));
}

// Somebody who can neither be reached nor reach the exit holds up no victory, but a boss takes his time.
TEST_F(WholeBattle, IsWonThoughAnEnemyIsStuckUnlessHeIsABoss) {
    for (const auto& [id, isWon] : {std::pair{EnemyId::SNUFFER_GOBLIN, true}, {EnemyId::MARSHAL_GRUMBLEGUT, false}}) {
        BattleRun run(0);
        run.Data().purse.SetCurrentHealth(run.Data().purse.totalHealth = 100000);
        BaseEnemy* enemy = EnemySpawner::Instance->GetEnemy(id);
        enemy->Init(WayPointRef());
        enemy->Announce();
        enemy->SetImmortal(true);
        while (run.Data().plan.CurrentWave() < run.Data().plan.TotalWave()) run.CallWave(), run.Run(1);
        for (int i = 0; i < 500; ++i) run.Run(1), EnemySpawner::Instance->KillAll();
        EXPECT_EQ(Battle::Now().IsDecided(), isWon) << int(id);
    }
}

TEST_F(WholeBattle, HeroesLearnFromThoseWhoFallNearThemAndARiseHealsThem) {
    BattleRun run(0);
    BaseHero& hero = *HeroSpawner::GetListHeroActive().at(0);
    const auto fall = [&](float distance) {
        BaseEnemy* enemy = EnemySpawner::Instance->GetEnemy(0);
        enemy->Init(WayPointRef());
        enemy->Announce();
        enemy->expGain = 1000000;
        enemy->SetImmortal(true);
        enemy->GetNode().SetPosition(hero.Position() + Vec3(0.5f, 0));
        run.Run(0.2f);
        enemy->GetNode().SetPosition(hero.Position() + Vec3(distance, 0));
        run.Run(0.2f);
        hero.SetHealth(1);
        enemy->SetImmortal(false);
        enemy->EventGetAttacked({1e9f, DamageType::DIRECT});
    };
    const int level = hero.level;
    fall(20);
    EXPECT_EQ(hero.level, level) << "he has only passed by";
    fall(0.5f);
    EXPECT_GT(hero.level, level);
    EXPECT_EQ(hero.health, hero.maxHealth);
}

TEST_F(WholeBattle, OffersNoNextWaveOnceItIsLost) {
    BattleRun run(5);
    Battle& game = run.Data();
    float longest = 0;  // until all of the wave are out
    for (const EnemyWave::Gate& gate : game.plan.Get(0)->EnemySpawns()) {
        float seconds = 0;
        for (const EnemySpawnInfo& enemy : gate.enemies) seconds += enemy.time;
        longest = std::max(longest, seconds);
    }
    run.CallWave();
    run.Run(longest - 0.5f);
    ASSERT_FALSE(game.waveController->AreAllGatesDone());
    game.Decide(false);
    run.Show(1.5f);
    EXPECT_TRUE(game.waveController->AreAllGatesDone());
    EXPECT_FALSE(game.waveController->CanCall());
}

TEST_F(WholeBattle, NoticesOfNewEnemiesFindRoomBesideTowersAndWhoeverLivesThere) {
    for (int map : {1, 3, 4, 9, 17}) {
        BattleRun run(map, 0.1f, 7, {1280, 720});
        Camera& camera = *CameraController::Instance->myCamera;
        for (int id : {1, 2, 4}) {
            BaseEnemy* enemy = EnemySpawner::Instance->GetEnemy(id);
            enemy->Init(Battle::Now().map->GetWayPoint(0, false));
            enemy->Announce();
        }
        run.Show(0.1f);
        std::vector<NewEnemyItemUI*> notices;
        Battle::Now().GetNode().GetAll(notices);
        std::erase_if(notices, [](const NewEnemyItemUI* notice) { return !notice->IsActive(); });
        EXPECT_EQ(notices.size(), 3) << map;
        std::vector<Vec3> places = Battle::Now().map->Get<Environment>()->Places();
        for (const auto& slot : Battle::Now().map->Slots()) places.push_back(slot->GetNode().Position());
        for (const NewEnemyItemUI* notice : notices)
            for (const Vec3& place : places) {
                const Vec2 way = camera.ToScreen(place) - Layout::FrameOf(notice->GetNode()).Middle();
                EXPECT_GT(way.Length(), 70) << map << " " << place.x << " " << place.y;
            }
    }
}

// Towers of all lines with their skills, three heroes who are sent about and cast, all waves, to the end.
TEST_F(WholeBattle, EndsInTheSameNumbersAtAnyFrameRateAndSpeed) {
    const auto play = [this](float frame, float speed, bool isDrawn) {
        settings = nullptr;  // the heroes have learnt something
        settings = std::make_unique<Settings>();
        PlayerProfile::Forget();
        BattleRun run(2, frame, 7, {160, 90}, [](BattleSetup& battle) { battle.heroes = {0, 2, 3}; });
        run.program.world.clock.scale = speed;
        if (!isDrawn) run.program.world.drawing.Clear();
        Score score;
        BattleNews::UnitKillAnEnemy.Add<&Score::Count>(&score);
        BattleNews::FinishGame.Add<&Score::Write>(&score);
        for (size_t slot = 0; slot < 4; ++slot) {
            BaseTower* tower = run.Build(slot, int(slot), 3, int(slot % 2));
            for (int skill : {0, 1}) tower->OnUpgradeSkill(skill);
        }
        for (size_t slot = 4; slot < 6; ++slot) run.Build(slot, int(slot) % 4);
        run.CallWave();
        for (int turn = 0; turn < 150 && !Battle::Now().IsDecided(); ++turn) {
            run.Run(6 / speed);
            std::vector<BaseEnemy*> enemies;
            run.program.world.Root().GetAll(enemies);
            std::erase_if(enemies, [](BaseEnemy* enemy) { return !enemy->IsActive() || enemy->isDead; });
            const std::vector<BaseHero*> heroes = HeroSpawner::GetListHeroActive();
            if (enemies.empty() || heroes.empty()) continue;
            BaseHero& hero = *heroes[size_t(turn) % heroes.size()];
            if (turn % 2) hero.Skill(enemies[0]->Position());
            else hero.HandleOnSelectPosition(enemies.back()->Position());
        }
        run.Show(0.2f);
        return score.numbers;
    };
    const std::string once = play(0.1f, 1, true);
    EXPECT_NE(once, "");
    EXPECT_EQ(play(1 / 30.0f, 1, false), once);
    EXPECT_EQ(play(1 / 60.0f, 1, false), once);
    EXPECT_EQ(play(1 / 60.0f, 2, false), once);
}

TEST_F(WholeBattle, AHeroWhoHasLearntAllIsCheeredBeforeTheResult) {
    BattleRun run(0);
    HeroItem& bram = *Profile<Progress>().GetHeroItem(0);
    const int best = BuildSettings::Instance().limitMaxLevelHero;
    bram.level = best - 1;
    bram.exp = StatLimits::GetExpHeroUpLevel(best - 1);
    ScreenStack::Instance().Reset();
    run.Show(10);
    ASSERT_TRUE(Battle::Now().isLoaded);
    HeroSpawner::GetHeroActive(0)->level = best;
    Battle::Now().Decide(true);
    const auto isOpen = [](const char* scene) { return ScreenStack::Instance().IsSceneInAnyStack(scene); };
    run.Show(5);
    ASSERT_TRUE(isOpen("HeroLevelUpScene"));
    EXPECT_FALSE(isOpen("RewardPopupScene"));
    ScreenStack::Instance().Close();
    run.Show(1);
    EXPECT_TRUE(isOpen("RewardPopupScene"));
}
