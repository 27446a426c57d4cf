#include "../played_screens.h"
#include "base/app_events.h"
#include "base/build_settings.h"
#include "battle/battle.h"
#include "battle/camera_controller.h"
#include "battle/conduct/challenge_rules.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/towers/base_tower.h"
#include "battle_run.h"
#include "features/developer/battle_cheats.h"
#include "hud/challenge_rule_scene.h"
#include "hud/new_enemy_item_ui.h"
#include "hud/tower_ring.h"
#include "hud/wave_buttons.h"
#include "picture/camera.h"
#include "player/progress.h"

#include <gtest/gtest.h>

struct EachMap : testing::TestWithParam<int> {};
TEST_P(EachMap, HasItsWaveButtonsSideBySideAndAtTheirRoads) {
    PlayerProfile::Forget();
    BattleRun run(GetParam(), 0.1f, 7, {1280, 720});
    const WaveButtons& buttons = *WaveButtons::Instance;
    std::vector<StartWaveButton*> shown;
    for (int gate = 0; StartWaveButton* button = buttons.ButtonAt(gate); ++gate)
        button->GetNode().SetActive(true), button->Show(20), shown.push_back(button);
    run.Run(0.3f);
    ASSERT_FALSE(shown.empty());
    constexpr float kRoom = 130;  // for towers and round buttons in the corners
    for (const StartWaveButton* one : shown) {
        const Vec2 at = one->ScreenPosition(), gate = Camera::Main()->ToScreen(one->TargetPosition());
        EXPECT_TRUE(gate.y >= 0 || std::abs(at.x - gate.x) <= kRoom) << "gate " << one->Id() << " is elsewhere";
        for (const StartWaveButton* other : shown)
            EXPECT_TRUE(one == other || (at - other->ScreenPosition()).Length() > 100);
    }
    PlayerProfile::Forget();
}
INSTANTIATE_TEST_SUITE_P(WaveButtons, EachMap, testing::Range(0, 40));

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
    run.Show(0.1f);
    button.OnPressed(), button.OnPressed();
    run.Show(0.2f);
    CameraController::Instance->SelectPointTutorial(pixel);
    EXPECT_EQ(BattleHud::Instance->MyUIState(), UI_STATE::FREE);
    run.Show(0.4f);
    CameraController::Instance->SelectPointTutorial(pixel);
    EXPECT_NE(BattleHud::Instance->MyUIState(), UI_STATE::FREE);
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
    run.Data().purse.SetCurrentHealth(14);  // of 15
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

TEST(Pause, BeginsOnceWhenThePlayerLeavesTheWindow) {
    PlayerProfile::Forget();
    BattleRun run(0, 0.1f, 7, {640, 360});
    AppEvents::focus.Raise(false), AppEvents::pause.Raise(true);
    run.Show(0.1f);
    AppEvents::focus.Raise(false);
    run.Show(1);
    ASSERT_TRUE(ScreenStack::Instance().IsSceneActive("PausePopupScene"));
    ScreenStack::Instance().Close();
    run.Show(2);
    EXPECT_FALSE(ScreenStack::Instance().IsSceneInAnyStack("PausePopupScene"));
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
        WaveButtons::Instance->bossBar->SetActive(true);
        run.Show(0.3f);
        for (const Vec2 screen : {Vec2{320, 180}, Vec2{400, 180}, Vec2{320, 240}}) {
            Ui::Get().Resize(int(screen.x), int(screen.y));
            run.Show(0.1f);
            for (const TowerPointController* place : Battle::Now().map->Slots()) {
                const Vec2 pixel = Camera::Main()->ToScreen(place->GetNode().Position());
                const Node* above = Ui::Get().At(pixel);
                const std::string name = "map " + std::to_string(map) + " " + place->GetNode().name + " at " +
                                         std::to_string(int(screen.x)) + "x" + std::to_string(int(screen.y));
                EXPECT_FALSE(above) << name << " lies under " << above->Parent()->name << "/" << above->name;
                EXPECT_TRUE(pixel.x > 0 && pixel.y > 0 && pixel.x < screen.x && pixel.y < screen.y) << name;
                CameraController::Instance->SelectPointTutorial(pixel);
                EXPECT_EQ(TowerRing::Instance->Place(), place->GetNode().Position()) << name;
                BattleHud::Instance->CloseCurrentUI(true);
            }
        }
    }
    PlayerProfile::Forget();
}
INSTANTIATE_TEST_SUITE_P(BattleTaps, EachTenMaps, testing::Values(0, 10, 20, 30));
