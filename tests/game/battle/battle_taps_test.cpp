#include "../played_screens.h"
#include "base/app_events.h"
#include "base/build_settings.h"
#include "battle/battle.h"
#include "battle/camera_controller.h"
#include "battle/conduct/challenge_rules.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/scenery/charged_scenery.h"
#include "battle/towers/base_tower.h"
#include "battle_run.h"
#include "features/developer/battle_cheats.h"
#include "features/lessons/tutorial_scene.h"
#include "hud/challenge_rule_scene.h"
#include "hud/inventory_button.h"
#include "hud/new_enemy_item_ui.h"
#include "hud/tower_ring.h"
#include "hud/wave_buttons.h"
#include "ids/enemy_id.h"
#include "picture/camera.h"
#include "player/money.h"
#include "player/progress.h"
#include "screens/popups.h"
#include "ui/button.h"

#include <gtest/gtest.h>

// Every kind of screen, with all gates open: before the first tower is built, and once towers stand everywhere.
struct EachMap : testing::TestWithParam<int> {
    static Vec2 BeginOfRoad(int gate) {  // where it comes into sight
        const Vec2 screen = Ui::Get().Pixels();
        const WayPoint& road = *Battle::Now().map->Paths()[size_t(gate)].wayPoint[0];
        for (float part = 0; part < 1; part += 0.005f) {
            const Vec2 at = Camera::Main()->ToScreen(road.GetPositionByPercent(part));
            if (at.x > 0 && at.y > 0 && at.x < screen.x && at.y < screen.y) return at;
        }
        return {};
    }
    // The nearest that the middle of a wave's button comes to a part of the screen.
    static float Distance(Vec2 middle, Vec2 from, Vec2 to) {
        return (middle - Vec2{std::clamp(middle.x, from.x, to.x), std::clamp(middle.y, from.y, to.y)}).Length();
    }
    static void ExpectNothingHidden(const std::string& where, const std::vector<StartWaveButton*>& shown,
                                    bool isBuilt) {
        const Camera& camera = *Camera::Main();
        std::vector<Button*> buttons;
        Battle::Scene()->GetAll(buttons);
        for (const StartWaveButton* one : shown) {
            const std::string name = where + " gate " + std::to_string(one->Id());
            const Vec2 middle = one->ScreenPosition(), screen = Ui::Get().Pixels();
            const float unit = Ui::Get().Scale(), radius = 48 * unit;
            EXPECT_GE(std::min({middle.x, middle.y, screen.x - middle.x, screen.y - middle.y}), radius) << name;
            EXPECT_LT((middle - BeginOfRoad(one->Id())).Length(), (isBuilt ? 400 : 270) * unit)
                << name << " is elsewhere";
            const Node* touched = Ui::Get().At(middle);
            EXPECT_TRUE(touched && touched->GetInParents<StartWaveButton>() == one) << name << " cannot be reached";
            for (const TowerPointController* slot : Battle::Now().map->Slots()) {
                const Vec2 at = slot->GetNode().Position();
                const Vec2 from = camera.ToScreen(at + Vec2{-0.65f, isBuilt ? 2 : 0.4f}),
                           to = camera.ToScreen(at + Vec2{0.65f, -0.4f});
                EXPECT_GE(Distance(middle, from, to), radius) << name << " hides " << slot->GetNode().name;
            }
            for (const Button* other : buttons) {
                if (!other->IsActive() || other->GetNode().GetInParents<StartWaveButton>() == one) continue;
                const Frame frame = Layout::FrameOf(other->GetNode());
                const Vec2 from = frame.ToScreen({frame.low.x, frame.high.y}),
                           to = frame.ToScreen({frame.high.x, frame.low.y});
                EXPECT_GE(Distance(middle, from, to), radius) << name << " hides " << other->GetNode().name;
            }
            std::vector<ChargedScenery*> flowers;
            Battle::Now().map->GetNode().GetAll(flowers);
            for (const ChargedScenery* flower : flowers)
                EXPECT_GE((middle - camera.ToScreen(flower->GetNode().Position())).Length(), radius) << name;
        }
    }
    // What opens by itself lies on nothing that can be touched.
    static void ExpectHonestBag() {
        InventoryButton& bag = *InventoryButton::Instance;
        BattleNews::NewWaveStarted.Raise(0);
        if (!bag.itemBar->IsActiveSelf()) return;
        std::vector<TapTarget*> targets;
        Battle::Now().map->GetNode().GetAll(targets);
        for (const TapTarget* target : targets) {
            const Node& node = dynamic_cast<const Component*>(target)->GetNode();
            const Node* above = dynamic_cast<const BaseUnit*>(target)
                                    ? nullptr
                                    : Ui::Get().At(Camera::Main()->ToScreen(node.Position()));
            EXPECT_FALSE(above && above->GetInParents<InventoryButton>()) << node.name << " lies under the bag";
        }
        bag.OnPressed();
    }
};
TEST_P(EachMap, ShowsAllThatStandsBesideItsButtons) {
    PlayerProfile::Forget();
    BattleRun run(GetParam(), 0.1f, 7, {320, 240}, [](BattleSetup& battle) { battle.heroes = {0, 2, 3}; });
    ScreenStack::Instance().BackToScreen();  // new towers may have been announced
    std::vector<StartWaveButton*> shown;
    for (int gate = 0; StartWaveButton* button = WaveButtons::Instance->ButtonAt(gate); ++gate)
        button->GetNode().SetActive(true), button->Show(200), shown.push_back(button);
    ASSERT_FALSE(shown.empty());
    const Vec2 screens[] = {{320, 240}, {320, 180}, {390, 180}, {420, 180}};
    for (const bool isBuilt : {false, true}) {
        for (size_t slot = 0; isBuilt && slot < Battle::Now().map->Slots().size(); ++slot) BattleRun::Build(slot, 0, 3);
        for (const Vec2 screen : screens) {
            Ui::Get().Resize(int(screen.x), int(screen.y));
            run.Show(1);
            ExpectNothingHidden(
                (isBuilt ? "built, " : "") + std::to_string(int(screen.x)) + "x" + std::to_string(int(screen.y)), shown,
                isBuilt);
        }
    }
    for (const Vec2 screen : screens) {
        Ui::Get().Resize(int(screen.x), int(screen.y));
        run.Show(0.1f);
        ExpectHonestBag();
    }
    PlayerProfile::Forget();
}
INSTANTIATE_TEST_SUITE_P(WaveButtons, EachMap, testing::Range(0, 40));

