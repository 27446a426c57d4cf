#include "../profile/profile_fixture.h"
#include "app/program.h"
#include "design_data/shop_item_data.h"
#include "frame/ss_scene_manager.h"
#include "meta/heroes/hero_shop.h"
#include "picture/headless.h"
#include "ui/driver.h"

#include <sstream>

// What a player does in the hero room, by taps.
class HeroRoom : public testing::Test {
protected:
    HeroRoom() : program(MakeHeadlessRenderer(640, 360), CONTENT) {
        LoadTables();
        BaseUser::Forget();
        saver = &Node::Make("Services").Add<AutoSaveData>();
    }
    ~HeroRoom() override { BaseUser::Forget(); }
    std::string Play(const std::string& script) {
        std::istringstream in(script);
        std::ostringstream out;
        Driver driver([&](float seconds) { program.Frame(seconds); }, [](const std::string&) { return true; });
        return driver.Run(in, out) ? "" : out.str();
    }
    void Open(int hero) { SSSceneManager::Instance().Screen("HeroScene", hero); }
    void Restart() {
        saver->CheckAndSaveData();
        BaseUser::Forget();
        BaseUser::Instance().LoadData();
    }
    static HeroItem& Hero(int id) { return *Profile<Info>().GetHeroItem(id); }

    Settings settings;
    Program program;
    AutoSaveData* saver;
};

TEST_F(HeroRoom, ASkillPointIsSpentAndStaysSpent) {
    Hero(0).SetLevel(3);
    Hero(0).UpdatePointSkill();
    Open(0);
    EXPECT_EQ(Play("wait HeroScene\nrun 0.5\nexpect PointsLeft 2\ntap Skill_1\nrun 0.1\ntap Train\nrun 0.1\n"
                   "expect PointsLeft 1\nwait Skill_1/Star_0\n"),
              "");
    Restart();
    EXPECT_EQ(Hero(0).GetSkill(1)->level, 1);
    EXPECT_EQ(Hero(0).GetPointSkill(), 1);
}

TEST_F(HeroRoom, TheActiveSkillNeedsFiveLevelsOfTheHeroForEachOfItsOwn) {
    Open(0);
    EXPECT_EQ(Play("wait HeroScene\nrun 0.5\n"), "");
    for (const auto& [heroLevel, skillLevel, after] : {std::array{4, 1, 1}, {5, 1, 2}, {14, 3, 3}, {15, 3, 4}}) {
        Hero(0).SetLevel(heroLevel);
        Hero(0).GetSkill(0)->level = skillLevel;
        Hero(0).UpdatePointSkill();
        EXPECT_EQ(Play("tap Hero_2\nrun 0.2\ntap Hero_0\nrun 0.2\ntap Train\nrun 0.5\n"), "");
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
    const float price = float(offer->ItemBuyQuantity);
    Profile<Money>().SetGem(price * 2 + 1);
    Open(3);
    EXPECT_EQ(Play("wait Unlock/Condition\n"), "") << "his map has not been won";
    EXPECT_FALSE(HeroShop::UnlockHero(Hero(3)));
    Profile<Info>().GetMap(offer->MapUnlockId)->Star = 1;
    EXPECT_EQ(Play("run 0.5\ntap Hero_0\ngone Unlock\ntap Hero_3\nwait Unlock/Buy\nrun 0.5\ntap Unlock/Buy\nwait "
                   "RequirePopupYesNoScene\nrun 0.5\ntap RequirePopupYesNoScene/Ok\n"
                   "gone RequirePopupYesNoScene\ngone Unlock\nwait LevelUp\n"),
              "");
    EXPECT_FALSE(HeroShop::UnlockHero(Hero(3))) << "he is there already";
    Restart();
    EXPECT_TRUE(Hero(3).IsUnlock());
    EXPECT_EQ(Profile<Money>().Gem(), price + 1);
}

TEST_F(HeroRoom, ALevelCostsTheExperienceThatIsMissing) {
    HeroItem& hero = Hero(0);
    const int full = HeroShop::LevelUpPrice(hero).Quantity;
    hero.Exp = HeroShop::ExperienceOf(hero).span / 2;
    EXPECT_EQ(HeroShop::LevelUpPrice(hero).Quantity, full / 2);
    hero.Exp *= 10;
    EXPECT_EQ(HeroShop::LevelUpPrice(hero).Quantity, 0) << "never a gift of gems";
    hero.Exp = 0;
    Profile<Money>().SetGem(float(full));
    Open(0);
    EXPECT_EQ(Play("wait HeroScene\nrun 0.5\ntap LevelUp\nrun 0.1\nexpect HeroLevel 2\nexpect Gems 0\n"
                   "tap LevelUp\nwait RequirePopupScene\n"),
              "")
        << "the second one is too dear";
    EXPECT_EQ(hero.Level, 2);
    EXPECT_EQ(HeroShop::ExperienceOf(hero).progress, 0);
}

TEST_F(HeroRoom, SkillsAreForgottenForGems) {
    Hero(0).SetLevel(6);
    Hero(0).GetSkill(0)->level = 2;
    Hero(0).GetSkill(3)->level = 3;
    Hero(0).UpdatePointSkill();
    Profile<Money>().SetGem(50);
    Open(0);
    EXPECT_EQ(Play("wait HeroScene\nrun 0.5\ntap Reset\nrun 0.1\nexpect PointsLeft 5\nexpect Gems 0\n"), "");
    EXPECT_EQ(Hero(0).GetSkill(0)->level, 1);
    EXPECT_EQ(Hero(0).GetSkill(3)->level, 0);
}
