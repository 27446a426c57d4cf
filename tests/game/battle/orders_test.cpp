#include "battle/rules/orders.h"
#include "battle/battle.h"

#include "battle/ground_position.h"
#include "battle/heroes/hero_spawner.h"
#include "battle_run.h"
#include "hud/tower_ring.h"
#include "hud/wave_buttons.h"
#include "picture/map_layout.h"
#include "player/progress.h"

#include <gtest/gtest.h>

using Orders::Result;

namespace {

TowerSlot& SlotAt(size_t place) { return *Battle::Current().map->Slots().at(place); }

// Plays by orders or by the buttons of the display, to compare both.
struct PlanPlayer {
    bool usesButtons;

    void PressTowerButton(size_t place, int button) const {
        SlotAt(place).OnPressed();
        TowerButton& option = *TowerRing::Instance->buttons[size_t(button)];
        for (int i = 0; i < 2 && option.IsActive(); ++i) option.PressButton();
        BattleHud::Instance->ClosePanel(true);
    }
    void Build(size_t place, int line) const {
        if (usesButtons) PressTowerButton(place, line);
        else Orders::Build(SlotAt(place), line);
    }
    void Upgrade(size_t place) const {
        constexpr int kUpgrade = 4;
        if (usesButtons) PressTowerButton(place, kUpgrade);
        else Orders::Upgrade(SlotAt(place), 0);
    }
    void CallWave() const {
        if (!usesButtons) return void(Orders::CallWave());
        StartWaveButton* button = WaveButtons::Instance->FindButton(0);
        if (!button->GetNode().IsActive()) return;
        for (int i = 0; i < 2; ++i) button->OnPressed();
    }
};

struct Outcome {
    int lives, gold, wave;
};

Outcome PlayPlan(bool taps) {
    PlayerProfile::Unload();
    BattleRun run(1, 0.1f, 7, {1280, 720}, {}, taps);
    const PlanPlayer player{taps};
    player.Build(0, 0);
    player.Build(1, 2);
    player.CallWave();
    for (int second = 0; second < 600 && !Battle::Current().IsDecided(); ++second) {
        run.Run(1);
        if (second % 20 == 5) player.Upgrade(size_t(second / 20 % 2));
        if (second % 20 == 15) player.Build(size_t(2 + second / 20 % 4), second / 20 % 4);
        if (second % 30 == 29) player.CallWave();
    }
    const Battle& data = run.CurrentBattle();
    return {data.resources.Lives(), data.resources.Gold(), data.plan.StartedWaves()};
}

struct CastCounter : Engine::Tracked {
    int count = 0;
    void OnCast(int) { ++count; }
};

}  // namespace

TEST(Orders, GiveTheSameBattleAsTaps) {
    const Outcome byOrders = PlayPlan(false), byTaps = PlayPlan(true);
    EXPECT_GT(byOrders.wave, 3);
    EXPECT_EQ(byOrders.lives, byTaps.lives);
    EXPECT_EQ(byOrders.gold, byTaps.gold);
    EXPECT_EQ(byOrders.wave, byTaps.wave);
}

TEST(Orders, AreRefusedWithoutSideEffects) {
    PlayerProfile::Unload();
    BattleRun run(1, 0.1f, 7, {1280, 720}, {}, false);
    Battle& data = run.CurrentBattle();
    data.resources.SetGold(1000);
    EXPECT_EQ(Orders::Upgrade(SlotAt(0), 0), Result::NOT_HERE);
    EXPECT_EQ(Orders::Sell(SlotAt(0)), Result::NOT_HERE);
    EXPECT_EQ(Orders::Build(SlotAt(0), 0), Result::DONE);
    EXPECT_EQ(Orders::Build(SlotAt(0), 0), Result::NOT_HERE) << "the slot has a tower";
    EXPECT_EQ(Orders::Upgrade(SlotAt(0), 7), Result::NOT_HERE);
    EXPECT_EQ(Orders::UpgradeSkill(SlotAt(0), 0), Result::NOT_HERE) << "the tower has no skills yet";
    SlotAt(0).myTower->isUnsellable = true;
    EXPECT_EQ(Orders::Sell(SlotAt(0)), Result::LOCKED);
    data.resources.SetGold(10);
    EXPECT_EQ(Orders::Build(SlotAt(1), 0), Result::TOO_EXPENSIVE);
    EXPECT_EQ(Orders::Upgrade(SlotAt(0), 0), Result::TOO_EXPENSIVE);
    EXPECT_EQ(data.resources.Gold(), 10);
    EXPECT_EQ(Orders::CallWave(), Result::DONE);
    EXPECT_EQ(Orders::CallWave(), Result::NOT_NOW) << "the first wave is still coming in";
    EXPECT_EQ(data.plan.StartedWaves(), 1);
}

