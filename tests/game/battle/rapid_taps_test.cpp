#include "../random_seeds.h"
#include "../videos/instant_videos.h"
#include "../watch/battle_watcher.h"
#include "battle/battle.h"
#include "battle/camera_controller.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/rules/orders.h"
#include "battle/towers/barrack_tower.h"
#include "battle_run.h"
#include "checked_touches.h"
#include "hud/battle_hud.h"
#include "hud/buy_back_hero.h"
#include "hud/hero_button.h"
#include "hud/inventory_button.h"
#include "hud/new_enemy_scene.h"
#include "hud/skill_button.h"
#include "hud/start_wave_button.h"
#include "hud/tower_ring.h"
#include "hud/wave_buttons.h"
#include "picture/camera.h"
#include "player/money.h"
#include "player/progress.h"

#include <gtest/gtest.h>

#include <random>
#include <sstream>

namespace {

constexpr float kFrame = 0.05f;

// A battle before its first wave, with taps that come faster than a player can react.
struct RapidTapBattle {
    LocalStorage settings;
    BattleRun run;
    TouchSimulator touches{[this](float seconds) { RunFrames(seconds); }};

    explicit RapidTapBattle(int map, Vec2 screen = {320, 180})
        : run(map, kFrame, 7, screen, [](BattleSetup& battle) {
              battle.heroes = {0, 5, 3};
              for (const int id : battle.heroes)
                  for (int skill = 0; skill < 4; ++skill)
                      Profile<Progress>().GetHeroItem(id)->GetSkill(skill)->level = 3;
              for (int id = 0; id < 5; ++id) Profile<Progress>().GetPowerItem(id)->quantity = 5;
          }) {
        ScreenStack::Instance().BackToMain();  // closes announcements of new towers
        run.CurrentBattle().resources.SetGold(5000);
        RunFrames(1);
    }
    ~RapidTapBattle() { PlayerProfile::Unload(); }

    void RunFrames(float seconds) {
        for (int frames = int(std::lround(seconds / kFrame)); frames > 0; --frames) run.program.RunFrame(kFrame);
    }
    void TapRepeatedly(Vec2 pixel, int times, float pause) {
        for (int i = 0; i < times; ++i) touches.Tap(pixel), RunFrames(pause);
    }
    // The gold and the towers, to check that taps have changed nothing.
    std::string DescribeOwned() const {
        std::ostringstream all;
        all << "gold " << Battle::Current().resources.Gold() << ", towers";
        for (const TowerSlot* slot : Battle::Current().map->Slots()) {
            const BaseTower* tower = slot->myTower;
            if (!tower || !tower->canAttack) continue;  // a preview
            all << " " << slot->GetNode().name << ":" << tower->id << tower->level << tower->branch;
            for (const UnitSkill& skill : tower->mySkills) all << "+" << skill.level;
            if (const auto* barracks = tower->As<BarrackTower>())
                all << "@" << barracks->barrackRallyModule.rallyPoint.x;
        }
        return all.str();
    }
    static std::string DescribeItems() {
        std::string all;
        for (int id = 0; id < 5; ++id) all += std::to_string(Profile<Progress>().GetPowerItem(id)->quantity) + " ";
        return all;
    }
};

}  // namespace

// Near the edges of the screen the ring moves inwards, so that one of its buttons may lie under the finger.
TEST(RapidTaps, BuyAndSellNothingOnTowerSlots) {
    RapidTapBattle battle(5);
    Camera& camera = *Camera::Main();
    camera.SetZoom(camera.maxZoom, Ui::Get().Pixels() * 0.5f);
    TowerSlot& slot = *Battle::Current().map->Slots()[3];
    const Vec2 screen = Ui::Get().Pixels();
    int count = 0;
    for (const int level : {-1, 0, 3}) {
        if (level >= 0) slot.myTower = nullptr, BattleRun::BuildTower(3, 1, level);
        const std::string before = battle.DescribeOwned();
        for (const Vec2 side :
             {Vec2{0.06f, 0.5f}, {0.94f, 0.5f}, {0.4f, 0.1f}, {0.6f, 0.9f}, {0.08f, 0.1f}, {0.9f, 0.2f}})
            for (const float pause : {0.05f, 0.25f}) {
                const Vec2 corner = camera.ToScene({side.x * screen.x, side.y * screen.y});
                camera.MoveTo(Vec2(camera.GetNode().Position()) + Vec2(slot.GetNode().Position()) - corner);
                const Vec2 pixel = camera.ToScreen(slot.GetNode().Position());
                battle.TapRepeatedly(pixel, 1, 0.05f);
                const Node* under = Ui::Get().FindNodeAt(pixel);
                count += under && under->GetInParents<TowerRing>();
                battle.TapRepeatedly(pixel, 4, pause);
                EXPECT_EQ(battle.DescribeOwned(), before)
                    << "level " << level << " at " << pixel.x << " " << pixel.y << ", every " << pause << " s";
                BattleHud::Instance->ClosePanel(true);
                battle.RunFrames(0.8f);
            }
    }
    EXPECT_GT(count, 0) << "a ring button lay under the finger at least once";
}

