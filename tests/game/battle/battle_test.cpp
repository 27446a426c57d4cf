#include "battle/battle.h"
#include "base/build_settings.h"
#include "base/online/external_links.h"
#include "battle/camera_controller.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/rules/battle_rewards.h"
#include "battle/scenery/map_scenery.h"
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
#include "player/codex_progress.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "ui/text.h"

#include <gtest/gtest.h>

namespace {

struct WholeBattle : testing::Test {
    const std::string folder = testing::TempDir() + "battle_" + std::to_string(getpid()) + "/";
    std::unique_ptr<LocalStorage> settings;
    WholeBattle() { std::filesystem::create_directories(folder), settings = std::make_unique<LocalStorage>(folder); }
    ~WholeBattle() override {
        PlayerProfile::Unload();
        settings.reset();
        std::filesystem::remove_all(folder);
    }
};

// Summarizes a battle at the moment of its end, to compare two runs.
struct BattleTally : Tracked {
    int kills = 0;
    std::string summary;
    void OnEnemyKilled(BaseEnemy*, BaseUnit*) { ++kills; }
    void OnDecided(bool) {
        const Battle& data = Battle::Current();
        std::ostringstream text;
        text << kills << " kills, " << data.resources.Gold() << " gold, " << data.resources.Lives() << " lives, "
             << data.resources.Gems() << " gems, chance " << Random::Range(0, 1000000);
        for (const BaseHero* hero : HeroSpawner::LivingHeroes()) text << ", " << hero->exp << " " << hero->health;
        summary = text.str();
    }
};

struct ResultListener : Tracked {
    std::optional<bool> isWon;
    void OnDecided(bool isVictory) { isWon = isVictory; }
};

TEST_F(WholeBattle, RatingIsAskedForAfterSomeFirstVictoriesIfThereIsAStore) {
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
        PlayerProfile::Unload();
        BattleRun run(map);
        Battle::Current().setup.difficulty = difficulty;
        ExternalLinks::SetStoreUrl(store);
        for (const bool isFirst : {true, false}) {
            BattleEnd::showRateGameScene = false;
            Node& end = Node::Make("End");
            end.Add<BattleRewards>(), end.Add<BattleEnd>();
            Battle::Decided.Raise(true);
            run.RunScreens(0.2f);
            EXPECT_EQ(BattleEnd::showRateGameScene, isAsked && isFirst) << map << " " << int(difficulty) << store;
        }
    }
    BattleEnd::showRateGameScene = false;
    ExternalLinks::SetStoreUrl("");
}

}  // namespace

TEST_F(WholeBattle, IsLostWithoutTowersAndHeroesAndCostsNothing) {
    BattleRun run(0, 0.1f, 7, {160, 90}, [](BattleSetup& battle) { battle.heroes = {}; });
    ASSERT_TRUE(Battle::Current().isLoaded);
    EXPECT_EQ(run.CurrentBattle().resources.Lives(), run.CurrentBattle().resources.maxLives);
    run.CallWave();
    run.Run(900);
    EXPECT_TRUE(Battle::Current().IsDecided());
    EXPECT_EQ(run.CurrentBattle().resources.Lives(), 0);
    const float gems = Profile<Money>().Gems();
    run.RunScreens(5);
    EXPECT_EQ(Profile<Progress>().GetMap(0)->stars, 0);
    EXPECT_GE(Profile<Money>().Gems(), gems);
}

TEST_F(WholeBattle, StarsOfAVictorySurviveARestart) {
    float gems = 0;
    {
        BattleRun run(0);
        run.CurrentBattle().resources.SetGold(100000);
        for (size_t slot = 0; slot < 8; ++slot) run.BuildTower(slot, 0, 2);
        run.CallWave();
        run.Run(1200);
        ASSERT_TRUE(Battle::Current().IsDecided());
        ASSERT_GT(run.CurrentBattle().resources.Lives(), 0);
        run.RunScreens(5);
        EXPECT_EQ(Profile<Progress>().GetMap(0)->stars, 3);
        EXPECT_EQ(Profile<Money>().NormalStars(), 3);
        gems = Profile<Money>().Gems();
    }
    PlayerProfile::Unload();
    EXPECT_EQ(Profile<Progress>().GetMap(0)->stars, 3);
    EXPECT_EQ(Profile<Money>().Gems(), gems);
}

