#include "app/root_scene.h"
#include "battle/battle.h"
#include "battle/conduct/spoils.h"
#include "features/offers/triggered_offers.h"
#include "features/worldmap/hub_hooks.h"
#include "paying_store.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/shop/purchases.h"
#include "screens/screen_stack.h"

class Offers : public PayingPlayer {
protected:
    static void Win(int map, int starBefore = 0) {
        BattleResult battle;
        battle.isVictory = true, battle.mapId = map - 1, battle.starBefore = starBefore;
        Spoils::Rewarding.Raise(battle);
    }
    static void GoTo(DateTime time) {
        GameClock::Reset();
        GameClock::Instance().Setup(time, true);
    }
    static OneTimeOffers& Maps() { return Profile<TriggeredOffers>().maps; }
};

TEST_F(Offers, OpenWithTheFirstVictoryOnCertainMaps) {
    Win(4), Win(5), Win(10, 2);
    EXPECT_EQ(Maps().OpenMaps(), std::vector{5});
    Battle::Now().setup.difficulty = DifficultyType::NIGHTMARE;
    Win(15);
    EXPECT_EQ(Maps().OpenMaps(), std::vector{5});
}

TEST_F(Offers, SellEachPackOnceAndCloseWhenNothingIsLeft) {
    Win(5);
    const auto packs = OneTimeOffers::PacksOf(5);
    ASSERT_EQ(packs.size(), 3u);
    ScreenStack::Instance().PopUp("OneTimeOfferScene");
    const float gems = Profile<Money>().Gem();
    ASSERT_EQ(Play("wait OneTimeOfferScene\nrun 0.5\ntap Offer_2/Buy\nwait RewardGiftPopupScene\nrun 0.5\nback\n"
                   "gone RewardGiftPopupScene 5\n"),
              "");
    EXPECT_EQ(Profile<Money>().Gem(), gems + 120);
    EXPECT_FALSE(Purchases::CanBuy(*packs[2]));

    Restart();
    EXPECT_FALSE(Purchases::CanBuy(*packs[2]));
    ASSERT_TRUE(Purchases::CanBuy(*packs[1]));
    Maps().Take(*packs[0]), Maps().Take(*packs[1]);
    Maps().CloseEnded();
    EXPECT_TRUE(Maps().OpenMaps().empty());
    Win(5);
    EXPECT_TRUE(Maps().OpenMaps().empty()) << "once and never again";
}

TEST_F(Offers, GoWithTheirPurchaseAlsoWhenItMakesAVip) {
    Node::Make("Root").Add<RootScene>();
    Profile<Progress>().GetMap(0)->star = 3;
    ScreenStack::Instance().PopUp("FirstIAPScene");
    EXPECT_EQ(Play("wait FirstIAPScene\nrun 0.5\ntap FirstIAPScene/Buy\ngone FirstIAPScene 3\n"
                   "wait RewardGiftPopupScene\nrun 0.5\nback\nwait NotifyRequirePopupScene\n"),
              "");
}

TEST_F(Offers, WhichRunOutWhileTheyAreOpenSaySoAndGo) {
    HubHooks::RefreshDay();  // he has just begun
    for (int map = 0; map < 5; ++map) Profile<Progress>().maps[size_t(map)].star = 3;
    HubHooks::RefreshDay();
    Win(5);
    for (const std::string scene :
         {"OneTimeOfferScene", "StarterPackScene", "ShopSalebundleScene", "BuyFourTowerPurpleScene"}) {
        ScreenStack::Instance().PopUp(scene);
        ASSERT_EQ(Play("wait " + scene + "\nrun 1\nwait " + scene + "\n"), "") << scene;
        const bool isShort = scene == "OneTimeOfferScene" || scene == "StarterPackScene";
        const DateTime now = GameClock::Instance().Now();
        GoTo(now + std::chrono::hours(isShort ? 2 : 100));
        EXPECT_EQ(Play("wait NotifyPopupScene 3\ngone " + scene + " 3\n"), "") << scene;
        GoTo(now);
    }
}
