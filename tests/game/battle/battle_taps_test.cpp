#include "../played_screens.h"
#include "base/app_events.h"
#include "base/build_settings.h"
#include "battle/battle.h"
#include "battle/camera_controller.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/rules/challenge_rules.h"
#include "battle/scenery/charged_scenery.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "battle_run.h"
#include "features/developer/battle_cheats.h"
#include "features/tutorial/tutorial_pointer_scene.h"
#include "hud/battle_hud.h"
#include "hud/challenge_rule_scene.h"
#include "hud/hero_button.h"
#include "hud/hero_experience_ui.h"
#include "hud/inventory_button.h"
#include "hud/new_enemy_item_ui.h"
#include "hud/tower_ring.h"
#include "hud/wave_buttons.h"
#include "ids/enemy_id.h"
#include "picture/camera.h"
#include "player/codex_progress.h"
#include "player/money.h"
#include "player/progress.h"
#include "screens/popups.h"
#include "ui/button.h"

#include <gtest/gtest.h>

// No wave button may cover anything, on any map and shape of screen: neither before the first tower is built, nor when
// every slot has a tower.
struct EachMap : testing::TestWithParam<int> {
    static Vec2 PathEntrance(int gate) {  // where the path comes into view
        const Vec2 screen = Ui::Get().Pixels();
        const Lane& road = *Battle::Current().map->AllLanes()[size_t(gate)].lanes[0];
        for (float part = 0; part < 1; part += 0.005f) {
            const Vec2 at = Camera::Main()->ToScreen(road.PositionAt(part));
            if (at.x > 0 && at.y > 0 && at.x < screen.x && at.y < screen.y) return at;
        }
        return {};
    }
    // The distance from the centre of a wave button to a box on the screen.
    static float DistanceToBox(Vec2 middle, Vec2 from, Vec2 to) {
        return (middle - Vec2{std::clamp(middle.x, from.x, to.x), std::clamp(middle.y, from.y, to.y)}).Length();
    }
    static void ExpectNothingCovered(const std::string& where, const std::vector<StartWaveButton*>& shown,
                                     bool isBuilt) {
        const Camera& camera = *Camera::Main();
        std::vector<Button*> buttons;
        Battle::RootNode()->GetAll(buttons);
        for (const StartWaveButton* one : shown) {
            const std::string name = where + " gate " + std::to_string(one->Id());
            const Vec2 middle = one->ScreenPosition(), screen = Ui::Get().Pixels();
            const float unit = Ui::Get().Scale(), radius = 48 * unit;
            EXPECT_GE(std::min({middle.x, middle.y, screen.x - middle.x, screen.y - middle.y}), radius) << name;
            EXPECT_LT((middle - PathEntrance(one->Id())).Length(), (isBuilt ? 400 : 270) * unit)
                << name << " is elsewhere";
            const Node* touched = Ui::Get().FindNodeAt(middle);
            EXPECT_TRUE(touched && touched->GetInParents<StartWaveButton>() == one) << name << " cannot be reached";
            for (const TowerSlot* slot : Battle::Current().map->Slots()) {
                const Vec2 at = slot->GetNode().Position();
                const Vec2 from = camera.ToScreen(at + Vec2{-0.65f, isBuilt ? 2 : 0.4f}),
                           to = camera.ToScreen(at + Vec2{0.65f, -0.4f});
                EXPECT_GE(DistanceToBox(middle, from, to), radius) << name << " hides " << slot->GetNode().name;
            }
            for (const Button* other : buttons) {
                if (!other->IsActive() || other->GetNode().GetInParents<StartWaveButton>() == one) continue;
                const LayoutFrame frame = Layout::FrameOf(other->GetNode());
                const Vec2 from = frame.ToScreen({frame.low.x, frame.high.y}),
                           to = frame.ToScreen({frame.high.x, frame.low.y});
                EXPECT_GE(DistanceToBox(middle, from, to), radius) << name << " hides " << other->GetNode().name;
            }
            std::vector<ChargedScenery*> flowers;
            Battle::Current().map->GetNode().GetAll(flowers);
            for (const ChargedScenery* flower : flowers)
                EXPECT_GE((middle - camera.ToScreen(flower->GetNode().Position())).Length(), radius) << name;
        }
    }
    // The bag opens by itself with the first wave, so it must not cover anything that can be tapped.
    static void ExpectBagCoversNothing() {
        InventoryButton& bag = *InventoryButton::Instance;
        BattleEvents::NewWaveStarted.Raise(0);
        if (!bag.itemBar->IsActiveSelf()) return;
        std::vector<TapTarget*> targets;
        Battle::Current().map->GetNode().GetAll(targets);
        for (const TapTarget* target : targets) {
            const Node& node = dynamic_cast<const Component*>(target)->GetNode();
            const Node* above = dynamic_cast<const BaseUnit*>(target)
                                    ? nullptr
                                    : Ui::Get().FindNodeAt(Camera::Main()->ToScreen(node.Position()));
            EXPECT_FALSE(above && above->GetInParents<InventoryButton>()) << node.name << " lies under the bag";
        }
        bag.OnPressed();
    }
};
TEST_P(EachMap, WaveButtonsCoverNothing) {
    PlayerProfile::Unload();
    BattleRun run(GetParam(), 0.1f, 7, {320, 240}, [](BattleSetup& battle) { battle.heroes = {0, 2, 3}; });
    ScreenStack::Instance().BackToMain();  // closes announcements of new towers
    std::vector<StartWaveButton*> shown;
    for (int gate = 0; StartWaveButton* button = WaveButtons::Instance->FindButton(gate); ++gate)
        button->GetNode().SetActive(true), button->Show(200), shown.push_back(button);
    ASSERT_FALSE(shown.empty());
    const Vec2 screens[] = {{320, 240}, {320, 180}, {390, 180}, {420, 180}};
    for (const bool isBuilt : {false, true}) {
        for (size_t slot = 0; isBuilt && slot < Battle::Current().map->Slots().size(); ++slot)
            BattleRun::BuildTower(slot, 0, 3);
        for (const Vec2 screen : screens) {
            Ui::Get().Resize(int(screen.x), int(screen.y));
            run.RunScreens(1);
            ExpectNothingCovered(
                (isBuilt ? "built, " : "") + std::to_string(int(screen.x)) + "x" + std::to_string(int(screen.y)), shown,
                isBuilt);
        }
    }
    for (const Vec2 screen : screens) {
        Ui::Get().Resize(int(screen.x), int(screen.y));
        run.RunScreens(0.1f);
        ExpectBagCoversNothing();
    }
    PlayerProfile::Unload();
}
INSTANTIATE_TEST_SUITE_P(WaveButtons, EachMap, testing::Range(0, 40));

