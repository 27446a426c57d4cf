#include "battle/battle.h"
#include "battle/conduct/spoils.h"
#include "battle/heroes/base_hero_data_module.h"
#include "event_fixture.h"
#include "features/events/swan_days/swan_days_data.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/screen_stack.h"

class SwanDays : public DuringEvent {
protected:
    SwanDays() : DuringEvent(SwanDaysData::KIND.event) {}
    static SwanDaysData& Data() { return Profile<SwanDaysData>(); }
    static size_t Blessings(GameMode mode) {
        size_t count = 0;
        for (const auto& lender : BaseHeroDataModule::lenders) count += lender(SwanDaysData::HERO, mode).size();
        return count;
    }
};

TEST_F(SwanDays, FavourTheirHero) {
    BattleResult battle;
    battle.isVictory = true, battle.numberStar = 3;
    Spoils::Rewarding.Raise(battle);
    EXPECT_EQ(Data().harvest.Waiting(), 4);
    Battle::Now().setup.heroes = {0, SwanDaysData::HERO};
    Spoils::Rewarding.Raise(battle);
    EXPECT_EQ(Data().harvest.Waiting(), 4 + 6);
    EXPECT_GT(Blessings(GameMode::CAMPAIGN), 0u);
    EXPECT_EQ(Blessings(GameMode::HERO_TRIAL), 0u);
    EventList::Read("[]");
    EXPECT_EQ(Blessings(GameMode::CAMPAIGN), 0u) << "also when it has been open in this run";
}

TEST_F(SwanDays, BringAGiftForEachOfHerLevelsAndTwoToPassHolders) {
    EXPECT_TRUE(Data().Waiting().empty()) << "she has not joined yet";
    ScreenStack::Instance().AddScreen("VudezedEventScene");
    ASSERT_EQ(Play("wait VudezedEventScene\nrun 0.5\ntap Tab_3\nrun 0.5\ntap Pass/Unlock\nrun 3"), "");
    EXPECT_FALSE(Data().IsHolder()) << "he would pay for nothing";
    HeroItem& hero = *Profile<Progress>().GetHeroItem(SwanDaysData::HERO);
    hero.unlock = 1, hero.level = 2;
    EXPECT_EQ(Data().Waiting().size(), 2u);
    Data().SaveSoon();
    const float gems = Profile<Money>().Gem(), crystals = Profile<Money>().Crystal();
    ASSERT_EQ(Play("run 0.5\ntap ClaimAll\n" + close), "");
    EXPECT_EQ(Profile<Money>().Gem(), gems + 5);
    EXPECT_EQ(Profile<Money>().Crystal(), crystals + 5);
    ASSERT_EQ(Play("run 0.5\ntap Pass/Unlock\n" + close + "run 3\ntap ClaimAll\n" + close), "");
    EXPECT_EQ(Profile<Money>().Gem(), gems + 5 + 50 + 15);
    EXPECT_TRUE(Data().Waiting().empty());
    Restart();
    EXPECT_TRUE(Data().IsHolder());
    EXPECT_TRUE(Data().IsTaken({GiftTrack::PAID, 1}));
}

TEST_F(SwanDays, OpenAtThePassWhenOnlyThatHasSomething) {
    HeroItem& hero = *Profile<Progress>().GetHeroItem(SwanDaysData::HERO);
    hero.unlock = 1, hero.level = 2;
    for (const auto& pack : Data().Packs()) Data().packs.Add(*pack);
    Data().SetSeen();
    ScreenStack::Instance().AddScreen("VudezedEventScene");
    EXPECT_EQ(Play("wait VudezedEventScene\nrun 0.5\ntap Pass/ClaimAll\n" + close), "");
}