// The first press on an option explains it, and the second carries it out. Further presses at the same place must not
// hit the option that may appear there next.
TEST(RapidTaps, DoNoMoreOnTheRingThanTwoTaps) {
    RapidTapBattle battle(5);
    TowerSlot& slot = *Battle::Current().map->Slots()[3];
    const auto after = [&](int level, const std::string& option, int taps, float pause) {
        if (slot.myTower) Orders::Sell(slot);
        if (level >= 0) BattleRun::BuildTower(3, 1, level);
        battle.run.CurrentBattle().resources.SetGold(5000);
        slot.OnPressed();
        battle.RunFrames(1);
        battle.TapRepeatedly(Layout::FrameOf(*Battle::RootNode()->Find(option)).Middle(), taps, pause);
        battle.RunFrames(1);
        BattleHud::Instance->ClosePanel(true);
        return battle.DescribeOwned();
    };
    for (const auto& [level, option] : {std::pair(-1, "Option_1"), {0, "Option_4"}, {0, "Option_5"}, {3, "Option_0"}}) {
        const std::string meant = after(level, option, 2, 1), once = after(level, option, 1, 1);
        EXPECT_NE(meant, once) << option;
        for (const float pause : {0.05f, 0.25f})
            EXPECT_EQ(after(level, option, 4, pause), meant) << option << " of level " << level << ", every " << pause;
    }
    const std::string unsent = after(0, "Option_3", 1, 1);
    for (const float pause : {0.05f, 0.25f}) EXPECT_EQ(after(0, "Option_3", 3, pause), unsent) << "the troop stays";
}

TEST(RapidTaps, SelectingAHeroCancelsTheSelectedItem) {
    RapidTapBattle battle(0);
    InventoryButton& bag = *InventoryButton::Instance;
    bag.AllowOpening(), bag.OnPressed();
    const BaseHero& hero = *HeroSpawner::FindActiveHero(0);
    const std::string before = battle.DescribeItems();
    bag.itemButtons[0]->OnPressed();
    battle.TapRepeatedly(Layout::FrameOf(*Battle::RootNode()->Find("Hero_0")).Middle(), 1, 0.1f);
    const Vec3 place = Battle::Current().map->NearestOnRoad(hero.Position() + Vec3{-1.5f, 0, 0});
    battle.TapRepeatedly(Camera::Main()->ToScreen(place), 1, 0.2f);
    EXPECT_EQ(battle.DescribeItems(), before);
    EXPECT_NEAR(hero.movementModule->destination.x, place.x, 0.3f);
}

TEST(RapidTaps, TowerRingsStayOpenWhenOttolineAimsAgain) {
    RapidTapBattle battle(5);
    SkillButton& skill = *Battle::RootNode()->Find("Hero_1")->GetInChildren<SkillButton>();
    const BaseHero& ottoline = *HeroSpawner::FindActiveHero(5);
    const int charges = ottoline.skillModule.charges.Count();
    skill.OnPressed();
    battle.TapRepeatedly(Camera::Main()->ToScreen(ottoline.Position() + Vec3{-1, 0, 0}), 1, 0.3f);
    ASSERT_EQ(ottoline.skillModule.charges.Count(), charges - 1);
    Battle::Current().map->Slots()[3]->OnPressed();
    battle.RunFrames(3);
    EXPECT_TRUE(TowerRing::Instance->IsActive());
    EXPECT_FALSE(skill.IsSelected());
    EXPECT_NE(ottoline.myState, HeroState::SKILL) << "Ottoline stops casting";
}