TEST(BattleTaps, WaveButtonsMoveAwayFromTheBossHealthBar) {
    PlayerProfile::Unload();
    BattleRun run(10, 0.1f, 7, {320, 180});
    StartWaveButton* button = WaveButtons::Instance->FindButton(1);
    button->GetNode().SetActive(true), button->Show(200);
    BaseEnemy* boss = EnemySpawner::Instance->GetEnemy(EnemyId::MARSHAL_GRUMBLEGUT);
    boss->Init(Battle::Current().map->GateLane(0, false));
    boss->NotifySpawned();
    run.RunScreens(6);
    const Node* health = Battle::RootNode()->Find("BossHealth");
    ASSERT_TRUE(health && health->IsActive());
    const LayoutFrame bar = Layout::FrameOf(*health);
    EXPECT_GE(EachMap::DistanceToBox(button->ScreenPosition(), bar.ToScreen({bar.low.x, bar.high.y}),
                                     bar.ToScreen({bar.high.x, bar.low.y})),
              48 * Ui::Get().Scale());
    PlayerProfile::Unload();
}

TEST(BattleTaps, BattlePausesWhileTheRewardOfALateVideoIsShown) {
    BattleRun run(5);
    const auto passedTime = [&run, &now = World::Get().clock.now] {
        const double before = now;
        run.RunScreens(1);
        return now - before;
    };
    Popups::ShowGifts(Gifts());
    run.RunScreens(1);
    EXPECT_EQ(passedTime(), 0);
    ScreenStack::Instance().Close();
    run.RunScreens(1);
    EXPECT_GT(passedTime(), 0.9);
}

