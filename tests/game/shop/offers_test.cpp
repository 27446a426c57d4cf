#include "battle/battle.h"
#include "battle/conduct/spoils.h"
#include "features/offers/trigger_event_data.h"
#include "paying_store.h"
#include "player/money.h"
#include "player/shop/purchases.h"
#include "screens/screen_stack.h"

class Offers : public PayingPlayer {
protected:
    static void Win(int map, int starBefore = 0) {
        BattleResult battle;
        battle.isVictory = true, battle.mapId = map - 1, battle.starBefore = starBefore;
        Spoils::Rewarding.Raise(battle);
    }
    static OneTimeOffers& Maps() { return Profile<TriggerEventData>().maps; }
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
