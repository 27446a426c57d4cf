#include "../played_screens.h"
#include "../touch_simulator.h"
#include "base/build_settings.h"
#include "base/types/hero_type.h"
#include "battle/battle.h"
#include "battle/camera_controller.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/heroes/rory.h"
#include "battle_run.h"
#include "hud/battle_hud.h"
#include "hud/hero_button.h"
#include "hud/skill_button.h"
#include "hud/start_wave_button.h"
#include "hud/tower_ring.h"
#include "ids/effect_id.h"
#include "picture/camera.h"
#include "picture/effect.h"
#include "player/profile.h"
#include "player/progress.h"

#include <gtest/gtest.h>

namespace {
// A battle that is played by taps, with one hero who knows all skills.
struct HeroBattle {
    LocalStorage settings;
    BattleRun run;
    BaseHero& hero;

    explicit HeroBattle(int id)
        : run(5, 0.1f, 7, {1280, 720}, [id](BattleSetup& battle) { Prepare(battle, id); }),
          hero(*HeroSpawner::FindActiveHero(id)) {}
    ~HeroBattle() { PlayerProfile::Unload(); }

    static void Prepare(BattleSetup& battle, int id) {
        constexpr int kLevel = 3;
        battle.heroes = {id};
        HeroItem* item = Profile<Progress>().GetHeroItem(id);
        for (int skill = 0; skill < 4; ++skill) item->GetSkill(skill)->level = kLevel;
    }
    std::string Play(const std::string& script) { return PlayScript(run.program, script); }
    std::string TapPosition(Vec2 place) {
        const Vec2 pixel = Camera::Main()->ToScreen(place);
        return Play("tap " + std::to_string(int(pixel.x)) + " " + std::to_string(int(pixel.y)));
    }
    SkillButton& GetSkillButton() { return *Battle::Current().GetNode().GetInChildren<SkillButton>(); }
};
}  // namespace

struct EachHeroButton : testing::TestWithParam<int> {};
TEST_P(EachHeroButton, CastsTheSkillAndThenHasACooldown) {
    PlayerProfile::Unload();
    HeroBattle battle(GetParam());
    battle.run.CallWave();
    battle.run.Run(3);
    ASSERT_TRUE(battle.GetSkillButton().GetNode().IsActive());
    EXPECT_EQ(battle.Play("tap Hero_0/Skill"), "");
    if (battle.hero.skillModule.PlayerSkill()->needsTargetPosition) {
        EXPECT_TRUE(battle.GetSkillButton().IsSelected());
        EXPECT_EQ(battle.TapPosition(Vec2(battle.hero.Position()) + Vec2{-0.6f, 0}), "");
    }
    battle.run.Run(0.5f);
    EXPECT_GT(battle.hero.skillModule.charges.SecondsLeft(), 0);
    battle.run.Run(6);
    battle.hero.OrderMove(battle.hero.Position() + Vec3{-1, 0, 0});
    battle.run.Run(0.3f);
    EXPECT_EQ(battle.hero.myState, HeroState::MOVE) << "the hero takes orders again";
    battle.run.Run(15);  // automatic skills, too
    EXPECT_FALSE(Battle::Current().IsDecided());
}
INSTANTIATE_TEST_SUITE_P(HeroButtons, EachHeroButton, testing::Values(0, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13));

TEST(HeroButtons, SkillsCanBeAimedAtAWaveButton) {
    PlayerProfile::Unload();
    HeroBattle battle(0);
    battle.run.Run(1);
    StartWaveButton& gate = *Battle::Current().GetNode().GetInChildren<StartWaveButton>();
    ASSERT_TRUE(gate.GetNode().IsActive());
    const Vec2 pixel = gate.ScreenPosition();
    const std::string tap = "tap " + std::to_string(int(pixel.x)) + " " + std::to_string(int(pixel.y));
    EXPECT_EQ(battle.Play("tap Hero_0/Skill\nrun 0.1\n" + tap + "\nrun 0.1"), "");
    EXPECT_EQ(BattleHud::Instance->UIState(), UI_STATE::FREE)
        << "the tap chose the skill's target and did not press the wave button";
    EXPECT_EQ(battle.Play(tap + "\nrun 0.1"), "");
    EXPECT_EQ(BattleHud::Instance->UIState(), UI_STATE::SOFT)
        << "without a skill to aim, the tap presses the wave button";
    EXPECT_EQ(battle.Play("run 0.3\n" + tap + "\nrun 0.1"), "");
    EXPECT_EQ(BattleHud::Instance->UIState(), UI_STATE::FREE) << "the second tap calls the wave";
}

