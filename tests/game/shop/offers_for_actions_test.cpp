#include "battle/battle.h"
#include "battle/rules/battle_rewards.h"
#include "design/goods/shop_tables.h"
#include "features/offers/hero_choice_offer.h"
#include "features/offers/triggered_offers.h"
#include "instant_store.h"
#include "player/dust_and_ratings.h"
#include "player/mine_data.h"
#include "player/money.h"
#include "player/runes/rune_events.h"
#include "player/shop/payments.h"
#include "screens/screen_stack.h"

namespace {

class OffersForActions : public PayingPlayer {
protected:
    static ConditionalOffers& Offers() { return Profile<TriggeredOffers>().conditionalOffers; }
    static bool IsOpen(OfferCondition condition) { return Offers().SecondsLeft(condition) > 0; }
    static void AdvanceClock(int64_t seconds) {
        const DateTime later = GameClock::Instance().Now() + std::chrono::seconds(seconds);
        GameClock::Reset();
        GameClock::Instance().SetServerTime(later, true);
        Offers().CorrectEndTimes();
    }
    static void EnhanceRune(bool isSuccess, int level = 1) {
        RuneEvents::Enhanced.Raise(RuneItem(RuneType(0), 4, level), isSuccess);
    }
    static void WinMap30() {
        BattleResult battle;
        battle.isVictory = true, battle.mapId = 29;
        BattleRewards::BeforeGrant.Raise(battle);
    }
};

}  // namespace

TEST_F(OffersForActions, OpenAPackOnceADayOrOnlyOnce) {
    const struct {
        OfferCondition condition;
        void (*act)();
        bool isDaily;
    } cases[] = {
        {OfferCondition::GetRune5Star, [] { Rewards::Give(RuneItem(RuneType(0), 4, 0), true, "test"); }, true},
        {OfferCondition::FirstHeroReachLevel12,
         [] {
             HeroItem hero(0, int(ItemType::Hero));
             hero.level = 12;
             HeroItem::LevelledUp.Raise(hero);
         },
         false},
        {OfferCondition::FirstEnhanceRune5StarToLevel10, [] { EnhanceRune(true, 10); }, false},
        {OfferCondition::EnhanceFailed5TimesInARow,
         [] {
             for (int i = 0; i < 5; ++i) EnhanceRune(false);
         },
         true},
        {OfferCondition::PassMap30AndNotIap, WinMap30, false},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(int(test.condition));
        test.act();
        EXPECT_TRUE(IsOpen(test.condition));
        Restart();
        EXPECT_TRUE(IsOpen(test.condition)) << "after a restart";
        EXPECT_EQ(Offers().unseenCondition, test.condition) << "it still opens by itself";
        AdvanceClock(3601);
        test.act();
        EXPECT_FALSE(IsOpen(test.condition)) << "its time is over";
        Offers().BeginDay();
        test.act();
        EXPECT_EQ(IsOpen(test.condition), test.isDaily);
        AdvanceClock(3601);
    }
}

TEST_F(OffersForActions, ContinueAfterAWrongDate) {
    constexpr int64_t kYears = 9 * 365 * GameClock::DAY_SECONDS;
    EnhanceRune(true, 10);
    AdvanceClock(kYears);
    EXPECT_FALSE(IsOpen(OfferCondition::FirstEnhanceRune5StarToLevel10));
    Restart();
    AdvanceClock(-kYears);
    EXPECT_TRUE(IsOpen(OfferCondition::FirstEnhanceRune5StarToLevel10));
}

TEST_F(OffersForActions, KeepTheirDaysWhenTheClockWasSecondsFast) {
    Profile<Payments>().Add("something");
    HeroChoiceOffer& offer = Profile<HeroChoiceOffer>();
    offer.Reopen();
    const int64_t duration = offer.SecondsLeft();
    AdvanceClock(-30);
    Profile<ShopData>().RefreshData();
    EXPECT_NEAR(double(offer.SecondsLeft()), double(duration), 5);
}

TEST_F(OffersForActions, ASuccessEndsAStreakOfFailures) {
    for (int i = 0; i < 9; ++i) EnhanceRune(i == 4);
    EXPECT_FALSE(IsOpen(OfferCondition::EnhanceFailed5TimesInARow));
    EnhanceRune(false);
    EXPECT_TRUE(IsOpen(OfferCondition::EnhanceFailed5TimesInARow));
}