// The refund includes skills. The ring must show the same amount that the player gets.
TEST(Orders, SellingRefundsSeventyPercentOfTheTotalCost) {
    for (const bool hasUpgrade : {false, true}) {
        PlayerProfile::Unload();
        BattleRun run(39, 0.1f, 7, {1280, 720}, [&](BattleSetup& setup) {
            constexpr int kSaves = 3;
            setup.mode = GameMode::HERO_TRIAL;
            for (Upgrade& line : Profile<Progress>().purpleTowerUpgrades) line.level = hasUpgrade ? kSaves : 0;
        });
        BattleResources& purse = run.CurrentBattle().resources;
        for (int line = 0; line < 4; ++line) {
            SCOPED_TRACE(testing::Message() << line << hasUpgrade);
            constexpr int kAll = 100000;
            purse.SetGold(kAll);
            run.CurrentBattle().plan.SetStartedWaves(0);
            ASSERT_EQ(Orders::Build(SlotAt(0), line), Result::DONE);
            EXPECT_EQ(SlotAt(0).myTower->GetSellCost(), kAll - purse.Gold())
                << "the refund is full before the first wave";
            run.CurrentBattle().plan.SetStartedWaves(1);
            for (int level = 0; level < 3; ++level) ASSERT_EQ(Orders::Upgrade(SlotAt(0), 0), Result::DONE);
            for (int i = 0; i < 6; ++i) ASSERT_EQ(Orders::UpgradeSkill(SlotAt(0), i % 2), Result::DONE);

            const int spent = kAll - purse.Gold();
            const float refundShare = hasUpgrade ? 0.7f + 0.25f * 0.3f : 0.7f;
            SlotAt(0).OnPressed();
            constexpr int kSell = 5;
            const std::string price = TowerRing::Instance->buttons[kSell]->cost->ShownText();
            BattleHud::Instance->ClosePanel(true);
            ASSERT_EQ(Orders::Sell(SlotAt(0)), Result::DONE);
            const int refund = purse.Gold() - (kAll - spent);
            EXPECT_NEAR(float(refund), float(spent) * refundShare, 1);
            EXPECT_EQ(price, "+" + std::to_string(refund));
        }
    }
    PlayerProfile::Unload();
}

TEST(Orders, RallyPointsMustBeInRange) {
    PlayerProfile::Unload();
    BattleRun run(1, 0.1f, 7, {1280, 720}, {}, false);
    constexpr int kBarracks = 1;
    run.CurrentBattle().resources.SetGold(1000);
    EXPECT_EQ(Orders::SetRallyPoint(SlotAt(0), {}), Result::NOT_HERE) << "the slot is empty";
    ASSERT_EQ(Orders::Build(SlotAt(0), kBarracks), Result::DONE);
    const Vec3 near = SlotAt(0).defaultRallyPoint;
    EXPECT_EQ(Orders::SetRallyPoint(SlotAt(0), near), Result::DONE);
    EXPECT_EQ(Orders::SetRallyPoint(SlotAt(0), near, true), Result::NOT_HERE) << "the tower has no second troop";
    const auto distance = [&](const auto& slot) { return (slot->defaultRallyPoint - near).Length(); };
    const auto farthest = std::ranges::max_element(Battle::Current().map->Slots(), {}, distance);
    EXPECT_EQ(Orders::SetRallyPoint(SlotAt(0), (*farthest)->defaultRallyPoint), Result::NOT_HERE);
}