TEST(HeroButtons, ASelectedHeroStaysWhenAWaveButtonIsTapped) {
    PlayerProfile::Unload();
    HeroBattle battle(0);
    battle.run.Run(1);
    const Vec2 post = battle.hero.Position();
    EXPECT_EQ(battle.Play("tap Hero_0\nrun 0.5\ntap CallWave_0/Face\nrun 0.5"), "");
    EXPECT_EQ(BattleHud::Instance->UIState(), UI_STATE::SOFT) << "the wave's enemies are shown";
    EXPECT_EQ(Vec2(battle.hero.Position()), post);
}

TEST(HeroButtons, ShowAFullBarAtTheHighestLevel) {
    PlayerProfile::Unload();
    HeroBattle battle(0);
    EXPECT_EQ(battle.Play("expect Hero_0/Experience 0\n"), "");
    battle.hero.level = BuildSettings::Instance().limitMaxLevelHero;
    battle.hero.onExpChange.Raise();
    EXPECT_EQ(battle.Play("expect Hero_0/Experience 1\n"), "");
}

TEST(HeroButtons, ShowTheSkillOfTheCurrentForm) {
    for (const int id : {7, 11}) {  // Rory powered up, Garrick as a wolf
        PlayerProfile::Unload();
        HeroBattle battle(id);
        battle.run.Run(1);
        const std::string plain = battle.GetSkillButton().myImage->sprite;
        if (auto* rory = battle.hero.As<Rory>()) rory->SetPoweredUp(true);
        else battle.Play("tap Hero_0/Skill");
        battle.run.Run(2);
        EXPECT_EQ(battle.GetSkillButton().myImage->sprite, plain + "_1");
        battle.hero.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});
        battle.run.Run(0.2f);
        EXPECT_EQ(battle.GetSkillButton().myImage->sprite, plain);
    }
}

// Tavish's effect is shown while he rages, Celandine's as long as she lives.
TEST(HeroButtons, EffectsAreShownExactlyAsLongAsTheyLast) {
    for (const auto& [id, effect] : {std::pair(12, EffectId::TAVISH_RAGE), {9, EffectId::CELANDINE_ENCOURAGEMENT}}) {
        PlayerProfile::Unload();
        HeroBattle battle(id);
        battle.run.Run(1);
        const auto isSeen = [number = effect] {
            std::vector<Effect*> all;
            World::Get().Root().GetAll(all);
            return std::ranges::any_of(all, [=](Effect* one) { return one->IsActive() && one->id == number; });
        };
        if (id == 12) {
            EXPECT_FALSE(isSeen());
            battle.hero.skillModule.GetSkill(1)->PlaySkill();
            battle.run.Run(1);
        }
        EXPECT_TRUE(isSeen());
        battle.hero.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});
        battle.run.Run(2);
        EXPECT_FALSE(isSeen());
    }
}

TEST(HeroButtons, OttolineKeepsAimingUntilAllChargesAreUsed) {
    PlayerProfile::Unload();
    HeroBattle battle(5);
    battle.run.Run(1);
    const Vec2 place = Vec2(battle.hero.Position()) + Vec2{-1, 0};
    EXPECT_EQ(battle.Play("tap Hero_0/Skill"), "");
    for (int charge = 0; charge < 3; ++charge) {
        EXPECT_TRUE(battle.GetSkillButton().IsSelected()) << charge;
        EXPECT_EQ(battle.hero.myState, HeroState::SKILL) << charge;
        EXPECT_EQ(battle.TapPosition(place), "");
        battle.run.Run(1.5f);
    }
    battle.run.Run(2);
    EXPECT_FALSE(battle.GetSkillButton().IsSelected());
    EXPECT_NE(battle.hero.myState, HeroState::SKILL);
}

TEST(HeroButtons, WrensWinterArrowFliesToThePlaceThatWasTapped) {
    PlayerProfile::Unload();
    HeroBattle battle(2);
    battle.run.CallWave();
    battle.run.Run(8);
    std::vector<BaseEnemy*> enemies;
    EnemySpawner::Instance->GetNode().GetAll(enemies);
    const auto first = std::ranges::max_element(
        enemies, {}, [](const BaseEnemy* enemy) { return enemy->IsActive() ? enemy->LaneProgress() : -1; });
    ASSERT_NE(first, enemies.end());
    BaseEnemy& enemy = **first;
    const Vec3 post = battle.hero.Position();
    ASSERT_GT((enemy.Position() - post).Length(), battle.hero.maxAttackRange + 1) << "beyond the range of Wren's bow";
    constexpr float kUntilItLands = 1.5f;
    EXPECT_EQ(battle.Play("tap Hero_0/Skill"), "");
    EXPECT_EQ(battle.TapPosition(enemy.GetFuturePosition(kUntilItLands)), "");
    battle.run.Run(kUntilItLands + 0.2f);
    EXPECT_LT(enemy.health, enemy.maxHealth);
    EXPECT_LT((battle.hero.Position() - post).Length(), 0.1f) << "Wren casts without walking";
}