TEST_F(OffersForActions, DoNotCountInTrialsOrForPayingPlayers) {
    Battle::Current().setup.mode = GameMode::HERO_TRIAL;
    HeroItem hero(0, int(ItemType::Hero));
    hero.level = 12;
    HeroItem::LevelledUp.Raise(hero);
    WinMap30();
    Battle::Current().setup = {};
    Profile<Payments>().Add("something");
    WinMap30();
    EXPECT_EQ(Offers().SecondsLeft(), 0);
}

TEST_F(OffersForActions, SellTheirPackOnce) {
    EnhanceRune(true, 10), RuneEvents::Received.Raise(4);
    ASSERT_EQ(Offers().OpenPacks().size(), 2u);
    EXPECT_EQ(Offers().OpenPacks()[0]->bundleName, "rune_level") << "it ends first";
    ScreenStack::Instance().PopUp("FlashSaleConditionScene");
    const float crystals = Profile<Money>().Crystals();
    ASSERT_EQ(Play("wait FlashSaleConditionScene\nrun 0.5\ntap Offer_2/Buy\nwait RewardGiftPopupScene\nrun 0.5\nback\n"
                   "gone RewardGiftPopupScene 5\n"),
              "");
    Restart();
    EXPECT_EQ(Profile<Money>().Crystals(), crystals + 150);
    EXPECT_EQ(Profile<DustAndRatings>().dust.gold, 15);
    EXPECT_EQ(Offers().OpenPacks().size(), 1u);
}

// ---- The mine

TEST_F(OffersForActions, MineLevelsAreOfferedWhenItOpensAndAtCertainLevels) {
    MineRush& rush = Offers().mineRush;
    rush.OpenFirst();
    EXPECT_FALSE(rush.IsOpen()) << "there is no mine yet";
    Profile<Progress>().maps[9].stars = 1;
    Profile<MineData>().RaiseLevelTo(12);
    rush.OpenFirst();
    ASSERT_TRUE(rush.IsOpen());
    EXPECT_EQ(rush.Pack()->rushLevel, 15);
    AdvanceClock(1801), rush.OpenFirst();
    EXPECT_FALSE(rush.IsOpen());
    Profile<MineData>().RaiseLevelTo(14);
    EXPECT_FALSE(rush.IsOpen());
    Profile<MineData>().RaiseLevelTo(15);
    EXPECT_EQ(rush.Pack()->rushLevel, 20);
}

TEST_F(OffersForActions, MineLevelsOnlyRiseAndKeepARunningUpgrade) {
    MineData& mine = Profile<MineData>();
    Profile<Progress>().maps[9].stars = 1;
    Offers().mineRush.OpenFirst();
    mine.StartUpgrade(*Tables::mineLevels[1]);
    ScreenStack::Instance().PopUp("CrystalMineRushScene");
    ASSERT_EQ(Play("wait CrystalMineRushScene\nrun 0.5\ntap CrystalMineRushScene/Buy\nwait RewardGiftPopupScene\n"),
              "");
    EXPECT_EQ(mine.Level(), 5);
    EXPECT_FALSE(Offers().mineRush.IsOpen()) << "the purchase opens no new offer";
    mine.ShortenUpgrade();
    EXPECT_EQ(mine.Level(), 6);
    Rewards::Give(BaseItem(0, 5, int(ItemType::CrystalMineLevel)), true, "test");  // paid for long ago
    EXPECT_EQ(mine.Level(), 6);
}

TEST_F(OffersForActions, TheHighestMineLevelReturnsThePriceOfARunningUpgrade) {
    MineData& mine = Profile<MineData>();
    mine.RaiseLevelTo(15);
    mine.StartUpgrade(*Tables::mineLevels[15]);
    const float gems = Profile<Money>().Gems();
    Rewards::Give(BaseItem(0, 20, int(ItemType::CrystalMineLevel)), true, "test");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 90);
    EXPECT_FALSE(mine.IsUpgrading()) << "crystals can be collected";
}