// Ottoline aims again by herself a second after each cast. A tap that was not meant as a cast must not use a charge.
TEST(RapidTaps, CastOttolinesNextChargeOnlyOnceTheAimIsVisible) {
    RapidTapBattle battle(5);
    SkillButton& skill = *Battle::RootNode()->Find("Hero_1")->GetInChildren<SkillButton>();
    const BaseHero& ottoline = *HeroSpawner::FindActiveHero(5);
    const Vec2 place =
        Camera::Main()->ToScreen(Battle::Current().map->NearestOnRoad(ottoline.Position() + Vec3{-3, 0, 0}));
    const auto charges = [&] { return ottoline.skillModule.charges.Count(); };
    const auto awaitAim = [&] {
        for (int i = 0; i < 40 && !skill.IsSelected(); ++i) battle.RunFrames(kFrame);
        ASSERT_TRUE(skill.IsSelected());
    };
    const int all = charges();
    skill.OnPressed();
    battle.TapRepeatedly(place, 1, 0.1f);
    ASSERT_EQ(charges(), all - 1);
    awaitAim();
    battle.TapRepeatedly(place, 1, 0.1f);
    EXPECT_EQ(charges(), all - 1) << "the player had no time to see the new aim";
    battle.RunFrames(0.4f);
    EXPECT_TRUE(skill.IsSelected());
    battle.TapRepeatedly(place, 1, 0.1f);
    ASSERT_EQ(charges(), all - 2) << "this tap is intended";

    BattleEvents::UnitInspected.Raise();  // as if the player had tapped an enemy next
    awaitAim();
    battle.TapRepeatedly(CentreOf(skill), 1, 0.1f);
    EXPECT_TRUE(skill.IsSelected()) << "the tap was meant to start aiming, not to stop it";
    battle.RunFrames(0.3f);
    battle.TapRepeatedly(place, 1, 0.1f);
    EXPECT_EQ(charges(), all - 3);
}

// The bag opens by itself, perhaps just where the player is about to tap.
TEST(RapidTaps, SelectNothingInABagThatHasJustOpened) {
    RapidTapBattle battle(5);
    BattleEvents::NewWaveStarted.Raise(0);
    battle.RunFrames(0.1f);
    const Vec2 item = Layout::FrameOf(*Battle::RootNode()->Find("Item_0")).Middle();
    ASSERT_TRUE(InventoryButton::Instance->itemBar->IsActive());
    battle.TapRepeatedly(item, 1, 0.1f);
    EXPECT_NE(BattleHud::Instance->UIState(), UI_STATE::TARGET);
    battle.RunFrames(0.6f);
    battle.TapRepeatedly(item, 1, 0.1f);
    EXPECT_EQ(BattleHud::Instance->UIState(), UI_STATE::TARGET);
}

TEST(RapidTaps, CallNoWaveWithAButtonThatHasJustAppeared) {
    RapidTapBattle battle(5);
    StartWaveButton& button = *WaveButtons::Instance->FindButton(0);
    const Vec2 place = button.ScreenPosition();
    button.Hide(), battle.RunFrames(1), button.GetNode().SetActive(true), button.Show(0);
    battle.TapRepeatedly(place, 2, 0.1f);
    EXPECT_EQ(Battle::Current().plan.StartedWaves(), 0);
    battle.RunFrames(1), battle.TapRepeatedly(place, 2, 0.1f);
    EXPECT_EQ(Battle::Current().plan.StartedWaves(), 1);
}

namespace {

// Taps rapidly at random places of a random battle, while random parts of the display are open.
class RandomRapidTaps {
public:
    explicit RandomRapidTaps(unsigned seed)
        : m_random(seed),
          m_run(Roll(40), kFrame, seed, PickOne<Vec2>({{320, 180}, {400, 180}, {240, 180}, {288, 180}}),
                [this](BattleSetup& battle) { PrepareBattle(battle); }) {
        SetDrawingEnabled(m_run.program.renderer, false);
        BattleWatcher::Start();
        AdService::current = std::make_unique<InstantVideos>();
        Battle::Current().mapWaves.forbiddenTowers.clear();
        for (size_t slot = 0; slot < Battle::Current().map->Slots().size(); ++slot)
            if (const int level = Roll(5); level < 4)
                BattleRun::BuildTower(slot, Roll(4), level, level == 3 ? Roll(3) : 0);
        Battle::Current().resources.maxLives = 1000, Battle::Current().resources.SetLives(1000);
        if (Roll(4) == 0) EnableBuyBack();
        if (Roll(2)) m_run.CallWave();
    }
    ~RandomRapidTaps() {
        AdService::current.reset();
        PlayerProfile::Unload();
    }

