#include "hud/after_battle.h"
#include "../videos/instant_videos.h"
#include "base/build_settings.h"
#include "battle/battle.h"
#include "battle/rules/battle_rewards.h"
#include "features/offers/auto_offer_limiter.h"
#include "features/offers/sale_after_battle.h"
#include "features/offers/sale_bundle_scene.h"
#include "instant_store.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/shop/payments.h"
#include "screens/screen_stack.h"

class AfterTheBattle : public PayingPlayer {
protected:
    AfterTheBattle() { LocalStorage::Get().SetInt(AutoOfferLimiter::kPlayTimeKey, 1800); }
    ~AfterTheBattle() override { GameClock::deviceOffset = {}; }
    // Leaves the result of a battle, whose rewards were reported before.
    static void LeaveBattle(int map, bool isVictory = true) {
        BattleResult battle;
        battle.isVictory = isVictory, battle.mapId = map - 1;
        BattleRewards::BeforeGrant.Raise(battle);
        AfterBattle::LeaveResult(PopupAnswer::Continue, battle);
    }
};

TEST_F(AfterTheBattle, ADefeatShowsTheTeamAndTheWorstEnemy) {
    BattleResult battle;
    battle.mapId = 3, battle.costliestEnemy = 5, battle.heroes.resize(2);
    battle.heroes[1].level = battle.heroes[1].levelBefore + 1;
    ScreenStack::Instance().PopUp(battle);
    EXPECT_EQ(Play("wait RewardPopupScene/Hero_0\ngone RewardPopupScene/Hero_2 0\nwait RewardPopupScene/Enemy 0\n"
                   "wait RewardPopupScene/Hero_1/Risen\ngone RewardPopupScene/Hero_0/Risen 0\n"),
              "");
}