TEST_F(WholeBattle, CallingAWaveEarlyPaysForEachSavedSecond) {
    BattleRun run(0);
    run.CallWave();
    const WaveController& waves = *Battle::Current().waveController;
    for (int i = 0; i < 300 && waves.remainingSeconds == 0; ++i) run.Run(0.1f);
    Text* bonus = WaveButtons::Instance->FindButton(0)->bonus->GetInChildren<Text>();
    EXPECT_EQ(bonus->ShownText(), "+" + std::to_string(waves.EarlyCallGold())) << "in its first frame";
    run.Run(4.5f);
    EXPECT_EQ(waves.remainingSeconds, run.CurrentBattle().mapWaves.nextWaveDelay - 4);
    const int gold = run.CurrentBattle().resources.Gold(), wave = run.CurrentBattle().plan.StartedWaves();
    StartWaveButton* button = WaveButtons::Instance->FindButton(0);
    ASSERT_TRUE(button->GetNode().IsActive());
    button->OnPressed();
    EXPECT_EQ(run.CurrentBattle().plan.StartedWaves(), wave);  // the first tap only shows the next enemies
    button->OnPressed();
    EXPECT_EQ(run.CurrentBattle().plan.StartedWaves(), wave + 1);
    EXPECT_EQ(run.CurrentBattle().resources.Gold(), gold + 3 * waves.remainingSeconds);
    EXPECT_FALSE(button->GetNode().IsActive());
}

TEST_F(WholeBattle, HeroesStayOnWalkableGroundInsideTheMap) {
    BattleRun run(8, 0.05f);
    BaseHero& hero = *HeroSpawner::LivingHeroes().at(0);
    const MapController& map = *Battle::Current().map;
    constexpr Vec2 kAround[] = {{0, 0}, {0.1f, 0}, {-0.1f, 0}, {0, 0.1f}, {0, -0.1f}};  // heroes cut corners
    const Vec2 edge = map.Layout().size * 0.5f;
    EXPECT_TRUE(hero.movementModule->IsOutside({edge.x + 0.1f, 0, 0}));
    for (const MapLayout::Positions& road : map.Layout().roads)
        for (Vec2 goal : {road[road.size() / 3], road[road.size() * 2 / 3]}) {
            hero.OrderMove({goal.x, goal.y, 0});
            for (int i = 0; i < 800; ++i) {
                run.Run(0.05f);
                if (i % 200 == 20) Afflict::Stun(hero, 0.3f);
                const Vec2 at = hero.Position();
                const bool isOff =
                    std::ranges::none_of(kAround, [&](Vec2 offset) { return map.IsWalkable(at + offset); });
                ASSERT_FALSE(isOff) << at.x << " " << at.y;
            }
            EXPECT_LT((Vec2(hero.Position()) - goal).Length(), 0.3f);
        }
}

TEST_F(WholeBattle, TowersCannotBeBuiltWithoutEnoughGold) {
    BattleRun run(0);
    const TowerSlot& place = *Battle::Current().map->Slots()[0];
    for (const auto& [missing, isBuilt] : {std::pair{1, false}, {0, true}}) {
        run.CurrentBattle().resources.SetGold(TowerSpawner::BasicTower(0)->cost - missing);
        Battle::Current().map->Slots()[0]->OnPressed();
        for (int i = 0; i < 2; ++i) TowerRing::Instance->buttons[0]->PressButton();
        EXPECT_EQ(place.myTower && place.myTower->IsBuilt(), isBuilt) << missing;
    }
    EXPECT_EQ(run.CurrentBattle().resources.Gold(), 0);
}

TEST_F(WholeBattle, IsWonIfLivesAreLeftAfterTheLastEnemy) {
    for (const auto& [lives, livesLost, isWon] : {std::tuple{1, 2, false}, {3, 2, true}}) {
        BattleRun run(0);
        Battle& game = Battle::Current();
        BaseEnemy* enemy = EnemySpawner::Instance->GetEnemy(0);
        enemy->Init(Battle::Current().map->GateLane(0, false));
        enemy->NotifySpawned();
        game.hasSpawnedAll = true;
        run.CurrentBattle().resources.SetLives(lives);
        enemy->livesLost = livesLost;
        ResultListener ending;
        BattleEvents::FinishGame.Add<&ResultListener::OnDecided>(&ending);
        BattleEvents::EnemyEscaped.Raise(enemy);
        run.RunScreens(0.2f);
        EXPECT_EQ(ending.isWon, isWon) << lives;
    }
}

TEST_F(WholeBattle, GemsDroppedByEnemiesAreGivenAfterTheVictory) {
    struct GemCounter : Tracked {
        int gems = 0;
        void Count(int number, Vec2) { gems += number; }
    } counter;
    BattleEvents::GemsEarned.Add<&GemCounter::Count>(&counter);
    BattleRun run(0);
    const float before = Profile<Money>().Gems();
    BaseEnemy* enemy = EnemySpawner::Instance->GetEnemy(0);
    enemy->Init(Battle::Current().map->GateLane(0, false));
    enemy->NotifySpawned();
    enemy->gemDropChance = 100, enemy->gemDrop = 50;
    run.CurrentBattle().mapWaves.minBonusGem = run.CurrentBattle().mapWaves.maxBonusGem = 7;
    run.CurrentBattle().hasSpawnedAll = true;
    enemy->ReceiveAttack({1e9f, DamageType::DIRECT});
    EXPECT_GT(counter.gems, 40);
    run.RunScreens(0.2f);
    EXPECT_EQ(Profile<Money>().Gems() - before, float(counter.gems + 7));
}

