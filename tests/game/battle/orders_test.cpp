#include "battle/conduct/orders.h"
#include "battle/battle.h"

#include "battle/heroes/hero_spawner.h"
#include "battle/on_ground.h"
#include "battle_run.h"
#include "hud/tower_ring.h"
#include "hud/wave_buttons.h"
#include "picture/map_layout.h"
#include "player/progress.h"

#include <gtest/gtest.h>

using Orders::Answer;

namespace {

TowerPointController& SlotAt(size_t place) { return *Battle::Now().map->Slots().at(place); }

// The same plan, given by orders or by the buttons of the display.
struct Player {
    bool taps;

    void Press(size_t place, int button) const {
        SlotAt(place).OnPressed();
        TowerButton& option = *TowerRing::Instance->myButton[size_t(button)];
        for (int i = 0; i < 2 && option.IsActive(); ++i) option.PressButton();
        BattleHud::Instance->CloseCurrentUI(true);
    }
    void Build(size_t place, int line) const {
        if (taps) Press(place, line);
        else Orders::Build(SlotAt(place), line);
    }
    void Upgrade(size_t place) const {
        constexpr int kUpgrade = 4;
        if (taps) Press(place, kUpgrade);
        else Orders::Upgrade(SlotAt(place), 0);
    }
    void CallWave() const {
        if (!taps) return void(Orders::CallWave());
        StartWaveButton* button = WaveButtons::Instance->ButtonAt(0);
        if (!button->GetNode().IsActive()) return;
        for (int i = 0; i < 2; ++i) button->OnPressed();
    }
};

struct Outcome {
    int lives, gold, wave;
};

Outcome Play(bool taps) {
    PlayerProfile::Forget();
    BattleRun run(1, 0.1f, 7, {1280, 720}, {}, taps);
    const Player player{taps};
    player.Build(0, 0);
    player.Build(1, 2);
    player.CallWave();
    for (int second = 0; second < 600 && !Battle::Now().IsDecided(); ++second) {
        run.Run(1);
        if (second % 20 == 5) player.Upgrade(size_t(second / 20 % 2));
        if (second % 20 == 15) player.Build(size_t(2 + second / 20 % 4), second / 20 % 4);
        if (second % 30 == 29) player.CallWave();
    }
    const Battle& data = run.Data();
    return {data.purse.CurrentHealth(), data.purse.Gold(), data.plan.CurrentWave()};
}

struct Casts : Engine::Tracked {
    int number = 0;
    void Count(int) { ++number; }
};

}  // namespace

TEST(Orders, PlayAWholeBattleWithoutAnyWidgetAsTapsDo) {
    const Outcome byOrders = Play(false), byTaps = Play(true);
    EXPECT_GT(byOrders.wave, 3);
    EXPECT_EQ(byOrders.lives, byTaps.lives);
    EXPECT_EQ(byOrders.gold, byTaps.gold);
    EXPECT_EQ(byOrders.wave, byTaps.wave);
}

TEST(Orders, AreRefusedWithNothingChanged) {
    PlayerProfile::Forget();
    BattleRun run(1, 0.1f, 7, {1280, 720}, {}, false);
    Battle& data = run.Data();
    data.purse.SetGold(1000);
    EXPECT_EQ(Orders::Upgrade(SlotAt(0), 0), Answer::NOT_HERE);
    EXPECT_EQ(Orders::Sell(SlotAt(0)), Answer::NOT_HERE);
    EXPECT_EQ(Orders::Build(SlotAt(0), 0), Answer::DONE);
    EXPECT_EQ(Orders::Build(SlotAt(0), 0), Answer::NOT_HERE) << "one stands there";
    EXPECT_EQ(Orders::Upgrade(SlotAt(0), 7), Answer::NOT_HERE);
    EXPECT_EQ(Orders::Learn(SlotAt(0), 0), Answer::NOT_HERE) << "it has no skills yet";
    SlotAt(0).myTower->unsellable = true;
    EXPECT_EQ(Orders::Sell(SlotAt(0)), Answer::LOCKED);
    data.purse.SetGold(10);
    EXPECT_EQ(Orders::Build(SlotAt(1), 0), Answer::TOO_DEAR);
    EXPECT_EQ(Orders::Upgrade(SlotAt(0), 0), Answer::TOO_DEAR);
    EXPECT_EQ(data.purse.Gold(), 10);
    EXPECT_EQ(Orders::CallWave(), Answer::DONE);
    EXPECT_EQ(Orders::CallWave(), Answer::NOT_NOW) << "the first one is still coming";
    EXPECT_EQ(data.plan.CurrentWave(), 1);
}

