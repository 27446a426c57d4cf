#include "../random_walk.h"
#include "../videos/short_videos.h"
#include "battle/battle.h"
#include "battle/camera_controller.h"
#include "battle/conduct/orders.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/towers/barrack_tower.h"
#include "battle_run.h"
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
#include "watched_hand.h"

#include <gtest/gtest.h>

#include <random>
#include <sstream>

namespace {

constexpr float kFrame = 0.05f;

// A battle before its first wave, and somebody who taps faster than he looks.
struct HastyBattle {
    Settings settings;
    BattleRun run;
    Hand hand{[this](float seconds) { Wait(seconds); }};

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
    void Tap(Vec2 pixel, int times, float pause) {
        for (int i = 0; i < times; ++i) hand.Tap(pixel), Wait(pause);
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
TEST(ImpatientFinger, BuildsSellsAndTrainsNothingByTapsOnAPlace) {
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
            for (const float pause : {0.05f, 0.25f}) {
                const Vec2 wish = camera.ToScene({side.x * screen.x, side.y * screen.y});
                camera.MoveTo(Vec2(camera.GetNode().Position()) + Vec2(slot.GetNode().Position()) - wish);
                const Vec2 pixel = camera.ToScreen(slot.GetNode().Position());
                battle.Tap(pixel, 1, 0.05f);
                const Node* under = Ui::Get().At(pixel);
                count += under && under->GetInParents<TowerRing>();
                battle.Tap(pixel, 4, pause);
                EXPECT_EQ(battle.Owned(), before)
                    << "level " << level << " at " << pixel.x << " " << pixel.y << ", every " << pause << " s";
                BattleHud::Instance->CloseCurrentUI(true);
                battle.Wait(0.8f);
            }
    }
    EXPECT_GT(count, 0) << "a button lay there";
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
        for (const float pause : {0.05f, 0.25f})
            EXPECT_EQ(after(level, option, 4, pause), meant) << option << " of level " << level << ", every " << pause;
    }
    const std::string unsent = after(0, "Option_3", 1, 1);
    for (const float pause : {0.05f, 0.25f}) EXPECT_EQ(after(0, "Option_3", 3, pause), unsent) << "the troop stays";
}

TEST(ImpatientFinger, SendsAHeroWithoutTheItemThatWasChosenBefore) {
    HastyBattle battle(0);
    InventoryButton& bag = *InventoryButton::Instance;
    bag.AllowOpening(), bag.OnPressed();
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

// She aims again by herself a second after each: nobody is to pay for a tap that did not mean it.
TEST(ImpatientFinger, CastsOttolinesNextBallOnlyWhereHeHasSeenThatSheAims) {
    HastyBattle battle(5);
    SkillButton& skill = *Battle::Scene()->Find("Hero_1")->GetInChildren<SkillButton>();
    const BaseHero& ottoline = *HeroSpawner::GetHeroActive(5);
    const Vec2 place = Camera::Main()->ToScreen(Battle::Now().map->NearestOnRoad(ottoline.Position() + Vec3{-3, 0, 0}));
    const auto charges = [&] { return ottoline.skillModule.charges.Count(); };
    const auto awaitAim = [&] {
        for (int i = 0; i < 40 && !skill.CheckIsSelect(); ++i) battle.Wait(kFrame);
        ASSERT_TRUE(skill.CheckIsSelect());
    };
    const int all = charges();
    skill.OnPressed();
    battle.Tap(place, 1, 0.1f);
    ASSERT_EQ(charges(), all - 1);
    awaitAim();
    battle.Tap(place, 1, 0.1f);
    EXPECT_EQ(charges(), all - 1) << "that tap was on its way";
    battle.Wait(0.4f);
    EXPECT_TRUE(skill.CheckIsSelect());
    battle.Tap(place, 1, 0.1f);
    ASSERT_EQ(charges(), all - 2) << "this one means it";

    BattleNews::UnitWatched.Raise();  // he has tapped on, at an enemy who stood there
    awaitAim();
    battle.Tap(MiddleOf(skill), 1, 0.1f);
    EXPECT_TRUE(skill.CheckIsSelect()) << "he was about to aim himself";
    battle.Wait(0.3f);
    battle.Tap(place, 1, 0.1f);
    EXPECT_EQ(charges(), all - 3);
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

TEST(ImpatientFinger, CallsNoWaveWithAButtonThatHasJustCome) {
    HastyBattle battle(5);
    StartWaveButton& button = *WaveButtons::Instance->ButtonAt(0);
    const Vec2 place = button.ScreenPosition();
    button.Hide(), battle.Wait(1), button.GetNode().SetActive(true), button.Show(0);
    battle.Tap(place, 2, 0.1f);
    EXPECT_EQ(Battle::Now().plan.CurrentWave(), 0);
    battle.Wait(1), battle.Tap(place, 2, 0.1f);
    EXPECT_EQ(Battle::Now().plan.CurrentWave(), 1);
}

namespace {

// Somewhere in some battle, on some screen, with some of the display open.
class HastyWalk {
public:
    explicit HastyWalk(unsigned seed)
        : m_chance(seed),
          m_run(Draw(40), kFrame, seed, Any<Vec2>({{320, 180}, {400, 180}, {240, 180}, {288, 180}}),
                [this](BattleSetup& battle) { Prepare(battle); }) {
        SetSeen(m_run.program.renderer, false);
        AdService::current = std::make_unique<ShortVideos>();
        Battle::Now().table.locks.clear();
        for (size_t slot = 0; slot < Battle::Now().map->Slots().size(); ++slot)
            if (const int level = Draw(5); level < 4) BattleRun::Build(slot, Draw(4), level, level == 3 ? Draw(3) : 0);
        Battle::Now().purse.totalHealth = 1000, Battle::Now().purse.SetCurrentHealth(1000);
        if (Draw(4) == 0) SellLives();
        if (Draw(2)) m_run.CallWave();
    }
    ~HastyWalk() {
        AdService::current.reset();
        PlayerProfile::Forget();
    }

    // What was done unseen in so many steps, or nothing.
    std::string Go(int steps) {
        const Ref<Battle> battle = &Battle::Now();
        for (int i = 0; i < steps && battle && m_hand.unseen.empty(); ++i) {
            Rest();
            if (!battle) break;
            if (i == steps - 3) battle->setup.mode = GameMode::CAMPAIGN, battle->Decide(Draw(2));
            if (!battle->IsDecided()) Show();
            Wait(1);
            Hurry();
            Wait(0.5f);
        }
        return m_hand.unseen.empty() ? "" : m_hand.unseen + " (" + m_state + ", pressed " + m_manner + ")";
    }

private:
    int Draw(int below) { return int(m_chance() % unsigned(below)); }
    template<class T>
    T Any(const std::vector<T>& all) {
        return all[size_t(Draw(int(all.size())))];
    }
    template<class T>
    std::vector<T*> All() {
        std::vector<T*> all;
        World::Get().Root().GetAll(all);
        std::erase_if(all, [](const T* one) { return !one->IsActive(); });
        return all;
    }
    void Wait(float seconds) {
        for (int frames = int(std::lround(seconds / kFrame)); frames > 0; --frames) m_run.program.Frame(kFrame);
    }

    void Prepare(BattleSetup& battle) {
        battle.difficulty = DifficultyType(Draw(3));
        battle.heroes.clear();
        if (Draw(3) == 0) battle.heroes = {int(HeroType::Ottoline)};  // her skill opens again by itself
        while (battle.heroes.size() < 3)
            if (const int id = Draw(14); id != int(HeroType::Cobble) && !std::ranges::count(battle.heroes, id))
                battle.heroes.push_back(id);
        for (const int id : battle.heroes)
            for (int skill = 0; skill < 4; ++skill) Profile<Progress>().GetHeroItem(id)->GetSkill(skill)->level = 3;
        Profile<Money>().SetCrystal(1000);
    }

    // As in the cup, which itself begins only with the server's word.
    void SellLives() {
        Battle::Now().setup.mode = GameMode::TOURNAMENT;
        for (int i = 0; i < 3; ++i) {
            const Node& button = *Battle::Scene()->Find("BuyBack_" + std::to_string(i));
            Instantiate(*button.Get<BuyBackHero>(), button.Parent()).GetNode().SetActive(true);
        }
    }

    // As if he had just begun to look: rich, and with nothing open.
    void Rest() {
        ScreenStack::Instance().BackToScreen();
        Wait(1);
        if (!Battle::IsThere() || !BattleHud::Instance) return;
        BattleHud::Instance->CloseCurrentUI(true);
        Battle::Now().purse.SetGold(20000);
        for (int id = 0; id < 5; ++id) Profile<Progress>().GetItem(id)->quantity = Draw(4);
        Camera& camera = *Camera::Main();
        if (CameraController::Instance->cameraState != CAMERA_STATE::FREE) return;
        camera.SetZoom(camera.farthest + (camera.closest - camera.farthest) * float(Draw(5)) / 4,
                       Ui::Get().Pixels() * 0.5f);
        camera.MoveTo({float(Draw(20) - 10), float(Draw(12) - 6)});
    }

    void Open(const char* state, const std::function<void()>& open) { m_state = state, open(); }
    void Show() {
        TowerPointController& slot = *Any(Battle::Now().map->Slots());
        const auto press = [this]<class Part>(Part*) {
            if (const std::vector<Part*> all = All<Part>(); !all.empty()) Any(all)->OnPressed();
        };
        switch (Draw(11)) {
            case 0:
                return Open("the ring", [&] { slot.OnPressed(); });
            case 1:
                return Open("a troop to send", [&] {
                    slot.OnPressed();
                    auto& option = *Battle::Scene()->Find(Draw(2) ? "Option_3" : "Option_2")->Get<TowerButton>();
                    if (option.IsActive()) option.PressButton();
                });
            case 2:
                return Open("a hero", [&] { press((HeroButton*)nullptr); });
            case 3:
                return Open("a hero's skill", [&] { press((SkillButton*)nullptr); });
            case 4:
                return Open("the bag", [&] { OpenBag(); });
            case 5:
                return Open("an item", [&] { OpenBag(), press((ItemButton*)nullptr); });
            case 6:
                return Open("a wave", [&] { press((StartWaveButton*)nullptr); });
            case 7:
                return Open("the pause", [&] { ScreenStack::Instance().PopUp("PausePopupScene"); });
            case 8:
                return Open("a notice", [&] { ScreenStack::Instance().PopUp(NewEnemy{Draw(30)}); });
            case 9:
                return Open("a fallen hero", [&] {
                    const std::vector<BaseHero*> heroes = HeroSpawner::GetListHeroActive();
                    if (!heroes.empty()) Any(heroes)->EventGetAttacked({1e13f, DamageType::KO, AttackType::MELEE});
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

    // Where something can be touched, or soon will be.
    Vec2 Place() {
        std::vector<Vec2> places;
        for (const Touchable* one : InReach<Touchable>()) places.push_back(MiddleOf(*one));
        if (Battle::IsThere() && Battle::Now().map && Camera::Main())
            for (const auto& slot : Battle::Now().map->Slots())
                places.push_back(Camera::Main()->ToScreen(slot->GetNode().Position()));
        const Vec2 screen = Ui::Get().Pixels();
        places.push_back({float(Draw(int(screen.x))), float(Draw(int(screen.y)))});
        std::erase_if(places, [&](Vec2 at) { return at.x < 0 || at.y < 0 || at.x >= screen.x || at.y >= screen.y; });
        if (!m_last.empty() && Draw(3) == 0) return Any(m_last);
        m_last.push_back(Any(places));
        return m_last.back();
    }
    void Hurry() {
        const Vec2 at = Place();
        if (Draw(3) == 0) m_hand.Lurk(at, 3);
        const int manner = Draw(int(std::size(Hand::kHasty)) + 1);
        const Manner& chosen = manner < int(std::size(Hand::kHasty)) ? Hand::kHasty[manner] : Hand::kDraggedOff;
        m_manner = chosen.name;
        m_hand.Press(at, chosen);
        if (Draw(2)) m_hand.Press(Draw(2) ? at : Place(), Any<Manner>({Hand::kHasty[1], Hand::kHasty[2]}));
    }

    std::mt19937 m_chance;
    Settings m_settings;
    BattleRun m_run;
    WatchedHand m_hand{[this](float seconds) { Wait(seconds); }};
    std::vector<Vec2> m_last;
    std::string m_state, m_manner;
};

}  // namespace

TEST(ImpatientFinger, DoesNothingUnseenInRandomBattles) {
    WalkAtRandom(2, [](unsigned seed) { EXPECT_EQ(HastyWalk(seed).Go(WalksFar() ? 60 : 15), ""); });
}