TEST(HeroButtons, DeadHeroesCannotBeSelected) {
    PlayerProfile::Unload();
    HeroBattle battle(0);
    battle.run.Run(1);
    BaseHero& hero = battle.hero;
    hero.ReceiveDamage({1e6f, DamageType::DIRECT, AttackType::DAMAGE_OVER_TIME});
    ASSERT_TRUE(hero.isDead);
    EXPECT_EQ(battle.TapPosition(Vec2(hero.Position()) + Vec2{0, 0.1f}), "");
    EXPECT_EQ(BattleHud::Instance->UIState(), UI_STATE::FREE) << "the fallen hero is not selected";
}

// The charges are ready again a frame before the hero revives.
TEST(HeroButtons, AimingWithADeadHeroDoesNotPreventTheRevival) {
    PlayerProfile::Unload();
    HeroBattle battle{int(HeroType::Ottoline)};
    battle.run.Run(1);
    battle.hero.ReceiveAttack({1e13f, DamageType::KO, AttackType::MELEE});
    battle.run.Run(0.1f);
    battle.hero.skillModule.charges.RefillAfter(0);
    battle.hero.remainingReviveTime = 1;
    battle.GetSkillButton().OnPressed();
    EXPECT_FALSE(battle.GetSkillButton().IsSelected());
    battle.run.Run(2);
    EXPECT_FALSE(battle.hero.isDead);
}

TEST(HeroButtons, HeroesSelectedWhileATowerRingIsOpenShowTheirStats) {
    PlayerProfile::Unload();
    HeroBattle battle(2);
    battle.run.Run(1);
    BattleRun::BuildTower(0, 0);
    Battle::Current().map->Slots()[0]->OnPressed();
    ASSERT_EQ(battle.Play("run 0.5\ntap Hero_0\nrun 0.3"), "");
    EXPECT_EQ(BattleHud::Instance->currentUnit, &battle.hero);
}

TEST(HeroButtons, ClosingAHeroCardDoesNotMoveTheHero) {
    PlayerProfile::Unload();
    BattleRun run(5, 0.1f, 7, {640, 360});
    const BaseHero& hero = *HeroSpawner::LivingHeroes().at(0);
    const std::string card = "run 1\nhold Hero_0\nrun 0.6\nwait UnitInfo\n";
    const Vec2 place = hero.Position(), road = Battle::Current().map->Slots()[0]->defaultRallyPoint;
    EXPECT_EQ(PlayScript(run.program, "tap Hero_0\nrun 0.6\n" + card), "") << "also for a selected hero";
    CameraController::Instance->SimulateTap(Camera::Main()->ToScreen(road));
    EXPECT_EQ(PlayScript(run.program, "run 1\ngone UnitInfo\ngone HeroLine\n"), "");
    EXPECT_EQ(Vec2(hero.Position()), place);
    EXPECT_EQ(PlayScript(run.program, card + "run 9\ngone UnitInfo 0\ngone HeroLine 0\n"), "")
        << "the card closes by itself";
    PlayerProfile::Unload();
}

// A finger on a touch screen always moves a little.
TEST(HeroButtons, HeroCardsStayOpenWhenTheFingerMovesALittle) {
    PlayerProfile::Unload();
    HeroBattle battle(2);
    battle.run.Run(1);
    TouchSimulator hand([&](float seconds) { battle.run.RunScreens(seconds); });
    const Vec2 face = CentreOf(*Battle::Current().GetNode().GetInChildren<HeroButton>());
    hand.SendTouch(SDL_FINGERDOWN, 1, face), battle.run.RunScreens(0.7f);
    hand.SendTouch(SDL_FINGERMOTION, 1, face + Vec2{1, 0}), battle.run.RunScreens(0.1f);
    hand.SendTouch(SDL_FINGERUP, 1, face + Vec2{1, 1});
    EXPECT_EQ(battle.Play("run 0.5\nwait UnitInfo 0\n"), "");
    EXPECT_EQ(BattleHud::Instance->UIState(), UI_STATE::SELECT)
        << "the tap that closes the card does not move the hero";
}

TEST(HeroButtons, TowerRingsStayOpenWhenAHeroDropsAnOrder) {
    PlayerProfile::Unload();
    HeroBattle battle(3);
    battle.run.Run(1);
    const Vec2 far = Battle::Current().map->AllLanes()[0].lanes[0]->PositionAt(0.3f);
    ASSERT_EQ(battle.Play("tap Hero_0/Skill\nrun 0.5"), "");
    ASSERT_EQ(battle.TapPosition(far), "");
    battle.run.Run(0.3f);
    ASSERT_TRUE(battle.hero.skillModule.hasPendingSkill) << "the hero walks into casting range first";
    Battle::Current().map->Slots()[0]->OnPressed();
    ASSERT_EQ(battle.Play("run 0.5\ntap Hero_0/Skill\nrun 0.5"), "");
    EXPECT_TRUE(TowerRing::Instance->IsActive());
    ASSERT_EQ(battle.TapPosition(far), "");
    battle.run.Run(0.2f);
    EXPECT_FALSE(TowerRing::Instance->IsActive()) << "a tap beside the ring closes it";
}