// Of towers and skills, in every line: so says the ring, and so it comes into the purse.
TEST(Orders, SellingGivesBackSeventyPercentOfAllThatWasSpent) {
    for (const bool hasUpgrade : {false, true}) {
        PlayerProfile::Forget();
        BattleRun run(39, 0.1f, 7, {1280, 720}, [&](BattleSetup& setup) {
            constexpr int kSaves = 3;
            setup.mode = GameMode::HERO_TRIAL;
            for (Upgrade& line : Profile<Progress>().towerUpgradesStarPurple) line.level = hasUpgrade ? kSaves : 0;
        });
        Purse& purse = run.Data().purse;
        for (int line = 0; line < 4; ++line) {
            SCOPED_TRACE(testing::Message() << line << hasUpgrade);
            constexpr int kAll = 100000;
            purse.SetGold(kAll);
            run.Data().plan.SetCurrentWave(0);
            ASSERT_EQ(Orders::Build(SlotAt(0), line), Answer::DONE);
            EXPECT_EQ(SlotAt(0).myTower->GetSellCost(), kAll - purse.Gold()) << "nothing has come yet";
            run.Data().plan.SetCurrentWave(1);
            for (int level = 0; level < 3; ++level) ASSERT_EQ(Orders::Upgrade(SlotAt(0), 0), Answer::DONE);
            for (int i = 0; i < 6; ++i) ASSERT_EQ(Orders::Learn(SlotAt(0), i % 2), Answer::DONE);

            const int spent = kAll - purse.Gold();
            const float comesBack = hasUpgrade ? 0.7f + 0.25f * 0.3f : 0.7f;
            SlotAt(0).OnPressed();
            constexpr int kSell = 5;
            const std::string price = TowerRing::Instance->myButton[kSell]->cost->Shown();
            BattleHud::Instance->CloseCurrentUI(true);
            ASSERT_EQ(Orders::Sell(SlotAt(0)), Answer::DONE);
            const int gained = purse.Gold() - (kAll - spent);
            EXPECT_NEAR(float(gained), float(spent) * comesBack, 1);
            EXPECT_EQ(price, "+" + std::to_string(gained));
        }
    }
    PlayerProfile::Forget();
}

TEST(Orders, SoldiersGatherWhereTheirTowerReaches) {
    PlayerProfile::Forget();
    BattleRun run(1, 0.1f, 7, {1280, 720}, {}, false);
    constexpr int kBarracks = 1;
    run.Data().purse.SetGold(1000);
    EXPECT_EQ(Orders::Gather(SlotAt(0), {}), Answer::NOT_HERE) << "nothing stands there";
    ASSERT_EQ(Orders::Build(SlotAt(0), kBarracks), Answer::DONE);
    const Vec3 near = SlotAt(0).defaultPos;
    EXPECT_EQ(Orders::Gather(SlotAt(0), near), Answer::DONE);
    EXPECT_EQ(Orders::Gather(SlotAt(0), near, true), Answer::NOT_HERE) << "it has no second troop";
    const auto distance = [&](const auto& slot) { return (slot->defaultPos - near).Length(); };
    const auto farthest = std::ranges::max_element(Battle::Now().map->Slots(), {}, distance);
    EXPECT_EQ(Orders::Gather(SlotAt(0), (*farthest)->defaultPos), Answer::NOT_HERE);
}