TEST(BattleTaps, AWaveButtonMakesWayForABossesHealth) {
    PlayerProfile::Forget();
    BattleRun run(10, 0.1f, 7, {320, 180});
    StartWaveButton* button = WaveButtons::Instance->ButtonAt(1);
    button->GetNode().SetActive(true), button->Show(200);
    BaseEnemy* boss = EnemySpawner::Instance->GetEnemy(EnemyId::MARSHAL_GRUMBLEGUT);
    boss->Init(Battle::Now().map->GetWayPoint(0, false));
    boss->Announce();
    run.Show(6);
    const Node* health = Battle::Scene()->Find("BossHealth");
    ASSERT_TRUE(health && health->IsActive());
    const Frame bar = Layout::FrameOf(*health);
    EXPECT_GE(EachMap::Distance(button->ScreenPosition(), bar.ToScreen({bar.low.x, bar.high.y}),
                                bar.ToScreen({bar.high.x, bar.low.y})),
              48 * Ui::Get().Scale());
    PlayerProfile::Forget();
}

TEST(BattleTaps, TheBattleWaitsForWhoReadsWhatALateVideoHasBrought) {
    BattleRun run(5);
    const auto past = [&run, &now = World::Get().clock.now] {
        const double before = now;
        run.Show(1);
        return now - before;
    };
    Popups::ShowGifts(Gifts());
    run.Show(1);
    EXPECT_EQ(past(), 0);
    ScreenStack::Instance().Close();
    run.Show(1);
    EXPECT_GT(past(), 0.9);
}

TEST(BattleTaps, AWaveButtonMakesWayForANoticeThatStandsThere) {
    PlayerProfile::Forget();
    BattleRun run(5, 0.1f, 7, {320, 180});
    run.Show(1);
    const StartWaveButton& button = *WaveButtons::Instance->ButtonAt(0);
    Node& notice = *Battle::Scene()->Find("Notice_0");
    notice.SetActive(true);
    Layout::PlaceAt(notice, button.ScreenPosition());
    run.Show(2);
    ASSERT_TRUE(button.IsActive() && notice.IsActive());
    EXPECT_GE((button.ScreenPosition() - Layout::FrameOf(notice).Middle()).Length(), 88 * Ui::Get().Scale());
    PlayerProfile::Forget();
}