TEST(BattleTaps, WaveButtonsMoveAwayFromNotices) {
    PlayerProfile::Unload();
    BattleRun run(5, 0.1f, 7, {320, 180});
    run.RunScreens(1);
    const StartWaveButton& button = *WaveButtons::Instance->FindButton(0);
    Node& notice = *Battle::RootNode()->Find("Notice_0");
    notice.SetActive(true);
    Layout::MoveToPixel(notice, button.ScreenPosition());
    run.RunScreens(2);
    ASSERT_TRUE(button.IsActive() && notice.IsActive());
    EXPECT_GE((button.ScreenPosition() - Layout::FrameOf(notice).Middle()).Length(), 88 * Ui::Get().Scale());
    PlayerProfile::Unload();
}

TEST(BattleTaps, NoticesStayVisibleWhenTheWindowBecomesNarrower) {
    PlayerProfile::Unload();
    BattleRun run(12, 0.1f, 7, {1600, 720});
    BaseEnemy& enemy = *EnemySpawner::Instance->GetEnemy(EnemyId::WARG);
    enemy.Init(Battle::Current().map->GateLane(0, false));
    enemy.NotifySpawned();
    run.RunScreens(1);
    const Node& notice = *Battle::RootNode()->Find("Notice_0");
    ASSERT_TRUE(notice.IsActive());
    run.program.ui.Resize(960, 720);
    run.RunScreens(1);
    EXPECT_GT(Layout::FrameOf(notice).Middle().x, 0);
    PlayerProfile::Unload();
}

TEST(PowerBag, OpensWithTheFirstWaveAndClosesUnlessUsed) {
    for (const bool isUsed : {false, true}) {
        PlayerProfile::Unload();
        BattleRun run(5, 0.1f, 7, {1280, 720});
        InventoryButton& bag = *InventoryButton::Instance;
        run.Run(1);
        EXPECT_FALSE(bag.itemBar->IsActive());
        run.CallWave();
        run.Run(1);
        EXPECT_TRUE(bag.itemBar->IsActive());
        if (isUsed) bag.itemButtons[0]->OnPressed();
        run.Run(12);
        EXPECT_EQ(bag.itemBar->IsActive(), isUsed);
    }
    PlayerProfile::Unload();
}

TEST(PowerBag, HidesBuyButtonsThatBecameTooExpensive) {
    PlayerProfile::Unload();
    BattleRun run(5, 0.1f, 7, {1280, 720}, [](BattleSetup&) {
        for (BaseItem& item : Profile<Progress>().powerItems) item.quantity = 0;
        Profile<Money>().SetCrystals(7);
    });
    const auto& items = InventoryButton::Instance->itemButtons;
    run.Run(1);
    EXPECT_TRUE(items[1]->buyBtn->IsActiveSelf());
    items[0]->OnClickBtnBuy();
    run.Run(1);
    EXPECT_FALSE(items[1]->buyBtn->IsActiveSelf());
    PlayerProfile::Unload();
}

TEST(BattleTaps, TappingATowersRoofSelectsTheTower) {
    PlayerProfile::Unload();
    BattleRun run(5, 0.1f, 7, {1280, 720});
    const BaseTower* tower = BattleRun::BuildTower(0, 0);
    run.Run(1);
    const Vec2 roof = Vec2(tower->Position()) + Vec2{0, 0.9f};
    CameraController::Instance->SimulateTap(Camera::Main()->ToScreen(roof));
    EXPECT_NE(BattleHud::Instance->UIState(), UI_STATE::FREE);
    PlayerProfile::Unload();
}