TEST(Orders, HeroSkillsHaveACooldownForOrders) {
    PlayerProfile::Unload();
    BattleRun run(
        1, 0.1f, 7, {1280, 720}, [](BattleSetup&) { Profile<Progress>().GetHeroItem(0)->GetSkill(0)->level = 1; },
        false);
    BaseHero& hero = *HeroSpawner::FindActiveHero(0);
    CastCounter casts;
    BattleEvents::HeroSkillCast.Add<&CastCounter::OnCast>(&casts);
    const float wait = hero.skillModule.PlayerSkill()->GetChargeRules().cooldown;
    ASSERT_GT(wait, 5);
    for (float time = 0; time < wait * 1.5f; time += 0.5f) {
        Orders::CastSkill(hero, hero.Position());
        run.Run(0.5f);
    }
    EXPECT_EQ(casts.count, 2);
}

// On this map a pool lies between the roads.
TEST(Orders, HeroesStopOnWalkableGroundToCast) {
    PlayerProfile::Unload();
    constexpr int kTavish = 12;
    BattleRun run(
        28, 0.1f, 7, {1280, 720},
        [](BattleSetup& battle) {
            battle.heroes = {kTavish};
            Profile<Progress>().GetHeroItem(kTavish)->GetSkill(0)->level = 1;
        },
        false);
    const BaseHeroSkillModule& skills = HeroSpawner::FindActiveHero(kTavish)->skillModule;
    const MapController& map = *Battle::Current().map;
    std::vector<Vec3> places;
    for (const auto& road : map.Layout().roads)
        for (size_t i = 0; i < road.size(); i += 5)
            if (map.IsWalkable(road[i])) places.push_back(GroundPosition(road[i]));
    ASSERT_GT(places.size(), 10u);
    for (const Vec3& hero : places)
        for (const Vec3& aim : places) {
            const Vec3 stand = skills.CastPosition(hero, aim);
            ASSERT_TRUE(map.IsWalkable(stand)) << stand.x << " " << stand.y;
            ASSERT_TRUE(skills.IsInSkillRange(stand, aim)) << stand.x << " " << stand.y;
        }
}

// The first lesson forbids selling towers. This must end with the lesson.
TEST(Orders, TowersUpgradedInTheFirstLessonCanBeSoldInTheNextBattle) {
    LocalStorage settings;  // no earlier test has won this map
    PlayerProfile::Unload();
    BattleRun run(0, 0.1f, 7, {1280, 720}, [](BattleSetup&) { Profile<TutorialData>().InitData(); });
    const auto upgradeOne = [&] {
        run.CurrentBattle().resources.SetGold(1000);
        ASSERT_EQ(Orders::Build(SlotAt(0), 1), Result::DONE);
        ASSERT_EQ(Orders::Upgrade(SlotAt(0), 0), Result::DONE);
    };
    upgradeOne();
    EXPECT_EQ(Orders::Sell(SlotAt(0)), Result::LOCKED);
    ScreenStack::Instance().ReopenMain(BattleSetup{.mapId = 1});
    run.RunScreens(10);
    ASSERT_EQ(Battle::Current().setup.mapId, 1);
    upgradeOne();
    EXPECT_EQ(Orders::Sell(SlotAt(0)), Result::DONE);
}

TEST(Orders, ATowerBuiltAfterAnUnsellableOneWasUpgradedCanBeSold) {
    PlayerProfile::Unload();
    BattleRun run(1, 0.1f, 7, {1280, 720}, {}, false);
    run.CurrentBattle().resources.SetGold(1000);
    ASSERT_EQ(Orders::Build(SlotAt(0), 0), Result::DONE);
    SlotAt(0).myTower->isUnsellable = true;
    ASSERT_EQ(Orders::Upgrade(SlotAt(0), 0), Result::DONE);
    ASSERT_EQ(Orders::Build(SlotAt(1), 0), Result::DONE);
    EXPECT_EQ(Orders::Sell(SlotAt(1)), Result::DONE);
}
