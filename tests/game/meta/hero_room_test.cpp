#include "../played_screens.h"
#include "battle/battle.h"
#include "battle/heroes/hero_spawner.h"
#include "design/goods/sale_bundle_item_data.h"
#include "design/units/base_hero_data.h"
#include "design/units/hero_tables.h"
#include "features/heroes/buy_hero_popup_scene.h"
#include "features/heroes/hero_picker_ui.h"
#include "features/heroes/hero_scene_params.h"
#include "features/heroes/hero_shop.h"
#include "features/heroes/skin_offers.h"
#include "features/worldmap/team_choice.h"
#include "hud/defeat_advice.h"
#include "player/heroes/hero_equipment.h"
#include "player/shop/purchases.h"
#include "screens/picture_names.h"
#include "screens/screen_stack.h"
#include "ui/canvas.h"

// Uses the hero room by taps.
class HeroRoom : public PlayedScreens {
protected:
    void Open(int hero) { ScreenStack::Instance().OpenMain(HeroSceneParams{hero}); }
    static HeroItem& Hero(int id) { return *Profile<Progress>().GetHeroItem(id); }
};

TEST_F(HeroRoom, ASkillPointIsSpentAndStaysSpent) {
    Hero(0).SetLevel(3);
    Open(0);
    EXPECT_EQ(Play("wait HeroScene\nrun 0.5\nexpect PointsLeft 2\ntap Skill_1\nrun 0.1\ntap Train\nrun 0.1\n"
                   "expect PointsLeft 1\nwait Skill_1/Star_0\n"),
              "");
    Restart();
    EXPECT_EQ(Hero(0).GetSkill(1)->level, 1);
    EXPECT_EQ(Hero(0).FreeSkillPoints(), 1);
}

TEST_F(HeroRoom, LeadsToTheRunesOfTheShownHeroAndBack) {
    RuneBag& runes = Profile<HeroEquipment>().Runes();
    runes.AddRune(RuneItem(RuneType(0), 1));
    Hero(2).SetUnlocked(true);
    Open(2);
    ASSERT_EQ(Play("wait HeroScene\nrun 0.5\ngone HeroScene/Runes 0\n"), "") << "runes are still locked";
    Profile<Progress>().maps[4].stars = 1;
    ScreenStack::Instance().ReopenMain();
    EXPECT_EQ(Play("wait HeroScene/Runes\nrun 0.5\ntap HeroScene/Runes\nwait RuneScene\nrun 0.5\ntap Bag_0\nrun 0.2\n"
                   "tap RuneScene/Equip\nrun 0.2\nback\ngone RuneScene\nexpect HeroName Wren\n"),
              "");
    EXPECT_TRUE(runes.GetHeroRune(2, 0));
}

TEST_F(HeroRoom, IsAdvisedAfterADefeatIfSkillPointsAreFree) {
    Hero(0).SetLevel(3);
    EXPECT_EQ(DefeatAdvice::Available().size(), 1u);
    Battle::Current().setup.mode = GameMode::HERO_TRIAL;  // with a lent hero
    EXPECT_TRUE(DefeatAdvice::Available().empty());
}

TEST_F(HeroRoom, OpensAtAHeroWithFreeSkillPoints) {
    Hero(2).SetUnlocked(true);
    Hero(2).SetLevel(4);
    ScreenStack::Instance().OpenMain("HeroScene");
    EXPECT_EQ(Play("wait HeroScene\nrun 0.5\nexpect HeroName Wren\nexpect PointsLeft 3\n"), "");
}

TEST_F(HeroRoom, OpensAtASkillThatCanBeTrained) {
    Hero(2).SetUnlocked(true);
    Hero(2).SetLevel(4);
    ScreenStack::Instance().OpenMain("HeroScene");
    EXPECT_EQ(Play("wait HeroScene\nrun 0.5\nexpect PointsLeft 3\ntap Train\nrun 0.2\nexpect PointsLeft 2\n"), "");
    EXPECT_EQ(Hero(2).GetSkill(1)->level, 1);
}

TEST_F(HeroRoom, SelectsATrainableSkillAfterALevelUp) {
    LocalStorage::Get().SetInt("tut_hero_room", 1);
    Profile<Money>().SetGems(100);
    Open(0);
    EXPECT_EQ(Play("wait HeroScene\nrun 0.5\ntap LevelUp\nrun 0.5\nexpect PointsLeft 1\ntap Train\nrun 0.2\n"
                   "expect PointsLeft 0\n"),
              "");
    Hero(0).SetLevel(7);
    Hero(0).GetSkill(3)->level = BuildSettings::Instance().limitMaxSkillHero;
    EXPECT_EQ(Play("tap Skill_3\nrun 0.2\ntap LevelUp\nrun 0.5\nexpect PointsLeft 1\ntap Train\nrun 0.2\n"
                   "expect PointsLeft 0\n"),
              "")
        << "the selected skill is at its maximum";
}