TEST(HeroButtons, SelectionEndsWhenTheCameraZoomsInOnAScene) {
    PlayerProfile::Unload();
    HeroBattle battle(0);
    battle.run.Run(1);
    for (const char* waits : {"tap Hero_0", "tap Hero_0/Skill"}) {
        ASSERT_EQ(battle.Play(std::string(waits) + "\nrun 0.5"), "");
        ASSERT_EQ(BattleHud::Instance->UIState(), UI_STATE::TARGET) << waits;
        CameraController::Instance->ZoomTo(3, {}, 0.5f);
        battle.run.Run(1);
        CameraController::Instance->ZoomOut(0.5f);
        battle.run.Run(1);
        EXPECT_EQ(BattleHud::Instance->UIState(), UI_STATE::FREE) << waits;
        EXPECT_FALSE(BattleHud::Instance->currentUnit) << waits;
    }
}

TEST(HeroButtons, OpeningTheBagDeselectsTheHero) {
    PlayerProfile::Unload();
    HeroBattle battle(0);
    battle.run.CallWave();
    battle.run.Run(10);
    ASSERT_EQ(battle.Play("tap Bag\nrun 0.5"), "");
    for (const char* next : {"tap Item_0", "tap Bag"}) {
        ASSERT_EQ(battle.Play("tap Hero_0\nrun 0.5"), "");
        EXPECT_EQ(BattleHud::Instance->currentUnit, &battle.hero) << next;
        ASSERT_EQ(battle.Play(std::string(next) + "\nrun 0.5"), "");
        EXPECT_FALSE(BattleHud::Instance->currentUnit) << next;
    }
}

TEST(HeroButtons, UnavailableSkillsKeepTheSelection) {
    PlayerProfile::Unload();
    HeroBattle battle(0);
    battle.run.Run(1);
    ASSERT_EQ(battle.Play("tap Hero_0\nrun 0.5"), "");
    battle.hero.skillModule.canCast = false;  // as under a curse
    ASSERT_EQ(battle.Play("tap Hero_0/Skill\nrun 0.5"), "");
    EXPECT_TRUE(Battle::Current().GetNode().GetInChildren<HeroButton>()->IsSelected());
}

// The end of a battle must end aiming, or the map would stay darkened behind the result.
TEST(HeroButtons, AimingEndsWithTheBattle) {
    PlayerProfile::Unload();
    HeroBattle battle(5);  // Ottoline aims again by herself
    battle.run.Run(1);
    ASSERT_EQ(battle.Play("tap Hero_0/Skill\nrun 0.5"), "");
    ASSERT_EQ(battle.TapPosition(Vec2(battle.hero.Position()) + Vec2{-0.8f, 0}), "");
    Battle::Current().Decide(true);
    battle.run.RunScreens(1.8f);
    EXPECT_EQ(BattleHud::Instance->UIState(), UI_STATE::FREE);
    ASSERT_EQ(battle.Play("tap Hero_0/Skill"), "");  // a late tap
    EXPECT_EQ(BattleHud::Instance->UIState(), UI_STATE::FREE);
}

// When another hero falls, the hero's button ends the selection. Sir Cobble has no such button.
TEST(HeroButtons, SirCobbleWalksAsNearAsPossibleAndIsDeselectedAtTheEnd) {
    PlayerProfile::Unload();
    HeroBattle battle(0);
    BaseHero& cobble = *HeroSpawner::GetHero(int(HeroType::Cobble));
    cobble.GetNode().SetPosition(battle.hero.Position());
    cobble.GetNode().SetActive(true);
    cobble.InitHero(true);
    const Vec2 post = cobble.Position();
    cobble.SelectUnit();
    BattleEvents::TargetChosen.Raise(post + Vec2{-2, -1}, false);
    battle.run.Run(3);
    EXPECT_GT((Vec2(cobble.Position()) - post).Length(), 0.5f);

    cobble.SelectUnit();
    battle.run.Run(0.5f);
    ASSERT_EQ(BattleHud::Instance->UIState(), UI_STATE::TARGET);
    cobble.ReceiveAttack({BaseUnit::kKnockOutDamage, DamageType::KO, AttackType::AOE});
    battle.run.Run(0.5f);
    EXPECT_EQ(BattleHud::Instance->UIState(), UI_STATE::FREE);
}