// An enemy that can neither be attacked nor reach the exit must not prevent the victory, unless it is a boss.
TEST_F(WholeBattle, IsWonDespiteAStuckEnemyUnlessItIsABoss) {
    for (const auto& [id, isWon] : {std::pair{EnemyId::SNUFFER_GOBLIN, true}, {EnemyId::MARSHAL_GRUMBLEGUT, false}}) {
        BattleRun run(0);
        run.CurrentBattle().resources.SetLives(run.CurrentBattle().resources.maxLives = 100000);
        BaseEnemy* enemy = EnemySpawner::Instance->GetEnemy(id);
        enemy->Init(LaneRef());
        enemy->NotifySpawned();
        enemy->SetImmortal(true);
        while (run.CurrentBattle().plan.StartedWaves() < run.CurrentBattle().plan.WaveCount())
            run.CallWave(), run.Run(1);
        for (int i = 0; i < 500; ++i) run.Run(1), EnemySpawner::Instance->KillAll();
        EXPECT_EQ(Battle::Current().IsDecided(), isWon) << int(id);
    }
}

TEST_F(WholeBattle, HeroesGainExperienceFromNearbyKillsAndALevelUpHealsThem) {
    BattleRun run(0);
    BaseHero& hero = *HeroSpawner::LivingHeroes().at(0);
    const auto killAt = [&](float distance) {
        BaseEnemy* enemy = EnemySpawner::Instance->GetEnemy(0);
        enemy->Init(LaneRef());
        enemy->NotifySpawned();
        enemy->expGain = 1000000;
        enemy->SetImmortal(true);
        enemy->GetNode().SetPosition(hero.Position() + Vec3(0.5f, 0));
        run.Run(0.2f);
        enemy->GetNode().SetPosition(hero.Position() + Vec3(distance, 0));
        run.Run(0.2f);
        hero.SetHealth(1);
        enemy->SetImmortal(false);
        enemy->ReceiveAttack({1e9f, DamageType::DIRECT});
    };
    const int level = hero.level;
    killAt(20);
    EXPECT_EQ(hero.level, level) << "the enemy dies too far away";
    killAt(0.5f);
    EXPECT_GT(hero.level, level);
    EXPECT_EQ(hero.health, hero.maxHealth);
}

TEST_F(WholeBattle, OffersNoWaveAfterADefeat) {
    BattleRun run(5);
    Battle& game = run.CurrentBattle();
    float waveTime = 0;  // seconds until the whole wave has spawned
    for (const EnemyWave::GateSpawns& gate : game.plan.FindWave(0)->Gates()) {
        float seconds = 0;
        for (const EnemySpawnInfo& enemy : gate.enemies) seconds += enemy.time;
        waveTime = std::max(waveTime, seconds);
    }
    run.CallWave();
    run.Run(waveTime - 0.5f);
    ASSERT_FALSE(game.waveController->AreAllGatesDone());
    game.Decide(false);
    run.RunScreens(1.5f);
    EXPECT_TRUE(game.waveController->AreAllGatesDone());
    EXPECT_FALSE(game.waveController->CanCall());
}

TEST_F(WholeBattle, WavesContinueByThemselvesAfterAScriptHasStoppedThem) {
    BattleRun run(0);
    WaveController& waves = *Battle::Current().waveController;
    run.CallWave();
    waves.StopWaves();
    waves.SetAutoStart(true);
    waves.StartNextWave();
    for (int i = 0; i < 300 && !waves.CanCall(); ++i) run.Run(0.1f);
    EXPECT_TRUE(waves.CanCall());
    EXPECT_FALSE(Battle::Current().hasSpawnedAll);
}

static void SpawnEnemy(int id) {
    BaseEnemy* enemy = EnemySpawner::Instance->GetEnemy(id);
    enemy->Init(Battle::Current().map->GateLane(0, false));
    enemy->NotifySpawned();
}

TEST_F(WholeBattle, ShowsEnemiesInTheCodexBeforeTheyAreBeaten) {
    BattleRun run(3);
    EXPECT_FALSE(Profile<CodexProgress>().IsEnemyUnlocked(EnemyId::ORC));
    SpawnEnemy(EnemyId::ORC);
    EXPECT_TRUE(Profile<CodexProgress>().IsEnemyUnlocked(EnemyId::ORC));
}