    // Returns the first action that the player cannot have intended, or an empty text.
    std::string Run(int steps) {
        const Ref<Battle> battle = &Battle::Current();
        for (int i = 0; i < steps && battle && m_touches.violation.empty(); ++i) {
            ResetDisplay();
            if (!battle) break;
            if (i == steps - 3) battle->setup.mode = GameMode::CAMPAIGN, battle->Decide(Roll(2));
            if (!battle->IsDecided()) EnterRandomState();
            RunFrames(1);
            TapRapidly();
            RunFrames(0.5f);
        }
        return m_touches.violation.empty() ? ""
                                           : m_touches.violation + " (" + m_state + ", pressed " + m_gestureName + ")";
    }

private:
    int Roll(int below) { return int(m_random() % unsigned(below)); }
    template<class T>
    T PickOne(const std::vector<T>& all) {
        return all[size_t(Roll(int(all.size())))];
    }
    template<class T>
    std::vector<T*> FindActive() {
        std::vector<T*> all;
        World::Get().Root().GetAll(all);
        std::erase_if(all, [](const T* one) { return !one->IsActive(); });
        return all;
    }
    void RunFrames(float seconds) {
        for (int frames = int(std::lround(seconds / kFrame)); frames > 0; --frames) m_run.program.RunFrame(kFrame);
    }

    void PrepareBattle(BattleSetup& battle) {
        battle.difficulty = DifficultyType(Roll(3));
        battle.heroes.clear();
        if (Roll(3) == 0) battle.heroes = {int(HeroType::Ottoline)};  // aims again by herself
        while (battle.heroes.size() < 3)
            if (const int id = Roll(14); id != int(HeroType::Cobble) && !std::ranges::count(battle.heroes, id))
                battle.heroes.push_back(id);
        for (const int id : battle.heroes)
            for (int skill = 0; skill < 4; ++skill) Profile<Progress>().GetHeroItem(id)->GetSkill(skill)->level = 3;
        Profile<Money>().SetCrystals(1000);
    }

    // Lets the player buy heroes back, as in the cup. The cup itself needs a server.
    void EnableBuyBack() {
        Battle::Current().setup.mode = GameMode::TOURNAMENT;
        for (int i = 0; i < 3; ++i) {
            const Node& button = *Battle::RootNode()->Find("BuyBack_" + std::to_string(i));
            Instantiate(*button.Get<BuyBackHero>(), button.Parent()).GetNode().SetActive(true);
        }
    }

    // Closes all screens and panels, and gives the player gold and items.
    void ResetDisplay() {
        ScreenStack::Instance().BackToMain();
        RunFrames(1);
        if (!Battle::Exists() || !BattleHud::Instance) return;
        BattleHud::Instance->ClosePanel(true);
        Battle::Current().resources.SetGold(20000);
        for (int id = 0; id < 5; ++id) Profile<Progress>().GetPowerItem(id)->quantity = Roll(4);
        // Else the buttons show the new stock later, as if an item had run out by itself.
        for (ItemButton* button : InventoryButton::Instance->itemButtons) button->Refresh();
        Camera& camera = *Camera::Main();
        if (CameraController::Instance->cameraState != CAMERA_STATE::FREE) return;
        camera.SetZoom(camera.minZoom + (camera.maxZoom - camera.minZoom) * float(Roll(5)) / 4,
                       Ui::Get().Pixels() * 0.5f);
        camera.MoveTo({float(Roll(20) - 10), float(Roll(12) - 6)});
    }

