#include "battle/battle.h"
#include "battle/conduct/spoils.h"
#include "design/goods/shop_tables.h"
#include "features/offers/triggered_offers.h"
#include "paying_store.h"
#include "player/event_data.h"
#include "player/mine_data.h"
#include "player/money.h"
#include "player/runes/rune_news.h"
#include "player/shop/payments.h"
#include "screens/screen_stack.h"

namespace {

class Deeds : public PayingPlayer {
protected:
    using Deed = DeedOffers::Deed;
    static DeedOffers& Offers() { return Profile<TriggeredOffers>().deeds; }
    static bool IsOpen(Deed deed) { return Offers().SecondsLeft(deed) > 0; }
    static void Pass(int64_t seconds) {
        const DateTime later = GameClock::Instance().Now() + std::chrono::seconds(seconds);
        GameClock::Reset();
        GameClock::Instance().Setup(later, true);
        Offers().CorrectEnds();
    }
    static void Enhance(bool isSuccess, int level = 1) {
        RuneNews::Enhanced.Raise(RuneItem(RuneType(0), 4, level), isSuccess);
    }
    static void WinMap30() {
        BattleResult battle;
        battle.isVictory = true, battle.mapId = 29;
        Spoils::Rewarding.Raise(battle);
    }
};

}  // namespace

TEST_F(Deeds, OpenAPackOnceADayOrOnceALife) {
    const struct {
        Deed deed;
        void (*act)();
        bool isDaily;
    } cases[] = {
        {Deed::GetRune5Star, [] { Rewards::AddData(RuneItem(RuneType(0), 4, 0), true, "test"); }, true},
        {Deed::FirstHeroReachLevel12,
         [] {
             HeroItem hero(0, int(ItemType::Hero));
             hero.level = 12;
             HeroItem::Risen.Raise(hero);
         },
         false},
        {Deed::FirstEnhanceRune5StarToLevel10, [] { Enhance(true, 10); }, false},
        {Deed::EnhanceFailed5TimesInARow,
         [] {
             for (int i = 0; i < 5; ++i) Enhance(false);
         },
         true},
        {Deed::PassMap30AndNotIap, WinMap30, false},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(int(test.deed));
        test.act();
        EXPECT_TRUE(IsOpen(test.deed));
        Restart();
        EXPECT_TRUE(IsOpen(test.deed)) << "after a restart";
        Pass(3601);
        test.act();
        EXPECT_FALSE(IsOpen(test.deed)) << "it has had its time";
        Offers().BeginDay();
        test.act();
        EXPECT_EQ(IsOpen(test.deed), test.isDaily);
        Pass(3601);
    }
}

TEST_F(Deeds, GoOnAfterAWrongDate) {
    constexpr int64_t kYears = 9 * 365 * GameClock::DAY_SECONDS;
    Enhance(true, 10);
    Pass(kYears);
    EXPECT_FALSE(IsOpen(Deed::FirstEnhanceRune5StarToLevel10));
    Restart();
    Pass(-kYears);
    EXPECT_TRUE(IsOpen(Deed::FirstEnhanceRune5StarToLevel10));
}

TEST_F(Deeds, ASuccessEndsTheRowOfFailures) {
    for (int i = 0; i < 9; ++i) Enhance(i == 4);
    EXPECT_FALSE(IsOpen(Deed::EnhanceFailed5TimesInARow));
    Enhance(false);
    EXPECT_TRUE(IsOpen(Deed::EnhanceFailed5TimesInARow));
}

TEST_F(Deeds, DoNotCountOnTrialOrForThoseWhoHavePaid) {
    Battle::Now().setup.mode = GameMode::HERO_TRIAL;
    HeroItem hero(0, int(ItemType::Hero));
    hero.level = 12;
    HeroItem::Risen.Raise(hero);
    WinMap30();
    Battle::Now().setup = {};
    Profile<Payments>().Add("something");
    WinMap30();
    EXPECT_EQ(Offers().SecondsLeft(), 0);
}

TEST_F(Deeds, SellTheirPackOnce) {
    Enhance(true, 10), RuneNews::Received.Raise(4);
    ASSERT_EQ(Offers().OpenPacks().size(), 2u);
    EXPECT_EQ(Offers().OpenPacks()[0]->nameBundle, "rune_level") << "it ends first";
    ScreenStack::Instance().PopUp("FlashSaleConditionScene");
    const float crystals = Profile<Money>().Crystal();
    ASSERT_EQ(Play("wait FlashSaleConditionScene\nrun 0.5\ntap Offer_2/Buy\nwait RewardGiftPopupScene\nrun 0.5\nback\n"
                   "gone RewardGiftPopupScene 5\n"),
              "");
    Restart();
    EXPECT_EQ(Profile<Money>().Crystal(), crystals + 150);
    EXPECT_EQ(Profile<EventData>().dust.gold, 15);
    EXPECT_EQ(Offers().OpenPacks().size(), 1u);
}

// ---- The mine

TEST_F(Deeds, TheMineIsOfferedDeeperWhenItIsNewAndAtItsSteps) {
    MineRush& rush = Offers().mine;
    rush.OpenFirst();
    EXPECT_FALSE(rush.IsOpen()) << "there is no mine yet";
    Profile<Progress>().maps[9].star = 1;
    Profile<MineData>().DeepenTo(12);
    rush.OpenFirst();
    ASSERT_TRUE(rush.IsOpen());
    EXPECT_EQ(rush.Pack()->rushLevel, 15);
    Pass(1801), rush.OpenFirst();
    EXPECT_FALSE(rush.IsOpen());
    Profile<MineData>().DeepenTo(14);
    EXPECT_FALSE(rush.IsOpen());
    Profile<MineData>().DeepenTo(15);
    EXPECT_EQ(rush.Pack()->rushLevel, 20);
}

TEST_F(Deeds, TheMineOnlyGetsDeeperAndKeepsWhatIsDugFor) {
    MineData& mine = Profile<MineData>();
    Profile<Progress>().maps[9].star = 1;
    Offers().mine.OpenFirst();
    mine.Upgrade(*Tables::mineLevels[1]);
    ScreenStack::Instance().PopUp("CrystalMineRushScene");
    ASSERT_EQ(Play("wait CrystalMineRushScene\nrun 0.5\ntap CrystalMineRushScene/Buy\nwait RewardGiftPopupScene\n"),
              "");
    EXPECT_EQ(mine.Level(), 5);
    EXPECT_FALSE(Offers().mine.IsOpen()) << "what he has just bought offers nothing again";
    mine.DecreaseUpgradeTime();
    EXPECT_EQ(mine.Level(), 6);
    Rewards::AddData(BaseItem(0, 5, int(ItemType::CrystalMineLevel)), true, "test");  // paid for long ago
    EXPECT_EQ(mine.Level(), 6);
}