TEST(BattleTaps, ANoticeStaysInSightWhenTheWindowBecomesNarrower) {
    PlayerProfile::Forget();
    BattleRun run(12, 0.1f, 7, {1600, 720});
    BaseEnemy& enemy = *EnemySpawner::Instance->GetEnemy(EnemyId::WARG);
    enemy.Init(Battle::Now().map->GetWayPoint(0, false));
    enemy.Announce();
    run.Show(1);
    const Node& notice = *Battle::Scene()->Find("Notice_0");
    ASSERT_TRUE(notice.IsActive());
    run.program.ui.Resize(960, 720);
    run.Show(1);
    EXPECT_GT(Layout::FrameOf(notice).Middle().x, 0);
    PlayerProfile::Forget();
}

TEST(PowerBag, ShowsItselfWithTheFirstWaveAndStaysOnlyForWhoUsesIt) {
    for (const bool isUsed : {false, true}) {
        PlayerProfile::Forget();
        BattleRun run(5, 0.1f, 7, {1280, 720});
        InventoryButton& bag = *InventoryButton::Instance;
        run.Run(1);
        EXPECT_FALSE(bag.itemBar->IsActive());
        run.CallWave();
        run.Run(1);
        EXPECT_TRUE(bag.itemBar->IsActive());
        if (isUsed) bag.myItemButton[0]->OnPressed();
        run.Run(12);
        EXPECT_EQ(bag.itemBar->IsActive(), isUsed);
    }
    PlayerProfile::Forget();
}

TEST(PowerBag, SellsNothingForCrystalsThatHeHasJustSpent) {
    PlayerProfile::Forget();
    BattleRun run(5, 0.1f, 7, {1280, 720}, [](BattleSetup&) {
        for (BaseItem& item : Profile<Progress>().items) item.quantity = 0;
        Profile<Money>().SetCrystal(7);
    });
    const auto& items = InventoryButton::Instance->myItemButton;
    run.Run(1);
    EXPECT_TRUE(items[1]->buyBtn->IsActiveSelf());
    items[0]->OnClickBtnBuy();
    run.Run(1);
    EXPECT_FALSE(items[1]->buyBtn->IsActiveSelf());
    PlayerProfile::Forget();
}

TEST(BattleTaps, ATowersRoofIsTheTower) {
    PlayerProfile::Forget();
    BattleRun run(5, 0.1f, 7, {1280, 720});
    const BaseTower* tower = BattleRun::Build(0, 0);
    run.Run(1);
    const Vec2 roof = Vec2(tower->Position()) + Vec2{0, 0.9f};
    CameraController::Instance->SelectPointTutorial(Camera::Main()->ToScreen(roof));
    EXPECT_NE(BattleHud::Instance->MyUIState(), UI_STATE::FREE);
    PlayerProfile::Forget();
}

TEST(BattleTaps, AQuickOneWhereAWaveButtonStoodOpensNobodysCard) {
    PlayerProfile::Forget();
    BattleRun run(0, 0.1f, 7, {1280, 720});
    StartWaveButton& button = *WaveButtons::Instance->ButtonAt(0);
    ASSERT_TRUE(button.GetNode().IsActive());
    const Vec2 pixel = button.ScreenPosition();
    BaseHero& hero = *HeroSpawner::GetListHeroActive().at(0);
    hero.GetNode().SetPosition(Camera::Main()->ToScene(pixel));
    run.Show(0.4f);
    button.OnPressed(), button.OnPressed();
    run.Show(0.2f);
    CameraController::Instance->SelectPointTutorial(pixel);
    EXPECT_EQ(BattleHud::Instance->MyUIState(), UI_STATE::FREE);
    run.Show(0.4f);
    CameraController::Instance->SelectPointTutorial(pixel);
    EXPECT_NE(BattleHud::Instance->MyUIState(), UI_STATE::FREE);
    PlayerProfile::Forget();
}