// Soldiers cover the door while they come out. Later they get their own taps.
TEST(BattleTaps, ANewBarracksIsSelectedThroughItsSoldiers) {
    PlayerProfile::Unload();
    BattleRun run(5, 0.1f, 7, {1280, 720});
    const BaseTower* barracks = BattleRun::BuildTower(0, 1);
    const auto* soldier = barracks->As<BarrackTower>()->troops.at(0).Get();
    const auto tap = [](const Vec3& place) {
        BattleHud::Instance->DeselectAll();
        CameraController::Instance->SimulateTap(Camera::Main()->ToScreen(place));
        return BattleHud::Instance->UIState();
    };
    for (int frame = 0; frame < 60; ++frame) {
        for (const float height : {0.0f, 0.2f, 0.4f, 0.6f})
            EXPECT_EQ(tap(barracks->Position() + Vec2{0, height}), UI_STATE::SOFT) << height << " in frame " << frame;
        run.RunScreens(1 / 60.0f);
    }
    EXPECT_EQ(TowerRing::Instance->Tower(), barracks);
    run.RunScreens(2);
    EXPECT_EQ(tap(soldier->EffectPoint()), UI_STATE::SELECT);
    PlayerProfile::Unload();
}

// The colossus throws rocks far beyond its own body.
TEST(BattleTaps, TowersNextToAColossusGetTheirOwnTaps) {
    PlayerProfile::Unload();
    BattleRun run(14, 0.1f, 7, {1280, 720});
    BattleRun::BuildTower(5, 3, 3);
    const BaseTower* neighbour = BattleRun::BuildTower(8, 0);
    run.Run(1);
    CameraController::Instance->SimulateTap(Camera::Main()->ToScreen(neighbour->Position() + Vec2{0, 1.1f}));
    EXPECT_EQ(TowerRing::Instance->Tower(), neighbour);
    PlayerProfile::Unload();
}

TEST(BattleTaps, QuickTapsWhereAWaveButtonWasSelectNothing) {
    PlayerProfile::Unload();
    BattleRun run(0, 0.1f, 7, {1280, 720});
    StartWaveButton& button = *WaveButtons::Instance->FindButton(0);
    ASSERT_TRUE(button.GetNode().IsActive());
    const Vec2 pixel = button.ScreenPosition();
    BaseHero& hero = *HeroSpawner::LivingHeroes().at(0);
    hero.GetNode().SetPosition(Camera::Main()->ToScene(pixel));
    run.RunScreens(0.4f);
    button.OnPressed(), button.OnPressed();
    run.RunScreens(0.2f);
    CameraController::Instance->SimulateTap(pixel);
    EXPECT_EQ(BattleHud::Instance->UIState(), UI_STATE::FREE);
    run.RunScreens(0.4f);
    CameraController::Instance->SimulateTap(pixel);
    EXPECT_NE(BattleHud::Instance->UIState(), UI_STATE::FREE);
    PlayerProfile::Unload();
}

TEST(BattleTaps, WorkWhileTheBattleIsPausedForABoss) {
    PlayerProfile::Unload();
    BattleRun run(5, 0.1f, 7, {1280, 720}, [](BattleSetup& battle) { battle.heroes = {0, 2}; });
    const Vec2 road = Battle::Current().map->AllLanes()[0].lanes[0]->PositionAt(0.5f);
    run.RunScreens(1);
    ++World::Get().clock.pauseCount;  // as while a boss is introduced
    for (const char* hero : {"tap Hero_0\nrun 0.4\n", "tap Hero_1\nrun 0.4\n"}) {
        EXPECT_EQ(PlayScript(run.program, hero), "");
        EXPECT_EQ(BattleHud::Instance->UIState(), UI_STATE::TARGET) << hero;
        CameraController::Instance->SimulateTap(Camera::Main()->ToScreen(road));
    }
    EXPECT_EQ(PlayScript(run.program, "tap Speed\n"), "");
    EXPECT_EQ(World::Get().clock.scale, 2);
    EXPECT_EQ(PlayScript(run.program, "tap CallWave_0\nrun 0.4\ntap CallWave_0\n"), "");
    EXPECT_EQ(run.CurrentBattle().plan.StartedWaves(), 1);
    --World::Get().clock.pauseCount;
    PlayerProfile::Unload();
}