    void EnterState(const char* state, const std::function<void()>& open) { m_state = state, open(); }
    void EnterRandomState() {
        TowerSlot& slot = *PickOne(Battle::Current().map->Slots());
        const auto press = [this]<class Part>(Part*) {
            if (const std::vector<Part*> all = FindActive<Part>(); !all.empty()) PickOne(all)->OnPressed();
        };
        switch (Roll(11)) {
            case 0:
                return EnterState("the ring", [&] { slot.OnPressed(); });
            case 1:
                return EnterState("a troop to send", [&] {
                    slot.OnPressed();
                    auto& option = *Battle::RootNode()->Find(Roll(2) ? "Option_3" : "Option_2")->Get<TowerButton>();
                    if (option.IsActive()) option.PressButton();
                });
            case 2:
                return EnterState("a hero", [&] { press((HeroButton*)nullptr); });
            case 3:
                return EnterState("a hero's skill", [&] { press((SkillButton*)nullptr); });
            case 4:
                return EnterState("the bag", [&] { OpenBag(); });
            case 5:
                return EnterState("an item", [&] { OpenBag(), press((ItemButton*)nullptr); });
            case 6:
                return EnterState("a wave", [&] { press((StartWaveButton*)nullptr); });
            case 7:
                return EnterState("the pause", [&] { ScreenStack::Instance().PopUp("PausePopupScene"); });
            case 8:
                return EnterState("a notice", [&] { ScreenStack::Instance().PopUp(NewEnemy{Roll(30)}); });
            case 9:
                return EnterState("a fallen hero", [&] {
                    const std::vector<BaseHero*> heroes = HeroSpawner::LivingHeroes();
                    if (!heroes.empty()) PickOne(heroes)->ReceiveAttack({1e13f, DamageType::KO, AttackType::MELEE});
                });
            default:
                m_state = "nothing open";
        }
    }
    static void OpenBag() {
        InventoryButton& bag = *InventoryButton::Instance;
        bag.AllowOpening();
        if (!bag.itemBar->IsActive()) bag.OnPressed();
    }

    // Mostly where something can be tapped, or could be a moment ago.
    Vec2 RandomTapPosition() {
        std::vector<Vec2> places;
        for (const Touchable* one : TouchableWidgets<Touchable>()) places.push_back(CentreOf(*one));
        if (Battle::Exists() && Battle::Current().map && Camera::Main())
            for (const auto& slot : Battle::Current().map->Slots())
                places.push_back(Camera::Main()->ToScreen(slot->GetNode().Position()));
        const Vec2 screen = Ui::Get().Pixels();
        places.push_back({float(Roll(int(screen.x))), float(Roll(int(screen.y)))});
        std::erase_if(places, [&](Vec2 at) { return at.x < 0 || at.y < 0 || at.x >= screen.x || at.y >= screen.y; });
        if (!m_lastPositions.empty() && Roll(3) == 0) return PickOne(m_lastPositions);
        m_lastPositions.push_back(PickOne(places));
        return m_lastPositions.back();
    }
    void TapRapidly() {
        const Vec2 at = RandomTapPosition();
        if (Roll(3) == 0) m_touches.WaitForChangeAt(at, 3);
        const int gesture = Roll(int(std::size(TouchSimulator::kRapidGestures)) + 1);
        const TapGesture& chosen = gesture < int(std::size(TouchSimulator::kRapidGestures))
                                       ? TouchSimulator::kRapidGestures[gesture]
                                       : TouchSimulator::kDraggedOff;
        m_gestureName = chosen.name;
        m_touches.PerformGesture(at, chosen);
        if (Roll(2))
            m_touches.PerformGesture(
                Roll(2) ? at : RandomTapPosition(),
                PickOne<TapGesture>({TouchSimulator::kRapidGestures[1], TouchSimulator::kRapidGestures[2]}));
    }

    std::mt19937 m_random;
    LocalStorage m_settings;
    BattleRun m_run;
    CheckedTouches m_touches{[this](float seconds) { RunFrames(seconds); }};
    std::vector<Vec2> m_lastPositions;
    std::string m_state, m_gestureName;
};

}  // namespace

TEST(RapidTaps, CauseOnlyVisibleActionsInRandomBattles) {
    RunRandomSeeds(2, [](unsigned seed) { EXPECT_EQ(RandomRapidTaps(seed).Run(IsLongRun() ? 60 : 15), ""); });
}