TEST(Orders, AHeroWaitsBetweenTwoSkillsWhoeverAsksHim) {
    PlayerProfile::Forget();
    BattleRun run(
        1, 0.1f, 7, {1280, 720}, [](BattleSetup&) { Profile<Progress>().GetHeroItem(0)->GetSkill(0)->level = 1; },
        false);
    BaseHero& hero = *HeroSpawner::GetHeroActive(0);
    Casts casts;
    BattleNews::HeroSkill.Add<&Casts::Count>(&casts);
    const float wait = hero.skillModule.GetSkillCurrent()->GetChargeRules().cooldown;
    ASSERT_GT(wait, 5);
    for (float time = 0; time < wait * 1.5f; time += 0.5f) {
        Orders::Cast(hero, hero.Position());
        run.Run(0.5f);
    }
    EXPECT_EQ(casts.number, 2);
}

// The pool of this map lies between its roads.
TEST(Orders, AHeroWhoWalksUpToCastStaysOutOfWaterAndTowers) {
    PlayerProfile::Forget();
    constexpr int kTavish = 12;
    BattleRun run(
        28, 0.1f, 7, {1280, 720},
        [](BattleSetup& battle) {
            battle.heroes = {kTavish};
            Profile<Progress>().GetHeroItem(kTavish)->GetSkill(0)->level = 1;
        },
        false);
    const BaseHeroSkillModule& skills = HeroSpawner::GetHeroActive(kTavish)->skillModule;
    const MapController& map = *Battle::Now().map;
    std::vector<Vec3> places;
    for (const auto& road : map.Layout().roads)
        for (size_t i = 0; i < road.size(); i += 5)
            if (map.IsWalkable(road[i])) places.push_back(OnGround(road[i]));
    ASSERT_GT(places.size(), 10u);
    for (const Vec3& hero : places)
        for (const Vec3& aim : places) {
            const Vec3 stand = skills.GetPointSkill(hero, aim);
            ASSERT_TRUE(map.IsWalkable(stand)) << stand.x << " " << stand.y;
            ASSERT_TRUE(skills.CheckUseSkillInRange(stand, aim)) << stand.x << " " << stand.y;
        }
}

// What his first lesson forbids him is over with it.
TEST(Orders, TowersUpgradedInTheFirstLessonCanBeSoldInTheNextBattle) {
    Settings settings;  // no earlier test has won this map
    PlayerProfile::Forget();
    BattleRun run(0, 0.1f, 7, {1280, 720}, [](BattleSetup&) { Profile<TutorialData>().InitData(); });
    const auto upgradeOne = [&] {
        run.Data().purse.SetGold(1000);
        ASSERT_EQ(Orders::Build(SlotAt(0), 1), Answer::DONE);
        ASSERT_EQ(Orders::Upgrade(SlotAt(0), 0), Answer::DONE);
    };
    upgradeOne();
    EXPECT_EQ(Orders::Sell(SlotAt(0)), Answer::LOCKED);
    ScreenStack::Instance().Reset(BattleSetup{.map = 1});
    run.Show(10);
    ASSERT_EQ(Battle::Now().setup.map, 1);
    upgradeOne();
    EXPECT_EQ(Orders::Sell(SlotAt(0)), Answer::DONE);
}

TEST(Orders, ATowerBuiltAfterAnUnsellableOneWasUpgradedCanBeSold) {
    PlayerProfile::Forget();
    BattleRun run(1, 0.1f, 7, {1280, 720}, {}, false);
    run.Data().purse.SetGold(1000);
    ASSERT_EQ(Orders::Build(SlotAt(0), 0), Answer::DONE);
    SlotAt(0).myTower->unsellable = true;
    ASSERT_EQ(Orders::Upgrade(SlotAt(0), 0), Answer::DONE);
    ASSERT_EQ(Orders::Build(SlotAt(1), 0), Answer::DONE);
    EXPECT_EQ(Orders::Sell(SlotAt(1)), Answer::DONE);
}
