#include "battle/battle.h"
#include "battle/conduct/orders.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/towers/barrack_tower.h"
#include "battle_run.h"
#include "hud/battle_hud.h"
#include "hud/inventory_button.h"
#include "hud/skill_button.h"
#include "hud/tower_ring.h"
#include "picture/camera.h"
#include "player/progress.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <sstream>

namespace {

constexpr float kFrame = 0.05f;

// A battle before its first wave, and somebody who taps faster than he looks.
struct HastyBattle {
    Settings settings;
    BattleRun run;

    explicit HastyBattle(int map, Vec2 screen = {320, 180})
        : run(map, kFrame, 7, screen, [](BattleSetup& battle) {
              battle.heroes = {0, 5, 3};
              for (const int id : battle.heroes)
                  for (int skill = 0; skill < 4; ++skill)
                      Profile<Progress>().GetHeroItem(id)->GetSkill(skill)->level = 3;
              for (int id = 0; id < 5; ++id) Profile<Progress>().GetItem(id)->quantity = 5;
          }) {
        ScreenStack::Instance().BackToScreen();  // new towers may have been announced
        run.Data().purse.SetGold(5000);
        Wait(1);
    }
    ~HastyBattle() { PlayerProfile::Forget(); }

    void Wait(float seconds) {
        for (int frames = int(std::lround(seconds / kFrame)); frames > 0; --frames) run.program.Frame(kFrame);
    }
    void Tap(Vec2 pixel) {
        const Vec2 screen = Ui::Get().Pixels();
        SDL_Event event{};
        event.tfinger.fingerId = 1;
        event.tfinger.x = pixel.x / screen.x, event.tfinger.y = pixel.y / screen.y;
        event.type = SDL_FINGERDOWN, Ui::Get().input.Handle(event);
        Wait(kFrame);
        event.type = SDL_FINGERUP, Ui::Get().input.Handle(event);
    }
    void Tap(Vec2 pixel, int times, float pause) {
        for (int i = 0; i < times; ++i) Tap(pixel), Wait(pause);
    }
    // What he can lose.
    std::string Owned() const {
        std::ostringstream all;
        all << "gold " << Battle::Now().purse.Gold() << ", towers";
        for (const TowerPointController* slot : Battle::Now().map->Slots()) {
            const BaseTower* tower = slot->myTower;
            if (!tower || !tower->canAttack) continue;  // not one that is only shown
            all << " " << slot->GetNode().name << ":" << tower->id << tower->level << tower->branch;
            for (const LearntSkill& skill : tower->mySkills) all << "+" << skill.level;
            if (const auto* barracks = tower->As<BarrackTower>())
                all << "@" << barracks->barrackRallyModule.rallyPoint.x;
        }
        return all.str();
    }
    static std::string Items() {
        std::string all;
        for (int id = 0; id < 5; ++id) all += std::to_string(Profile<Progress>().GetItem(id)->quantity) + " ";
        return all;
    }
};

}  // namespace

// At the screen's edges the ring moves inwards, and one of its buttons comes to lie under the finger.
TEST(ImpatientFinger, BuildsSellsAndTrainsNothingByThreeTapsOnAPlace) {
    HastyBattle battle(5);
    Camera& camera = *Camera::Main();
    camera.SetZoom(camera.closest, Ui::Get().Pixels() * 0.5f);
    TowerPointController& slot = *Battle::Now().map->Slots()[3];
    const Vec2 screen = Ui::Get().Pixels();
    int count = 0;
    for (const int level : {-1, 0, 3}) {
        if (level >= 0) slot.myTower = nullptr, BattleRun::Build(3, 1, level);
        const std::string before = battle.Owned();
        for (const Vec2 side :
             {Vec2{0.06f, 0.5f}, {0.94f, 0.5f}, {0.4f, 0.1f}, {0.6f, 0.9f}, {0.08f, 0.1f}, {0.9f, 0.2f}})
            for (const float pause : {0.05f, 0.25f, 0.55f}) {
                const Vec2 wish = camera.ToScene({side.x * screen.x, side.y * screen.y});
                camera.MoveTo(Vec2(camera.GetNode().Position()) + Vec2(slot.GetNode().Position()) - wish);
                const Vec2 pixel = camera.ToScreen(slot.GetNode().Position());
                battle.Tap(pixel, 1, 0.05f);
                const Node* under = Ui::Get().At(pixel);
                count += under && under->GetInParents<TowerRing>();
                battle.Tap(pixel, 2, pause);
                EXPECT_EQ(battle.Owned(), before)
                    << "level " << level << " at " << pixel.x << " " << pixel.y << ", every " << pause << " s";
                BattleHud::Instance->CloseCurrentUI(true);
                battle.Wait(0.8f);
            }
    }
    EXPECT_GT(count, 10) << "a button lay there";
}