TEST_F(HeroRoom, TheActiveSkillNeedsFiveLevelsOfTheHeroForEachOfItsOwn) {
    Open(0);
    EXPECT_EQ(Play("wait HeroScene\nrun 0.5\n"), "");
    for (const auto& [heroLevel, skillLevel, after] : {std::array{4, 1, 1}, {5, 1, 2}, {14, 3, 3}, {15, 3, 4}}) {
        Hero(0).SetLevel(heroLevel);
        Hero(0).GetSkill(0)->level = skillLevel;
        EXPECT_EQ(Play("tap Hero_2\nrun 0.2\ntap Hero_0\nrun 0.2\ntap Skill_0\nrun 0.2\n"), "");
        const Ref<Image> train = World::Get().Root().Find("Train")->Get<Image>();
        EXPECT_EQ(train->grey, after == skillLevel) << "grey when it would refuse";
        EXPECT_EQ(Play("tap Train\nrun 0.5\n"), "");
        EXPECT_EQ(Hero(0).GetSkill(0)->level, after) << "hero level " << heroLevel;
        if (after == skillLevel) {
            EXPECT_EQ(Play("wait NotifyPopupScene\nexpect NotifyPopupScene Your hero must reach level " +
                           std::to_string(5 * skillLevel) + " first.\ngone NotifyPopupScene 5\n"),
                      "");
        }
    }
}

TEST_F(HeroRoom, AHeroIsBoughtOnceAndPaidFor) {
    const auto offer = HeroShop::OfferOf(3);
    const float price = float(offer->currencyPrice);
    Profile<Money>().SetGems(price * 2 + 1);
    Open(3);
    EXPECT_EQ(Play("wait Unlock/Condition\n"), "") << "the hero's map has not been won";
    EXPECT_FALSE(HeroShop::UnlockHero(Hero(3)));
    Profile<Progress>().GetMap(offer->mapUnlockId)->stars = 1;
    EXPECT_EQ(Play("run 0.5\ntap Hero_0\ngone Unlock\ntap Hero_3\nwait Unlock/Buy\nrun 0.5\ntap Unlock/Buy\n"
                   "wait BuyHeroPopupScene\nrun 0.5\ntap BuyHeroPopupScene/Buy\n"
                   "gone BuyHeroPopupScene\ngone Unlock\nwait LevelUp\n"),
              "");
    EXPECT_FALSE(HeroShop::UnlockHero(Hero(3))) << "the hero is unlocked already";
    Restart();
    EXPECT_TRUE(Hero(3).IsUnlocked());
    EXPECT_EQ(Profile<Money>().Gems(), price + 1);
}

TEST_F(HeroRoom, LevelsAreCheaperTheMoreExperienceAHeroHas) {
    HeroItem& hero = Hero(0);
    const int full = HeroShop::LevelUpPrice(hero).quantity;
    hero.exp = HeroShop::ExperienceOf(hero).required / 2;
    EXPECT_EQ(HeroShop::LevelUpPrice(hero).quantity, full / 2);
    hero.exp *= 10;
    EXPECT_EQ(HeroShop::LevelUpPrice(hero).quantity, 0) << "never a gift of gems";
    hero.exp = 0;
    Profile<Progress>().GetMap(3)->stars = 1;  // the shop is open
    Profile<Money>().SetGems(float(full));
    Open(0);
    EXPECT_EQ(Play("wait HeroScene\nrun 0.5\ntap LevelUp\nrun 0.1\nexpect HeroLevel 2\nexpect Gems 0\n"
                   "tap LevelUp\nwait RequirePopupScene\n"),
              "")
        << "the second one is too dear";
    EXPECT_EQ(hero.level, 2);
    EXPECT_EQ(HeroShop::ExperienceOf(hero).progress, 0);
}

TEST_F(HeroRoom, BuyingTheLastLevelOpensTheMaxLevelPopup) {
    const int last = BuildSettings::Instance().limitMaxLevelHero;
    Hero(0).SetLevel(last - 2);
    Profile<Money>().SetGems(1e6f);
    Open(0);
    EXPECT_EQ(Play("wait HeroScene\nrun 0.5\ntap LevelUp\nrun 0.5\ntap LevelUp\nwait HeroLevelUpScene\n"), "");
    EXPECT_EQ(Hero(0).level, last);
}