TEST(BattleTaps, AreHeardWhileTheBattleHoldsItsBreath) {
    PlayerProfile::Forget();
    BattleRun run(5, 0.1f, 7, {1280, 720}, [](BattleSetup& battle) { battle.heroes = {0, 2}; });
    const Vec2 road = Battle::Now().map->Paths()[0].wayPoint[0]->GetPositionByPercent(0.5f);
    run.Show(1);
    ++World::Get().clock.pauses;  // a boss is introduced
    for (const char* hero : {"tap Hero_0\nrun 0.4\n", "tap Hero_1\nrun 0.4\n"}) {
        EXPECT_EQ(PlayScript(run.program, hero), "");
        EXPECT_EQ(BattleHud::Instance->MyUIState(), UI_STATE::TARGET) << hero;
        CameraController::Instance->SelectPointTutorial(Camera::Main()->ToScreen(road));
    }
    EXPECT_EQ(PlayScript(run.program, "tap Speed\n"), "");
    EXPECT_EQ(World::Get().clock.scale, 2);
    CameraController::Instance->ZoomCamera(4, road, 0.1f);
    EXPECT_EQ(PlayScript(run.program, "tap CallWave_0\nrun 0.4\ntap CallWave_0\n"), "");
    EXPECT_EQ(run.Data().plan.CurrentWave(), 1);
    EXPECT_EQ(CameraController::Instance->cameraState, CAMERA_STATE::LOCK) << "he looks away from who speaks";
    --World::Get().clock.pauses;
    PlayerProfile::Forget();
}

// Wherever the lesson points, also in the middle of it.
TEST(BattleTaps, WhoTurnsHisPhoneIsTaughtOn) {
    PlayerProfile::Forget();
    BattleRun run(0, 0.1f, 7, {320, 180});
    PointerSteps steps;
    steps.step.resize(4);
    steps.step[0].position = {-8, 0};
    steps.step[1].target = "TowerPoint_1";
    steps.step[2].target = steps.step[3].target = "Ring/Option_1";
    ScreenStack::Instance().PopUp(steps);
    run.Show(1);
    for (const Vec2 screen : {Vec2{180, 320}, {320, 180}, {180, 320}, {320, 180}}) {
        Ui::Get().Resize(int(screen.x), int(screen.y));
        run.Show(0.5f);
        auto* lesson = dynamic_cast<TutorialScene*>(ScreenStack::Instance().Front());
        ASSERT_TRUE(lesson);
        EXPECT_TRUE(Ui::Get().ScreenFrame().Contains(Layout::FrameOf(*lesson->pointer).Middle(), 0));
        lesson->OnClickBtn();
    }
    run.Show(0.5f);
    EXPECT_TRUE(Battle::Now().map->Slots()[1]->myTower);
    PlayerProfile::Forget();
}

TEST(BattleTaps, OneSmallCardSaysWhatAStoreyBrings) {
    PlayerProfile::Forget();
    BattleRun run(5, 0.1f, 7, {1280, 720});
    BattleRun::Build(3, 0);
    EXPECT_EQ(PlayScript(run.program,
                         "run 0.2\ntap TowerPoint_3\nrun 0.2\nexpect Changes/Damage/Value 4 - 6\n"
                         "gone UnitInfo\ngone Instruction/Body\ntap Ring/Option_4\nrun 0.2\n"
                         "expect Changes/Damage/Value 4 - 6 \u2192 8 - 12\ngone Changes/AttackSpeed\n"),
              "");
    PlayerProfile::Forget();
}

TEST(BattleTaps, DevelopersReadWhenAHeroReturns) {
    PlayerProfile::Forget();
    BattleRun run(5, 0.1f, 7, {1280, 720});
    HeroSpawner::GetListHeroActive().at(0)->timeRevive = 12.5f;
    const std::string card = "run 1\nhold Hero_0\nrun 0.2\n";
    EXPECT_EQ(PlayScript(run.program, card + "wait UnitInfo\ngone UnitInfo/ReturnTime\ntap Hero_0\n"), "");
    BuildSettings::Instance().isTest = true;
    EXPECT_EQ(PlayScript(run.program, card + "expect UnitInfo/ReturnTime/Value 12.50\n"), "");
    PlayerProfile::Forget();
}

TEST(HellRules, CountTowersAndNotTheirUpgrades) {
    PlayerProfile::Forget();
    BattleRun run(5, 0.1f, 7, {160, 90}, [](BattleSetup& battle) { battle.mode = GameMode::CHALLENGE; });
    BaseTower* tower = BattleRun::Build(0, 0);
    BattleNews::UpgradeTower.Raise(tower);
    BattleRun::Build(0, 0, 1);
    BattleRun::Build(1, 0);
    const MapDataUse use = ChallengeRules::Instance().GetConditionData();
    EXPECT_EQ(use.archer + use.barrack + use.mage + use.golem, 2);
    PlayerProfile::Forget();
}