// The lesson's pointer must stay on the screen when the phone is turned, at every step of the lesson.
TEST(BattleTaps, LessonPointerStaysVisibleWhenThePhoneIsTurned) {
    PlayerProfile::Unload();
    BattleRun run(0, 0.1f, 7, {320, 180});
    PointerSteps steps;
    steps.step.resize(4);
    steps.step[0].position = {-8, 0};
    steps.step[1].target = "TowerPoint_1";
    steps.step[2].target = steps.step[3].target = "Ring/Option_1";
    ScreenStack::Instance().PopUp(steps);
    run.RunScreens(1);
    for (const Vec2 screen : {Vec2{180, 320}, {320, 180}, {180, 320}, {320, 180}}) {
        Ui::Get().Resize(int(screen.x), int(screen.y));
        run.RunScreens(0.5f);
        auto* lesson = dynamic_cast<TutorialPointerScene*>(ScreenStack::Instance().Front());
        ASSERT_TRUE(lesson);
        EXPECT_TRUE(Ui::Get().ScreenFrame().Contains(Layout::FrameOf(*lesson->pointer).Middle(), 0));
        lesson->OnClickBtn();
    }
    run.RunScreens(0.5f);
    EXPECT_TRUE(Battle::Current().map->Slots()[1]->myTower);
    PlayerProfile::Unload();
}

TEST(Lesson, RaisesTheFirstHeroWhichTheResultShows) {
    PlayerProfile::Unload();
    BattleRun run(0, 0.1f, 7, {640, 360}, [](BattleSetup& battle) {
        battle.heroes = {0};
        Profile<TutorialData>().InitData();  // a new player
    });
    Battle::Current().Decide(true);  // skipped
    run.RunScreens(6);
    Screen* result = ScreenStack::Instance().FindScreen("RewardPopupScene");
    ASSERT_TRUE(result);
    EXPECT_EQ(Profile<Progress>().heroes[0].level, 2);
    EXPECT_EQ(result->GetNode().GetInChildren<HeroExperienceUI>()->level->ShownText(), "2");
    PlayerProfile::Unload();
}

// A second tap on the first option only shows that tower again, since the panel has described another one meanwhile.
TEST(BattleTaps, ATowerThatIsTooExpensiveReplacesThePreview) {
    PlayerProfile::Unload();
    BattleRun run(5, 0.1f, 7, {1280, 720});
    run.CurrentBattle().resources.SetGold(TowerSpawner::BasicTower(0)->cost);
    const TowerSlot& slot = *Battle::Current().map->Slots()[0];
    EXPECT_EQ(PlayScript(run.program, "tap TowerPoint_0\nrun 0.5\ntap Option_0\nrun 0.3\ntap Option_3\nrun 0.3"), "");
    ASSERT_TRUE(slot.myTower);
    EXPECT_EQ(slot.myTower->id, 3);
    EXPECT_EQ(PlayScript(run.program, "tap Option_0\nrun 0.3"), "");
    EXPECT_EQ(slot.myTower->id, 0);
    EXPECT_FALSE(slot.myTower->IsBuilt());
    PlayerProfile::Unload();
}

TEST(BattleTaps, TowerPreviewsShowOnlyTheStatChanges) {
    PlayerProfile::Unload();
    BattleRun run(5, 0.1f, 7, {1280, 720});
    BattleRun::BuildTower(3, 0);
    EXPECT_EQ(PlayScript(run.program,
                         "run 0.2\ntap TowerPoint_3\nrun 0.2\nexpect Changes/Damage/Value 4 - 6\n"
                         "gone UnitInfo\ngone Instruction/Body\ntap Ring/Option_4\nrun 0.2\n"
                         "expect Changes/Damage/Value 4 - 6 \u2192 8 - 12\ngone Changes/AttackSpeed\n"),
              "");
    PlayerProfile::Unload();
}

