#include "../played_screens.h"
#include "base/badges.h"
#include "base/random.h"
#include "design/config_statics.h"
#include "design/units/base_hero_data.h"
#include "design/units/hero_tables.h"
#include "features/cup/cup_data.h"
#include "features/cup/cup_hero_boost.h"
#include "features/worldmap/hub_hooks.h"
#include "screens/screen_stack.h"
#include "ui/image.h"

using CupFormTest = PlayedScreens;

// Stat and heroes are drawn separately, but a boosted range must always go to heroes who shoot.
TEST_F(CupFormTest, RangeBoostsGoToRangedHeroes) {
    Random::Seed(7);
    CupHeroBoost& form = Profile<CupHeroBoost>();
    form.RollHeroes(-1);
    int found = 0;
    for (int i = 0; i < 400; ++i) {
        i % 3 ? form.RollStat() : form.RollHeroes(-1);
        ASSERT_EQ(form.Heroes().size(), size_t(CupHeroBoost::kHeroCount));
        if (form.Level() < 1 || form.Stat() != StatType::ATTACK_RANGE) continue;
        ++found;
        for (const int hero : form.Heroes()) EXPECT_GT(Tables::heroes[hero]->minRangedDamage, 0) << hero;
    }
    EXPECT_GT(found, 0);
}

// The red mark must not advise to spend gems on heroes whom the player does not have.
TEST_F(CupFormTest, TheTrainingBadgeNeedsAnUnlockedBoostedHero) {
    CupHeroBoost& form = Profile<CupHeroBoost>();
    Profile<Money>().SetGems(100);
    form.RollHeroes(-1), form.RollStat();
    for (HeroItem* hero : Profile<Progress>().GetHeroes()) hero->SetUnlocked(false);
    EXPECT_FALSE(form.CanTrain());
    Profile<Progress>().GetHeroItem(form.Heroes().back())->SetUnlocked(true);
    EXPECT_TRUE(form.CanTrain());
}

TEST_F(CupFormTest, TheGiftBadgeNeedsASeasonThatThePlayerTookPartIn) {
    Profile<Progress>().GetMap(ConfigStatics::TOURNAMENT_REQUIRED_MAP)->stars = 1;
    HubHooks::UpdateBadges();
    EXPECT_EQ(Badges::Count(BadgeType::TournamentSeason), 0);
    Profile<CupData>().seasonEnd = 1;  // long ago
    HubHooks::UpdateBadges();
    EXPECT_EQ(Badges::Count(BadgeType::TournamentSeason), 1);
}

// A boost for heroes whom the player does not have would be useless.
TEST_F(CupFormTest, LockedBoostedHeroesAreGrey) {
    CupHeroBoost& form = Profile<CupHeroBoost>();
    form.RollHeroes(-1), form.RollStat();
    for (const int hero : form.Heroes()) Profile<Progress>().GetHeroItem(hero)->SetUnlocked(hero == form.Heroes()[0]);
    ScreenStack::Instance().PopUp("TournamentHeroBuffScene");
    ASSERT_EQ(Play("wait TournamentHeroBuffScene 5\n"), "");
    const Node& heroes = *World::Get().Root().Find("TournamentHeroBuffScene")->Find("Heroes");
    EXPECT_FALSE(heroes.Find("Form_0")->Get<Image>()->grey);
    EXPECT_TRUE(heroes.Find("Form_1")->Get<Image>()->grey);
}