TEST(HellRules, ABrokenOneIsNamedInTheResultAndCostsAStar) {
    PlayerProfile::Forget();
    BattleRun run(0, 0.1f, 7, {640, 360}, [](BattleSetup& battle) {
        battle.mode = GameMode::CHALLENGE;
        battle.difficulty = DifficultyType::HELL;
    });
    for (size_t slot = 0; slot < 5; ++slot) BattleRun::Build(slot, 1);  // one more than is allowed
    Battle::Now().Decide(true);
    run.Show(5);
    Screen* result = ScreenStack::Instance().GetController("RewardPopupScene");
    ASSERT_TRUE(result);
    const auto* broken = result->GetNode().GetInChildren<BrokenRulesUI>();
    ASSERT_TRUE(broken && broken->sheet->IsActive());
    EXPECT_TRUE(broken->lines[0]->GetNode().IsActive());
    EXPECT_FALSE(broken->lines[1]->GetNode().IsActive());
    EXPECT_EQ(Profile<Progress>().maps[0].star, 8);
    PlayerProfile::Forget();
}

// No light comes back.
TEST(HellRules, LostLightsBreakTheirRuleAtOnce) {
    PlayerProfile::Forget();
    BattleRun run(0, 0.1f, 7, {640, 360}, [](BattleSetup& battle) { battle.mode = GameMode::CHALLENGE; });
    const auto* button = Battle::Scene()->GetInChildren<ChallengeButton>();
    run.Show(1);
    EXPECT_FALSE(button->broken->IsActive());
    run.Data().purse.SetCurrentHealth(14);  // the rule asks for 15
    run.Show(1);
    EXPECT_TRUE(button->broken->IsActive());
    PlayerProfile::Forget();
}

TEST(HellRules, NothingLiesOnTheirButton) {
    for (int map : {11, 19}) {
        PlayerProfile::Forget();
        BattleRun run(map, 0.1f, 7, {1280, 720}, [](BattleSetup& battle) { battle.mode = GameMode::CHALLENGE; });
        BaseEnemy* enemy = EnemySpawner::Instance->GetEnemy(1);
        enemy->Init(Battle::Now().map->GetWayPoint(0, false));
        enemy->Announce();
        run.Show(0.3f);
        std::vector<StartWaveButton*> waves;
        std::vector<NewEnemyItemUI*> notices;
        Battle::Scene()->GetAll(waves), Battle::Scene()->GetAll(notices);
        std::vector<const Component*> others(waves.begin(), waves.end());
        others.insert(others.end(), notices.begin(), notices.end());
        std::erase_if(others, [](const Component* one) { return !one->IsActive(); });
        ASSERT_GE(others.size(), 2);
        const Vec2 rules = Layout::FrameOf(ChallengeButton::Instance->GetNode()).Middle();
        for (const Component* one : others)
            EXPECT_GT((Layout::FrameOf(one->GetNode()).Middle() - rules).Length(), 80) << map << one->GetNode().name;
    }
    PlayerProfile::Forget();
}

TEST(Developers, BuildAllBuildsAll) {
    PlayerProfile::Forget();
    BuildSettings::Instance().isTest = true;
    BattleRun run(5, 0.1f, 7, {640, 360});
    run.Data().purse.SetGold(100);
    Battle::Scene()->GetInChildren<BattleCheats>()->BuildAll();
    BuildSettings::Instance().isTest = false;
    for (TowerPointController* slot : Battle::Now().map->Slots()) {
        ASSERT_TRUE(slot->myTower);
        EXPECT_EQ(slot->myTower->level, 3);
        for (const LearntSkill& skill : slot->myTower->mySkills) EXPECT_EQ(skill.level, kSkillLevels - 1);
    }
    EXPECT_EQ(run.Data().purse.Gold(), 0);
    PlayerProfile::Forget();
}

TEST(Developers, ReadAHerosLineBesideTheirTools) {
    PlayerProfile::Forget();
    BuildSettings::Instance().isTest = true;
    BattleRun run(5, 0.1f, 7, {640, 360});
    EXPECT_EQ(PlayScript(run.program, "run 1\ntap Hero_0\nwait HeroLine\n"), "");
    BuildSettings::Instance().isTest = false;
    PlayerProfile::Forget();
}