TEST(BattleTaps, HeroCardsShowTheRespawnTimeOnlyInTestBuilds) {
    PlayerProfile::Unload();
    BattleRun run(5, 0.1f, 7, {1280, 720});
    HeroSpawner::LivingHeroes().at(0)->reviveTime = 12.5f;
    const std::string card = "run 1\nhold Hero_0\nrun 0.2\n";
    EXPECT_EQ(PlayScript(run.program, card + "wait UnitInfo\ngone UnitInfo/ReturnTime\ntap Hero_0\n"), "");
    BuildSettings::Instance().isTest = true;
    EXPECT_EQ(PlayScript(run.program, card + "expect UnitInfo/ReturnTime/Value 12.50\n"), "");
    PlayerProfile::Unload();
}

TEST(HellRules, CountTowersAndNotTheirUpgrades) {
    PlayerProfile::Unload();
    BattleRun run(5, 0.1f, 7, {160, 90}, [](BattleSetup& battle) { battle.mode = GameMode::CHALLENGE; });
    BaseTower* tower = BattleRun::BuildTower(0, 0);
    BattleEvents::UpgradeTower.Raise(tower);
    BattleRun::BuildTower(0, 0, 1);
    BattleRun::BuildTower(1, 0);
    const BattleUsage use = ChallengeRules::Instance().Usage();
    EXPECT_EQ(use.archer + use.barrack + use.mage + use.golem, 2);
    PlayerProfile::Unload();
}

TEST(HellRules, BrokenRulesAreShownInTheResultAndCostAStar) {
    PlayerProfile::Unload();
    BattleRun run(0, 0.1f, 7, {640, 360}, [](BattleSetup& battle) {
        battle.mode = GameMode::CHALLENGE;
        battle.difficulty = DifficultyType::HELL;
    });
    for (size_t slot = 0; slot < 5; ++slot) BattleRun::BuildTower(slot, 1);  // one more than the rule allows
    Battle::Current().Decide(true);
    run.RunScreens(5);
    Screen* result = ScreenStack::Instance().FindScreen("RewardPopupScene");
    ASSERT_TRUE(result);
    const auto* broken = result->GetNode().GetInChildren<BrokenRulesUI>();
    ASSERT_TRUE(broken && broken->sheet->IsActive());
    EXPECT_TRUE(broken->lines[0]->GetNode().IsActive());
    EXPECT_FALSE(broken->lines[1]->GetNode().IsActive());
    EXPECT_EQ(Profile<Progress>().maps[0].stars, 8);
    PlayerProfile::Unload();
}

// Lost lives never come back.
TEST(HellRules, LostLivesBreakTheirRuleAtOnce) {
    PlayerProfile::Unload();
    BattleRun run(0, 0.1f, 7, {640, 360}, [](BattleSetup& battle) { battle.mode = GameMode::CHALLENGE; });
    const auto* button = Battle::RootNode()->GetInChildren<ChallengeButton>();
    run.RunScreens(1);
    EXPECT_FALSE(button->broken->IsActive());
    run.CurrentBattle().resources.SetLives(14);  // the rule asks for 15
    run.RunScreens(1);
    EXPECT_TRUE(button->broken->IsActive());
    PlayerProfile::Unload();
}

TEST(HellRules, NothingCoversTheirButton) {
    for (int map : {11, 19}) {
        PlayerProfile::Unload();
        BattleRun run(map, 0.1f, 7, {1280, 720}, [](BattleSetup& battle) {
            battle.mode = GameMode::CHALLENGE;
            Profile<CodexProgress>().InitData();  // the enemy is new on both maps
        });
        BaseEnemy* enemy = EnemySpawner::Instance->GetEnemy(1);
        enemy->Init(Battle::Current().map->GateLane(0, false));
        enemy->NotifySpawned();
        run.RunScreens(0.3f);
        std::vector<StartWaveButton*> waves;
        std::vector<NewEnemyItemUI*> notices;
        Battle::RootNode()->GetAll(waves), Battle::RootNode()->GetAll(notices);
        std::vector<const Component*> others(waves.begin(), waves.end());
        others.insert(others.end(), notices.begin(), notices.end());
        std::erase_if(others, [](const Component* one) { return !one->IsActive(); });
        ASSERT_GE(others.size(), 2);
        const Vec2 rules = Layout::FrameOf(ChallengeButton::Instance->GetNode()).Middle();
        for (const Component* one : others)
            EXPECT_GT((Layout::FrameOf(one->GetNode()).Middle() - rules).Length(), 80) << map << one->GetNode().name;
    }
    PlayerProfile::Unload();
}