TEST_F(WholeBattle, NewEnemyNoticesCoverNoTowersOrScenery) {
    for (int map : {1, 3, 4, 9, 17}) {
        BattleRun run(map, 0.1f, 7, {1280, 720}, [](BattleSetup&) { Profile<CodexProgress>().InitData(); });
        Camera& camera = *CameraController::Instance->myCamera;
        for (int id : {1, 2, 4}) SpawnEnemy(id);
        run.RunScreens(0.1f);
        std::vector<NewEnemyItemUI*> notices;
        Battle::Current().GetNode().GetAll(notices);
        std::erase_if(notices, [](const NewEnemyItemUI* notice) { return !notice->IsActive(); });
        EXPECT_EQ(notices.size(), 3) << map;
        std::vector<Vec3> places = Battle::Current().map->Get<MapScenery>()->SceneryPositions();
        for (const auto& slot : Battle::Current().map->Slots()) places.push_back(slot->GetNode().Position());
        for (const NewEnemyItemUI* notice : notices)
            for (const Vec3& place : places) {
                const Vec2 offset = camera.ToScreen(place) - Layout::FrameOf(notice->GetNode()).Middle();
                EXPECT_GT(offset.Length(), 70) << map << " " << place.x << " " << place.y;
            }
    }
}

// Plays a whole battle with towers of all lines, their skills, three heroes who move and cast, and all waves.
TEST_F(WholeBattle, GivesIdenticalResultsAtAnyFrameRateAndSpeed) {
    const auto play = [this](float frame, float speed, bool isDrawn) {
        settings = nullptr;  // else the heroes would keep the experience of the last run
        settings = std::make_unique<LocalStorage>();
        PlayerProfile::Unload();
        BattleRun run(2, frame, 7, {160, 90}, [](BattleSetup& battle) { battle.heroes = {0, 2, 3}; });
        run.program.world.clock.scale = speed;
        if (!isDrawn) run.program.world.drawingScene.Clear();
        BattleTally score;
        BattleEvents::EnemyKilled.Add<&BattleTally::OnEnemyKilled>(&score);
        BattleEvents::FinishGame.Add<&BattleTally::OnDecided>(&score);
        for (size_t slot = 0; slot < 4; ++slot) {
            BaseTower* tower = run.BuildTower(slot, int(slot), 3, int(slot % 2));
            for (int skill : {0, 1}) tower->UpgradeSkill(skill);
        }
        for (size_t slot = 4; slot < 6; ++slot) run.BuildTower(slot, int(slot) % 4);
        run.CallWave();
        for (int turn = 0; turn < 150 && !Battle::Current().IsDecided(); ++turn) {
            run.Run(6 / speed);
            std::vector<BaseEnemy*> enemies;
            run.program.world.Root().GetAll(enemies);
            std::erase_if(enemies, [](BaseEnemy* enemy) { return !enemy->IsActive() || enemy->isDead; });
            const std::vector<BaseHero*> heroes = HeroSpawner::LivingHeroes();
            if (enemies.empty() || heroes.empty()) continue;
            BaseHero& hero = *heroes[size_t(turn) % heroes.size()];
            if (turn % 2) hero.OrderSkill(enemies[0]->Position());
            else hero.OrderMove(enemies.back()->Position());
        }
        run.RunScreens(0.2f);
        return score.summary;
    };
    const std::string once = play(0.1f, 1, true);
    EXPECT_NE(once, "");
    EXPECT_EQ(play(1 / 30.0f, 1, false), once);
    EXPECT_EQ(play(1 / 60.0f, 1, false), once);
    EXPECT_EQ(play(1 / 60.0f, 2, false), once);
}

TEST_F(WholeBattle, MaxLevelPopupOpensBeforeTheResult) {
    BattleRun run(0);
    HeroItem& bram = *Profile<Progress>().GetHeroItem(0);
    const int best = BuildSettings::Instance().limitMaxLevelHero;
    bram.level = best - 1;
    bram.exp = StatLimits::GetLevelUpExp(best - 1);
    ScreenStack::Instance().ReopenMain();
    run.RunScreens(10);
    ASSERT_TRUE(Battle::Current().isLoaded);
    HeroSpawner::FindActiveHero(0)->level = best;
    Battle::Current().Decide(true);
    const auto isOpen = [](const char* scene) { return ScreenStack::Instance().IsScreenOpen(scene); };
    run.RunScreens(5);
    ASSERT_TRUE(isOpen("HeroLevelUpScene"));
    EXPECT_FALSE(isOpen("RewardPopupScene"));
    ScreenStack::Instance().Close();
    run.RunScreens(1);
    EXPECT_TRUE(isOpen("RewardPopupScene"));
}
