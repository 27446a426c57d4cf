#include "app/root_scene.h"
#include "battle/battle.h"
#include "battle/rules/battle_rewards.h"
#include "features/offers/triggered_offers.h"
#include "features/shop/purple_tower_scene.h"
#include "features/worldmap/hub_hooks.h"
#include "instant_store.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/shop/purchases.h"
#include "screens/picture_names.h"
#include "screens/screen_stack.h"

class Offers : public PayingPlayer {
protected:
    static void WinMap(int map, int starBefore = 0) {
        BattleResult battle;
        battle.isVictory = true, battle.mapId = map - 1, battle.starsBefore = starBefore;
        BattleRewards::BeforeGrant.Raise(battle);
    }
    static void SetTime(DateTime time) {
        GameClock::Reset();
        GameClock::Instance().SetServerTime(time, true);
    }
    static OneTimeOffers& MapOffers() { return Profile<TriggeredOffers>().oneTimeOffers; }
};

TEST_F(Offers, OpenWithTheFirstVictoryOnCertainMaps) {
    WinMap(4), WinMap(5), WinMap(10, 2);
    EXPECT_EQ(MapOffers().OpenMaps(), std::vector{5});
    Battle::Current().setup.difficulty = DifficultyType::NIGHTMARE;
    WinMap(15);
    EXPECT_EQ(MapOffers().OpenMaps(), std::vector{5});
}

TEST_F(Offers, SellEachPackOnceAndCloseWhenNothingIsLeft) {
    WinMap(5);
    const auto packs = OneTimeOffers::PacksOf(5);
    ASSERT_EQ(packs.size(), 3u);
    ScreenStack::Instance().PopUp("OneTimeOfferScene");
    const float gems = Profile<Money>().Gems();
    ASSERT_EQ(Play("wait OneTimeOfferScene\nrun 0.5\ntap Offer_2/Buy\nwait RewardGiftPopupScene\nrun 0.5\nback\n"
                   "gone RewardGiftPopupScene 5\n"),
              "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 120);
    EXPECT_FALSE(Purchases::CanBuy(*packs[2]));

    Restart();
    EXPECT_FALSE(Purchases::CanBuy(*packs[2]));
    ASSERT_TRUE(Purchases::CanBuy(*packs[1]));
    MapOffers().MarkTaken(*packs[0]), MapOffers().MarkTaken(*packs[1]);
    MapOffers().CloseEnded();
    EXPECT_TRUE(MapOffers().OpenMaps().empty());
    WinMap(5);
    EXPECT_TRUE(MapOffers().OpenMaps().empty()) << "once and never again";
}

TEST_F(Offers, CloseAfterAPurchaseThatRaisesTheVipLevel) {
    Node::Make("Root").Add<RootScene>();
    Profile<Progress>().GetMap(0)->stars = 3;
    ScreenStack::Instance().PopUp("FirstIAPScene");
    EXPECT_EQ(Play("wait FirstIAPScene\nrun 0.5\ntap FirstIAPScene/Buy\ngone FirstIAPScene 3\n"
                   "wait RewardGiftPopupScene\nrun 0.5\nback\nwait NotifyRequirePopupScene\n"),
              "");
}

TEST_F(Offers, CloseWithANoticeWhenTheyEnd) {
    HubHooks::RefreshAll();  // the game notices that the player is new
    for (int map = 0; map < 5; ++map) Profile<Progress>().maps[size_t(map)].stars = 3;
    HubHooks::RefreshAll();
    WinMap(5);
    for (const std::string scene :
         {"OneTimeOfferScene", "StarterPackScene", "ShopSalebundleScene", "BuyFourTowerPurpleScene"}) {
        ScreenStack::Instance().PopUp(scene);
        ASSERT_EQ(Play("wait " + scene + "\nrun 1\nwait " + scene + "\n"), "") << scene;
        const bool isShort = scene == "OneTimeOfferScene" || scene == "StarterPackScene";
        const DateTime now = GameClock::Instance().Now();
        SetTime(now + std::chrono::hours(isShort ? 2 : 100));
        EXPECT_EQ(Play("wait NotifyPopupScene 3\ngone " + scene + " 3\n"), "") << scene;
        SetTime(now);
    }
}

TEST_F(Offers, ShowThePurpleTowersWhoseSkillsTheyDescribe) {
    for (const TowerType line : {TowerType::Archer, TowerType::Barrack, TowerType::Mage, TowerType::Golem}) {
        ScreenStack::Instance().PopUp(PurpleTowerParams{line});
        ASSERT_EQ(Play("wait NotifyUnlockTowerPurpleScene\nrun 0.5\n"), "");
        const auto& details = dynamic_cast<PurpleTowerScene&>(*ScreenStack::Instance().Front());
        EXPECT_EQ(details.image->sprite, PictureNames::GetIcon(ItemType::UnlockTowerPurple, int(line)));
        ASSERT_EQ(Play("back\ngone NotifyUnlockTowerPurpleScene\n"), "");
    }
}
