#include "../table_rows.h"
#include "base/app_version.h"
#include "base/build_settings.h"
#include "design/game_tables.h"
#include "features/presents/compensation_gifts.h"
#include "features/quests/unclaimed_gifts.h"
#include "instant_store.h"
#include "player/ads_data.h"
#include "player/item_choice.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/shop/purchases.h"
#include "screens/screen_stack.h"

class Presents : public PayingPlayer {
protected:
    ~Presents() override { CompensationGifts::Read("{}"), BuildSettings::Instance().isBuy = false; }
    static void SendCompensation(const std::string& gifts, const std::string& version = AppVersion()) {
        CompensationGifts::Read(
            "{\"enable_compensation\":true,\"platform_compensation\":\"all\",\"version_compensation\":\"" + version +
            "\",\"reward_compensation\":" + gifts + "}");
    }
};

TEST_F(Presents, CompensateThePlayerOnce) {
    const float gems = Profile<Money>().Gems();
    SendCompensation("[0, 50, 0, 0, 20, 9]");
    ScreenStack::Instance().PopUp("RewardCompensationPopupScene");
    EXPECT_EQ(Play("wait RewardCompensationPopupScene\nrun 0.5\ntap Take\ngone RewardCompensationPopupScene 3\n"), "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 50);
    Restart();
    ScreenStack::Instance().PopUp("RewardCompensationPopupScene");
    EXPECT_EQ(Play("run 0.5\ngone RewardCompensationPopupScene 3\n"), "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 50);
}

TEST_F(Presents, WithAChoiceWaitUntilThePlayerChooses) {
    const int before = Profile<HeroEquipment>().Runes().CountRunes();
    SendCompensation("[4, 1, 18]");
    ScreenStack::Instance().OpenMain("WorldMap");
    ASSERT_EQ(Play("wait RewardCompensationPopupScene\nrun 0.5\ntap Take\ngone RewardCompensationPopupScene 3\n"), "");
    for (const char* button : {"Close", "Thing_3\nrun 0.1\ntap SelectedRuneScene/Take"}) {
        EXPECT_EQ(Play(std::string("wait SelectedRuneScene\nrun 0.5\ntap SelectedRuneScene/") + button +
                       "\ngone SelectedRuneScene 5\n"),
                  "");
        Restart();
        Profile<UnclaimedGifts>().Deliver();
    }
    EXPECT_EQ(Profile<HeroEquipment>().Runes().CountRunes(), before + 1);
}

TEST_F(Presents, RefuseInvalidGiftsFromTheServer) {
    for (const char* gifts : {"[]", "[0, 50]", "[0, 1, 28]", "[0, -50, 0]", "7"}) {
        SendCompensation(gifts);
        EXPECT_TRUE(CompensationGifts::All().empty()) << gifts;
    }
    SendCompensation("[" + std::string(100000, '[') + std::string(100000, ']') + ", 1, 0]");
    EXPECT_TRUE(CompensationGifts::All().empty()) << "too deep for the stack";
    SendCompensation("[0, 50, 0]", "0.0.1");
    EXPECT_TRUE(CompensationGifts::All().empty()) << "for another version";
}

TEST_F(Presents, ThankBuyersOfThePremiumEditionOnce) {
    BuildSettings::Instance().isBuy = true;
    const float gems = Profile<Money>().Gems();
    ScreenStack::Instance().AddScreen("VipScene");
    ASSERT_EQ(Play("wait VipScene\nrun 0.5\ntap Benefits\nwait RewardPremiumVersion\nrun 0.5\ntap Take\n"
                   "wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\n"),
              "");
    Play("tap Take\nrun 0.5\n");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 200);
    Restart();
    EXPECT_TRUE(Profile<Progress>().hasClaimedPremiumReward && Profile<Progress>().hasSeenVipNotice);
}

TEST_F(Presents, RemoveAdsPermanently) {
    ScreenStack::Instance().PopUp("RemoveAdScene");
    ASSERT_EQ(Play("wait RemoveAdScene\nrun 0.5\ntap Take\ngone RemoveAdScene 5\n"), "");
    Restart();
    EXPECT_TRUE(Profile<AdsData>().HasRemovedAds());
    const auto all = RowsIn<ShopItemData>("FirstIAPDataLoader/removeAd");
    EXPECT_FALSE(Purchases::CanBuy(*all.at(0)));
}

TEST_F(Presents, CanBeTickedInAList) {
    ItemChoice request;
    request.count = 2, request.scene = "SelectRuneScene";
    for (int kind = 0; kind < 10; ++kind) request.items.push_back(std::make_shared<RuneItem>(RuneType(kind), 4));
    std::vector<int> chosen;
    request.onChosen = [&](const Gifts& runes) {
        for (const auto& rune : runes) chosen.push_back(rune->id);
    };
    ScreenStack::Instance().PopUp(request);
    ASSERT_EQ(
        Play(
            "wait SelectRuneScene\nrun 0.5\ntap Thing_3\ntap Thing_9\ntap Thing_1\ntap Thing_3\ntap Thing_1\ntap Take\n"
            "gone SelectRuneScene 5\n"),
        "");
    EXPECT_EQ(chosen, (std::vector{9, 1})) << "the third one has no place until another is given back";
}