TEST(Pause, BeginsOnceWhenThePlayerLeavesTheWindowAndLeavesAllAsItWas) {
    PlayerProfile::Forget();
    BattleRun run(0, 0.1f, 7, {640, 360});
    ++World::Get().clock.pauses;  // a boss comes in
    CameraController::Instance->cameraState = CAMERA_STATE::LOCK;
    AppEvents::focus.Raise(false), AppEvents::pause.Raise(true);
    run.Show(0.1f);
    AppEvents::focus.Raise(false);
    run.Show(1);
    ASSERT_TRUE(ScreenStack::Instance().IsSceneActive("PausePopupScene"));
    ScreenStack::Instance().Close();
    run.Show(2);
    EXPECT_FALSE(ScreenStack::Instance().IsSceneInAnyStack("PausePopupScene"));
    EXPECT_EQ(CameraController::Instance->cameraState, CAMERA_STATE::LOCK);
    --World::Get().clock.pauses;
    PlayerProfile::Forget();
}

TEST(Pause, LeadsNobodyToTheShop) {
    PlayerProfile::Forget();
    BattleRun run(0, 0.1f, 7, {640, 360}, [](BattleSetup&) {
        for (int map = 0; map < 10; ++map) Profile<Progress>().GetMap(map)->star = 3;
    });
    Profile<Money>().SetGem(0);
    EXPECT_FALSE(Profile<Money>().CheckCanBuyItem(BaseItem(0, 25, int(ItemType::Gem))));
    EXPECT_EQ(PlayScript(run.program, "wait NotifyPopupScene 1\ngone RequirePopupScene 0\n"), "");
    PlayerProfile::Forget();
}

TEST(Pause, IsOverWithTheBattle) {
    PlayerProfile::Forget();
    BattleRun run(0, 0.1f, 7, {640, 360});
    run.Data().Decide(true);
    EXPECT_EQ(PlayScript(run.program, "run 0.5\ntap Pause\nrun 1\ngone PausePopupScene 0\nwait RewardPopupScene 9\n"),
              "");
    PlayerProfile::Forget();
}

struct EachTenMaps : testing::TestWithParam<int> {};
TEST_P(EachTenMaps, ShowEveryTowerPlaceAndLetItBeTouchedOnEachShapeOfScreen) {
    for (int map = GetParam(); map < GetParam() + 10; ++map) {
        PlayerProfile::Forget();
        BattleRun run(map, 0.1f, 7, {320, 240}, [](BattleSetup& battle) { battle.heroes = {0, 2, 3}; });
        ScreenStack::Instance().BackToScreen();  // new towers may have been announced
        for (int gate = 0; StartWaveButton* button = WaveButtons::Instance->ButtonAt(gate); ++gate)
            button->GetNode().SetActive(true), button->Show(20);
        run.Show(0.3f);
        for (const Vec2 screen : {Vec2{320, 180}, Vec2{400, 180}, Vec2{320, 240}}) {
            Ui::Get().Resize(int(screen.x), int(screen.y));
            run.Show(0.8f);  // the waves' buttons glide to their places
            for (const TowerPointController* place : Battle::Now().map->Slots()) {
                const Vec2 pixel = Camera::Main()->ToScreen(place->GetNode().Position());
                const Node* above = Ui::Get().At(pixel);
                const std::string name = "map " + std::to_string(map) + " " + place->GetNode().name + " at " +
                                         std::to_string(int(screen.x)) + "x" + std::to_string(int(screen.y));
                EXPECT_FALSE(above) << name << " lies under " << above->Parent()->name << "/" << above->name;
                EXPECT_TRUE(pixel.x > 0 && pixel.y > 0 && pixel.x < screen.x && pixel.y < screen.y) << name;
                CameraController::Instance->SelectPointTutorial(pixel);
                EXPECT_EQ(TowerRing::Instance->Place(), place->GetNode().Position()) << name;
                const Vec2 ring = Layout::FrameOf(TowerRing::Instance->GetNode()).Middle();
                constexpr float kInside = 110;
                EXPECT_LT((ring - pixel).Length() / Ui::Get().Scale(), kInside) << name << ": it surrounds another one";
                BattleHud::Instance->CloseCurrentUI(true);
            }
        }
    }
    PlayerProfile::Forget();
}
INSTANTIATE_TEST_SUITE_P(BattleTaps, EachTenMaps, testing::Values(0, 10, 20, 30));