TEST(Developers, BuildAllFillsAllSlots) {
    PlayerProfile::Unload();
    BuildSettings::Instance().isTest = true;
    BattleRun run(5, 0.1f, 7, {640, 360});
    run.CurrentBattle().resources.SetGold(100);
    Battle::RootNode()->GetInChildren<BattleCheats>()->BuildAllTowers();
    BuildSettings::Instance().isTest = false;
    for (TowerSlot* slot : Battle::Current().map->Slots()) {
        ASSERT_TRUE(slot->myTower);
        EXPECT_EQ(slot->myTower->level, 3);
        for (const UnitSkill& skill : slot->myTower->mySkills) EXPECT_EQ(skill.level, kSkillLevels - 1);
    }
    EXPECT_EQ(run.CurrentBattle().resources.Gold(), 0);
    PlayerProfile::Unload();
}

TEST(Developers, SeeTheHeroLineAndTheWaveButtonBesideTheCheats) {
    PlayerProfile::Unload();
    BuildSettings::Instance().isTest = true;
    constexpr int kMapWithGateAtTheLeft = 7;
    BattleRun run(kMapWithGateAtTheLeft, 0.1f, 7, {640, 360});
    EXPECT_EQ(PlayScript(run.program, "run 1\ntap Hero_0\nwait HeroLine\ntap CallWave_0/Face\ntap Cheats/End\nrun 1\n"),
              "");
    BuildSettings::Instance().isTest = false;
    PlayerProfile::Unload();
}

TEST(Pause, BeginsOnceWhenTheWindowLosesFocusAndKeepsTheState) {
    PlayerProfile::Unload();
    BattleRun run(0, 0.1f, 7, {640, 360});
    ++World::Get().clock.pauseCount;  // as while a boss appears
    CameraController::Instance->cameraState = CAMERA_STATE::LOCK;
    AppEvents::focus.Raise(false), AppEvents::pause.Raise(true);
    run.RunScreens(0.1f);
    AppEvents::focus.Raise(false);
    run.RunScreens(1);
    ASSERT_TRUE(ScreenStack::Instance().IsScreenActive("PausePopupScene"));
    ScreenStack::Instance().Close();
    run.RunScreens(2);
    EXPECT_FALSE(ScreenStack::Instance().IsScreenOpen("PausePopupScene"));
    EXPECT_EQ(CameraController::Instance->cameraState, CAMERA_STATE::LOCK);
    --World::Get().clock.pauseCount;
    PlayerProfile::Unload();
}

TEST(Pause, OffersNoShopWhenMoneyIsMissing) {
    PlayerProfile::Unload();
    BattleRun run(0, 0.1f, 7, {640, 360}, [](BattleSetup&) {
        for (int map = 0; map < 10; ++map) Profile<Progress>().GetMap(map)->stars = 3;
    });
    Profile<Money>().SetGems(0);
    EXPECT_FALSE(Profile<Money>().RequireBalance(BaseItem(0, 25, int(ItemType::Gem))));
    EXPECT_EQ(PlayScript(run.program, "wait NotifyPopupScene 1\ngone RequirePopupScene 0\n"), "");
    PlayerProfile::Unload();
}

TEST(Pause, EndsWithTheBattle) {
    PlayerProfile::Unload();
    BattleRun run(0, 0.1f, 7, {640, 360});
    run.CurrentBattle().Decide(true);
    EXPECT_EQ(PlayScript(run.program, "run 0.5\ntap Pause\nrun 1\ngone PausePopupScene 0\nwait RewardPopupScene 9\n"),
              "");
    PlayerProfile::Unload();
}

