#include "battle/battle.h"
#include "battle/heroes/base_hero_data_module.h"
#include "battle/rules/battle_rewards.h"
#include "event_fixture.h"
#include "features/events/swan_days/swan_days_data.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/screen_stack.h"

class SwanDays : public DuringEvent {
protected:
    SwanDays() : DuringEvent(SwanDaysData::CONFIG.event) {}
    static SwanDaysData& Data() { return Profile<SwanDaysData>(); }
    static size_t CountBlessings(GameMode mode) {
        size_t count = 0;
        for (const auto& lender : BaseHeroDataModule::buffProviders) count += lender(SwanDaysData::HERO, mode).size();
        return count;
    }
};

TEST_F(SwanDays, BringMoreToTeamsWithTheirHero) {
    BattleResult battle;
    battle.isVictory = true, battle.stars = 3;
    BattleRewards::BeforeGrant.Raise(battle);
    EXPECT_EQ(Data().earnings.Uncollected(), 4);
    Battle::Current().setup.heroes = {0, SwanDaysData::HERO};
    BattleRewards::BeforeGrant.Raise(battle);
    EXPECT_EQ(Data().earnings.Uncollected(), 4 + 6);
    EXPECT_GT(CountBlessings(GameMode::CAMPAIGN), 0u);
    EXPECT_EQ(CountBlessings(GameMode::HERO_TRIAL), 0u);
    EventSchedule::ReplaceWith("[]");
    EXPECT_EQ(CountBlessings(GameMode::CAMPAIGN), 0u) << "also if the event was open in this run";
}

TEST_F(SwanDays, BringAGiftForEachOfHerLevelsAndTwoToPassHolders) {
    EXPECT_TRUE(Data().UnclaimedSlots().empty()) << "the hero has not joined yet";
    ScreenStack::Instance().AddScreen("VudezedEventScene");
    ASSERT_EQ(Play("wait VudezedEventScene\nrun 0.5\ntap Tab_3\nrun 0.5\ntap Pass/Unlock\nrun 3"), "");
    EXPECT_FALSE(Data().HasPass()) << "without the hero the pass brings nothing";
    HeroItem& hero = *Profile<Progress>().GetHeroItem(SwanDaysData::HERO);
    hero.unlocked = 1, hero.level = 2;
    EXPECT_EQ(Data().UnclaimedSlots().size(), 2u);
    Data().SaveSoon();
    const float gems = Profile<Money>().Gems(), crystals = Profile<Money>().Crystals();
    ASSERT_EQ(Play("run 0.5\ntap ClaimAll\n" + closeReward), "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 5);
    EXPECT_EQ(Profile<Money>().Crystals(), crystals + 5);
    ASSERT_EQ(Play("run 0.5\ntap Pass/Unlock\n" + closeReward + "run 3\ntap ClaimAll\n" + closeReward), "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 5 + 50 + 15);
    EXPECT_TRUE(Data().UnclaimedSlots().empty());
    Restart();
    EXPECT_TRUE(Data().HasPass());
    EXPECT_TRUE(Data().IsTaken({GiftTrack::PAID, 1}));
}

TEST_F(SwanDays, OpenAtThePassIfOnlyItHasGifts) {
    HeroItem& hero = *Profile<Progress>().GetHeroItem(SwanDaysData::HERO);
    hero.unlocked = 1, hero.level = 2;
    for (const auto& pack : Data().Packs()) Data().packs.Add(*pack);
    Data().MarkSeen();
    ScreenStack::Instance().AddScreen("VudezedEventScene");
    EXPECT_EQ(Play("wait VudezedEventScene\nrun 0.5\ntap Pass/ClaimAll\n" + closeReward), "");
}