// The first press tells what the second one does; after that something else may lie there.
TEST(ImpatientFinger, DoesNoMoreOnTheRingThanTwoPresses) {
    HastyBattle battle(5);
    TowerPointController& slot = *Battle::Now().map->Slots()[3];
    const auto after = [&](int level, const std::string& option, int taps, float pause) {
        if (slot.myTower) Orders::Sell(slot);
        if (level >= 0) BattleRun::Build(3, 1, level);
        battle.run.Data().purse.SetGold(5000);
        slot.OnPressed();
        battle.Wait(1);
        battle.Tap(Layout::FrameOf(*Battle::Scene()->Find(option)).Middle(), taps, pause);
        battle.Wait(1);
        BattleHud::Instance->CloseCurrentUI(true);
        return battle.Owned();
    };
    for (const auto& [level, option] : {std::pair(-1, "Option_1"), {0, "Option_4"}, {0, "Option_5"}, {3, "Option_0"}}) {
        const std::string meant = after(level, option, 2, 1), once = after(level, option, 1, 1);
        EXPECT_NE(meant, once) << option;
        for (const float pause : {0.05f, 0.25f, 0.55f})
            EXPECT_EQ(after(level, option, 4, pause), meant) << option << " of level " << level << ", every " << pause;
    }
    const std::string unsent = after(0, "Option_3", 1, 1);
    for (const float pause : {0.05f, 0.25f}) EXPECT_EQ(after(0, "Option_3", 3, pause), unsent) << "the troop stays";
}

TEST(ImpatientFinger, SendsAHeroWithoutTheItemThatWasChosenBefore) {
    HastyBattle battle(0);
    InventoryButton& bag = *InventoryButton::Instance;
    bag.ShowButton(), bag.OnPressed();
    const BaseHero& hero = *HeroSpawner::GetHeroActive(0);
    const std::string before = battle.Items();
    bag.myItemButton[0]->OnPressed();
    battle.Tap(Layout::FrameOf(*Battle::Scene()->Find("Hero_0")).Middle(), 1, 0.1f);
    const Vec3 place = Battle::Now().map->NearestOnRoad(hero.Position() + Vec3{-1.5f, 0, 0});
    battle.Tap(Camera::Main()->ToScreen(place), 1, 0.2f);
    EXPECT_EQ(battle.Items(), before);
    EXPECT_NEAR(hero.movementModule->nextPoint.x, place.x, 0.3f);
}

TEST(ImpatientFinger, FindsTheRingThatItOpenedWhileOttolineReads) {
    HastyBattle battle(5);
    SkillButton& skill = *Battle::Scene()->Find("Hero_1")->GetInChildren<SkillButton>();
    const BaseHero& ottoline = *HeroSpawner::GetHeroActive(5);
    const int charges = ottoline.skillModule.charges.Count();
    skill.OnPressed();
    battle.Tap(Camera::Main()->ToScreen(ottoline.Position() + Vec3{-1, 0, 0}), 1, 0.3f);
    ASSERT_EQ(ottoline.skillModule.charges.Count(), charges - 1);
    Battle::Now().map->Slots()[3]->OnPressed();
    battle.Wait(3);
    EXPECT_TRUE(TowerRing::Instance->IsActive());
    EXPECT_FALSE(skill.CheckIsSelect());
    EXPECT_NE(ottoline.myState, HeroState::SKILL) << "she closes her book";
}

// The bag opens by itself, perhaps under a finger that is on its way.
TEST(ImpatientFinger, TakesNothingFromABagThatHasJustOpened) {
    HastyBattle battle(5);
    BattleNews::NewWaveStarted.Raise(0);
    battle.Wait(0.1f);
    const Vec2 item = Layout::FrameOf(*Battle::Scene()->Find("Item_0")).Middle();
    ASSERT_TRUE(InventoryButton::Instance->itemBar->IsActive());
    battle.Tap(item, 1, 0.1f);
    EXPECT_NE(BattleHud::Instance->MyUIState(), UI_STATE::TARGET);
    battle.Wait(0.6f);
    battle.Tap(item, 1, 0.1f);
    EXPECT_EQ(BattleHud::Instance->MyUIState(), UI_STATE::TARGET);
}