// What opens after the end of the fight would stay visible behind its result.
TEST(BattleTaps, OpenNothingBetweenTheEndOfTheFightAndItsResult) {
    PlayerProfile::Unload();
    BattleRun run(5, 0.1f, 7, {640, 360});
    BattleRun::BuildTower(0, 0);
    Node& hud = *Battle::RootNode();
    HeroButton& portrait = *hud.Find("Hero_0")->Get<HeroButton>();
    InventoryButton& bag = *InventoryButton::Instance;
    const auto tapSlot = [](size_t slot) {
        CameraController::Instance->SimulateTap(
            Camera::Main()->ToScreen(Battle::Current().map->Slots()[slot]->GetNode().Position()));
    };
    const std::function<void()> taps[] = {
        [&] { tapSlot(0); },
        [&] { tapSlot(1); },
        [&] { CameraController::Instance->SimulateTap(Camera::Main()->ToScreen(portrait.MyHero()->Position())); },
        [&] { portrait.OnPressed(); },
        [&] { portrait.ShowCard(); },
        [&] { bag.OnPressed(); },
    };
    const auto opened = [&] {
        std::string panels;
        for (const auto& tap : taps) {
            tap();
            for (const char* panel : {"Ring", "Instruction", "UnitInfo", "HeroLine"})
                if (hud.Find(panel)->IsActive()) panels += std::string(panel) + " ";
            if (bag.itemBar->IsActive()) panels += "Bag ";
            BattleHud::Instance->DeselectAll();
        }
        return panels;
    };
    EXPECT_EQ(opened(), "Ring Instruction Ring HeroLine HeroLine UnitInfo HeroLine Bag ");
    bag.OnPressed();  // closes it
    Battle::Current().Decide(true);
    run.RunScreens(0.5f);
    EXPECT_EQ(opened(), "");
    PlayerProfile::Unload();
}

struct EachTenMaps : testing::TestWithParam<int> {};
TEST_P(EachTenMaps, TowerSlotsAreVisibleAndTappableOnEachScreenShape) {
    for (int map = GetParam(); map < GetParam() + 10; ++map) {
        PlayerProfile::Unload();
        BattleRun run(map, 0.1f, 7, {320, 240}, [](BattleSetup& battle) { battle.heroes = {0, 2, 3}; });
        ScreenStack::Instance().BackToMain();  // closes announcements of new towers
        for (int gate = 0; StartWaveButton* button = WaveButtons::Instance->FindButton(gate); ++gate)
            button->GetNode().SetActive(true), button->Show(20);
        run.RunScreens(0.3f);
        for (const Vec2 screen : {Vec2{320, 180}, Vec2{400, 180}, Vec2{320, 240}}) {
            Ui::Get().Resize(int(screen.x), int(screen.y));
            run.RunScreens(0.8f);  // the wave buttons glide to their places
            for (const TowerSlot* place : Battle::Current().map->Slots()) {
                const Vec2 pixel = Camera::Main()->ToScreen(place->GetNode().Position());
                const Node* above = Ui::Get().FindNodeAt(pixel);
                const std::string name = "map " + std::to_string(map) + " " + place->GetNode().name + " at " +
                                         std::to_string(int(screen.x)) + "x" + std::to_string(int(screen.y));
                EXPECT_FALSE(above) << name << " lies under " << above->Parent()->name << "/" << above->name;
                EXPECT_TRUE(pixel.x > 0 && pixel.y > 0 && pixel.x < screen.x && pixel.y < screen.y) << name;
                CameraController::Instance->SimulateTap(pixel);
                EXPECT_EQ(TowerRing::Instance->SlotPosition(), place->GetNode().Position()) << name;
                const Vec2 ring = Layout::FrameOf(TowerRing::Instance->GetNode()).Middle();
                constexpr float kInside = 110;
                EXPECT_LT((ring - pixel).Length() / Ui::Get().Scale(), kInside)
                    << name << ": the ring surrounds another slot";
                BattleHud::Instance->ClosePanel(true);
            }
        }
    }
    PlayerProfile::Unload();
}
INSTANTIATE_TEST_SUITE_P(BattleTaps, EachTenMaps, testing::Values(0, 10, 20, 30));