TEST_F(HeroRoom, SkillsCanBeResetForGems) {
    Hero(0).SetLevel(6);
    Hero(0).GetSkill(0)->level = 2;
    Hero(0).GetSkill(3)->level = 3;
    Profile<Money>().SetGems(50);
    Open(0);
    EXPECT_EQ(Play("wait HeroScene\nrun 0.5\ntap Reset\nwait RequireBuyItemScene\nrun 0.5\n"
                   "tap RequireBuyItemScene/Ok\ngone RequireBuyItemScene\nexpect PointsLeft 5\nexpect Gems 0\n"),
              "");
    EXPECT_EQ(Hero(0).GetSkill(0)->level, 1);
    EXPECT_EQ(Hero(0).GetSkill(3)->level, 0);
}

TEST_F(HeroRoom, ASkinIsBoughtOnceAndWorn) {
    const auto skin = Tables::heroSkins[0];
    const auto offer = SkinOffers::Find(*skin);
    const float price = float(offer->currencyPrice);
    const float health = Hero(0).ComputeStats().total.health;
    Profile<Progress>().GetMap(3)->stars = 1;  // the shop is open
    Profile<Money>().SetGems(price - 1);
    Open(0);
    EXPECT_EQ(Play("wait HeroScene\nrun 0.5\ntap SkinsTab\nrun 0.2\ntap Skin_1/Buy\nwait RequirePopupScene\n"
                   "run 0.5\nback\ngone RequirePopupScene 5\n"),
              "");
    EXPECT_FALSE(Hero(0).OwnsSkin(1));
    Profile<Money>().SetGems(price * 2);
    EXPECT_EQ(Play("run 0.5\ntap Skin_1/Buy\nrun 0.1\ngone Skin_1/Buy\nwait Skin_1/New\n"), "");
    EXPECT_FALSE(Purchases::CanBuy(*offer)) << "the second tap of a double tap";
    EXPECT_EQ(Profile<Money>().Gems(), price);
    EXPECT_EQ(Play("tap Skin_1/Wear\nrun 0.1\nwait Skin_1/Worn\nwait Skin_0/Wear\ngone Skin_1/New\n"), "");
    EXPECT_NEAR(Hero(0).ComputeStats().total.health, health + skin->health, 0.01f);
    Restart();
    EXPECT_EQ(Hero(0).SelectedSkin(), 1);
    const BaseHero* hero = HeroSpawner::GetHero(0);
    EXPECT_EQ(hero->GetNode().GetInChildren<Animator>()->figure, PictureNames::HeroLargeIcon(0, 1)) << "in battle, too";
}

TEST_F(HeroRoom, ThePickerFillsItsSlotsWithHeroes) {
    Node& screen = Node::Make("Screen");
    screen.Add<Canvas>();
    auto* chooser = Instantiate(*program.world.templates.Get("Heroes/Chooser"), &screen).Get<HeroPickerUI>();
    chooser->SetData(Profile<Progress>().GetHeroes());
    EXPECT_EQ(Play("run 0.2\ntap Content/Hero_2\ntap Content/Hero_3\ntap Content/Hero_4\ntap Content/Hero_5\n"), "");
    EXPECT_EQ(chooser->SelectedHeroIds(), (std::vector{2, 3, 4})) << "no place for the fourth";
    EXPECT_EQ(Play("tap Content/Hero_2\ntap Place_1\ntap After\nrun 0.5\ntap Content/Hero_9\n"), "");
    EXPECT_EQ(chooser->SelectedHeroIds(), (std::vector{9, 4}));
}

TEST_F(HeroRoom, TappingThePriceConfirmsThePurchase) {
    int answers = 0;
    const auto open = [&](const std::string& tap) {
        ScreenStack::Instance().PopUp(BuyHeroPopupParams{HeroShop::OfferOf(3), "Percy", [&] { ++answers; }});
        return Play("wait BuyHeroPopupScene\nrun 0.5\nexpect BuyHeroPopupScene/Price " +
                    std::to_string(HeroShop::OfferOf(3)->currencyPrice) + "\n" + tap + "\ngone BuyHeroPopupScene\n");
    };
    EXPECT_EQ(open("back"), "");
    EXPECT_EQ(answers, 0);
    EXPECT_EQ(open("tap BuyHeroPopupScene/Buy"), "");
    EXPECT_EQ(answers, 1);
}

TEST_F(HeroRoom, LockedHeroesInTheTeamChoiceLeadHere) {
    ScreenStack::Instance().OpenMain("WorldMap");
    ScreenStack::Instance().PopUp(TeamChoice{});
    EXPECT_EQ(Play("wait SelectHeroScene\nrun 0.5\ntap SelectHeroScene/Hero_3\nwait RequirePopupScene\nrun 0.5\n"
                   "tap RequirePopupScene/Ok\nwait HeroScene\nrun 0.5\ngone SelectHeroScene\n"
                   "expect HeroScene/HeroName Percy\n"),
              "");
}