TEST_F(AfterTheBattle, FirstVictoriesOnSomeMapsOfferAPackOnce) {
    const float gems = Profile<Money>().Gems();
    LeaveBattle(8);
    ASSERT_EQ(Play("wait WinningOfferScene\nrun 0.5\nback\nwait RequirePopupScene\nrun 0.5\n"
                   "tap RequirePopupScene/Exit\ngone RequirePopupScene 5\n"
                   "tap WinningOfferScene/Buy\nwait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\n"
                   "tap WinningOfferScene/Buy\nrun 0.5\nback\nwait WorldMap 10\n"),
              "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 15);
    Profile<Progress>().maps[7].stars = 1;
    LeaveBattle(8);
    EXPECT_FALSE(ScreenStack::Instance().IsScreenOpen("WinningOfferScene"));
    LeaveBattle(12, false);
    ASSERT_EQ(Play("run 0.5\ngone WinningOfferScene\n"), "");
}

// Otherwise the count would go on, with its sounds, behind the offer.
TEST_F(AfterTheBattle, TheNextScreenEndsTheCountOfGems) {
    BattleResult battle;
    battle.isVictory = true, battle.stars = 3, battle.mapId = 7, battle.gems = 1000;
    BattleRewards::BeforeGrant.Raise(battle);
    ScreenStack::Instance().PopUp(battle);
    EXPECT_EQ(Play("wait RewardPopupScene/Gems\ntap RewardPopupScene/Continue\nrun 0.1\n"
                   "expect RewardPopupScene/Gems +1000\ngone RewardPopupScene/Video 0\nwait WinningOfferScene\n"),
              "");
}

// A video must not be shown if it would bring nothing.
TEST_F(AfterTheBattle, VictoryPacksAreBoughtOrTakenForAVideoButNotBoth) {
    AdService::current = std::make_unique<InstantVideos>();
    LeaveBattle(8);
    const std::string close = "wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\nrun 0.5\n";
    const std::string lacking = Play("wait WinningOfferScene\nrun 0.5\ntap WinningOfferScene/Buy\n" + close +
                                     "tap WinningOfferScene/Video\nrun 0.5\nback\nwait WorldMap 10\n");
    EXPECT_EQ(static_cast<InstantVideos&>(*AdService::current).showCount, 0);
    AdService::current.reset();
    EXPECT_EQ(lacking, "");
}

TEST_F(AfterTheBattle, SalesNeedAPauseAndSomeBattles) {
    SaleAfterBattle sales;
    const auto battles = [&sales](int number) {
        int due = 0;
        for (int i = 0; i < number; ++i) sales.CountBattle(), due += sales.IsDue(4);
        return due;
    };
    EXPECT_EQ(battles(4), 0);
    EXPECT_EQ(battles(1), 1) << "the first one needs no pause";
    EXPECT_FALSE(sales.IsDue(3)) << "too early in the campaign";
    sales.OnOfferClosed();
    EXPECT_EQ(battles(9), 0);
    GameClock::deviceOffset += std::chrono::minutes(5);
    EXPECT_EQ(battles(4), 0);
    EXPECT_EQ(battles(1), 1);
}

TEST_F(AfterTheBattle, SalesUseUpTheTurnOfOtherOffers) {
    GameClock::deviceOffset += std::chrono::hours(1);  // a sale may have opened earlier in this process
    for (int i = 0; i < 5; ++i) LeaveBattle(4);
    ASSERT_EQ(Play("run 0.5\nback\nwait WorldMap 10\n"), "");
    EXPECT_FALSE(AutoOfferLimiter::TryTakeTurn());
}

static bool isPiggyBankNext = false;
static const AfterBattle::Interlude piggyBank(1, [](const BattleResult&, const std::function<void()>& then) {
    if (!std::exchange(isPiggyBankNext, false)) return false;
    ScreenStack::Instance().PopUp("RequireBuyInvestScene", then);
    return true;
});

TEST_F(AfterTheBattle, PurchasesAreShownBeforeTheWorldMapOpens) {
    isPiggyBankNext = true;
    LeaveBattle(4);
    const std::string look = "run 1\nwait RewardGiftPopupScene\ngone WorldMap 0\nback\n";
    EXPECT_EQ(Play("wait RequireBuyInvestScene\nrun 0.5\ntap RequireBuyInvestScene/Buy\n" + look + look +
                   "wait WorldMap 10\n"),
              "");
}

TEST_F(AfterTheBattle, TestersAreAskedForFeedback) {
    LeaveBattle(3);
    ASSERT_EQ(Play("run 0.5\ngone FeedbackBetaScene\nwait WorldMap 10\n"), "");
    const int pauses = World::Get().clock.pauseCount;
    BuildSettings::Instance().isTest = true;
    LeaveBattle(3);
    EXPECT_GT(World::Get().clock.pauseCount, pauses);
    const std::string lacking =
        Play("wait FeedbackBetaScene\nrun 0.5\ntap FeedbackBetaScene/Go\ngone FeedbackBetaScene 5\nrun 0.5\n");
    BuildSettings::Instance().isTest = false;
    EXPECT_EQ(lacking, "");
    EXPECT_EQ(World::Get().clock.pauseCount, pauses) << "and the game goes on";
}

TEST_F(AfterTheBattle, OffersOpenOnceADayAndNeverForNewPlayers) {
    GameClock::Reset();  // the clock follows the device again
    const auto comesOn = [](int day, const char* lasting = "") {
        GameClock::deviceOffset = std::chrono::days(day);
        return AutoOfferLimiter::TryTakeTurn(lasting);
    };
    LocalStorage::Get().SetInt(AutoOfferLimiter::kPlayTimeKey, 1799);
    EXPECT_FALSE(comesOn(0));
    LocalStorage::Get().SetInt(AutoOfferLimiter::kPlayTimeKey, 1800);
    EXPECT_TRUE(comesOn(0, "cards"));
    EXPECT_FALSE(comesOn(0));
    EXPECT_FALSE(comesOn(1, "cards")) << "others have their turn";
    EXPECT_TRUE(comesOn(1, "baskets"));
    EXPECT_FALSE(comesOn(1));
    EXPECT_TRUE(comesOn(7, "cards"));
}

// ---- The shop's own packs

TEST_F(AfterTheBattle, HeroPacksNeedTheirMap) {
    ScreenStack::Instance().PopUp(SaleBundleParams{6});
    ASSERT_EQ(Play("wait ShopSalebundleScene\nrun 0.5\ntap ShopSalebundleScene/Buy\nrun 0.5\nback\n"
                   "gone ShopSalebundleScene 5\n"),
              "");
    EXPECT_FALSE(Profile<Progress>().IsHeroUnlocked(5));
    Profile<Progress>().maps[9].stars = 1;
    ScreenStack::Instance().PopUp(SaleBundleParams{6});
    ASSERT_EQ(Play("wait ShopSalebundleScene\nrun 0.5\ntap ShopSalebundleScene/Buy\nwait RewardGiftPopupScene\n"), "");
    EXPECT_TRUE(Profile<Progress>().IsHeroUnlocked(5));
}

TEST_F(AfterTheBattle, ChosenHeroesAreOrderedOnlyWhenComplete) {
    Profile<Progress>().maps[9].stars = 1;
    Profile<Payments>().Add("something");
    const auto lacking = Profile<Progress>().GetHeroesForSale();
    const int first = lacking[0]->id, second = lacking[1]->id;
    ScreenStack::Instance().PopUp("ShopSalebundleSpecialScene");
    ASSERT_EQ(
        Play("wait ShopSalebundleSpecialScene\nrun 0.5\ntap Thing_0\ntap ShopSalebundleSpecialScene/Buy\nrun 0.5\n"
             "gone RewardGiftPopupScene\ntap Thing_0\ntap Thing_0\ntap Thing_1\n"
             "tap ShopSalebundleSpecialScene/Buy\nwait RewardGiftPopupScene\n"),
        "");
    EXPECT_TRUE(Profile<Progress>().IsHeroUnlocked(first));
    EXPECT_TRUE(Profile<Progress>().IsHeroUnlocked(second));
}

TEST_F(AfterTheBattle, HeroesUnlockedDuringTheChoiceAreNotSold) {
    Profile<Progress>().maps[9].stars = 1;
    Profile<Payments>().Add("something");
    const int first = Profile<Progress>().GetHeroesForSale()[0]->id;
    ScreenStack::Instance().PopUp("ShopSalebundleSpecialScene");
    ASSERT_EQ(Play("wait ShopSalebundleSpecialScene\nrun 0.5\ntap Thing_0\nrun 0.5\ntap Thing_1\nrun 0.5\n"), "");
    Rewards::Give(BaseItem(first, 1, int(ItemType::Hero)), true, "test");
    EXPECT_EQ(Play("run 0.5\ntap ShopSalebundleSpecialScene/Buy\nrun 1\ngone RewardGiftPopupScene 0\n"
                   "tap Thing_0\nrun 0.5\ntap Thing_1\nrun 0.5\ntap ShopSalebundleSpecialScene/Buy\n"
                   "wait RewardGiftPopupScene\n"),
              "");
}
