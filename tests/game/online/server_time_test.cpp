#include "screens/server_time.h"
#include "../played_screens.h"
#include "base/chance.h"
#include "features/runes/free_chest.h"
#include "features/runes/rune_chests.h"
#include "player/heroes/accessory.h"
#include "player/money.h"
#include "screens/screen_stack.h"
#include "screens/shop_visit.h"
#include "toy_server.h"

namespace {
// Somebody who began without a network, with a clock of his own.
class ServerTime : public PlayedScreens {
protected:
    ServerTime() { ToyServer::Open(answers); }
    ~ServerTime() override { GameClient::Close(), GameClock::Reset(), GameClock::deviceIsAhead = {}; }
    void KnowTime() { (*answers)["region"] = ToyServer::Time(GameClock::DeviceNow()); }
    std::string PlayOnline(const std::string& script) {
        GameClient::DeliverAll(std::chrono::seconds(5));
        return Play(script);
    }
    std::shared_ptr<Answers> answers = std::make_shared<Answers>();
};
}  // namespace

TEST_F(ServerTime, BeginsNothingForWhomNobodyAnsweredInTime) {
    KnowTime();
    int begun = 0;
    WithServerTime([&] { ++begun; });
    EXPECT_EQ(Play("run 16\nwait NotifyPopupScene\n"), "") << "he reads why";
    ScreenStack::Instance().ShowLoading(0, 20);  // of something else
    GameClient::DeliverAll(std::chrono::seconds(5));
    EXPECT_EQ(begun, 0);
    EXPECT_TRUE(ScreenStack::Instance().IsShowLoading());
    ScreenStack::Instance().HideLoading();
    WithServerTime([&] { ++begun; });
    EXPECT_EQ(begun, 1) << "it is known by now";
}

TEST_F(ServerTime, IsAskedForBeforeAnythingTimedIsGiven) {
    struct Case {
        std::string screen, wish;
    };
    ScreenStack::Instance().OpenMain("QuestScene");
    for (const auto& [screen, wish] :
         {Case{"CrystalMinePopUp", "tap Collect\n"}, {"DailyCheckInScene", "tap Take\n"}, {"DailyFortune", ""}}) {
        GameClock::Reset();
        answers->clear();
        ScreenStack::Instance().AddScreen(screen);
        ASSERT_EQ(Play("wait " + screen + "\nrun 0.5\n" + wish), "");
        EXPECT_EQ(PlayOnline("wait NotifyPopupScene\nrun 4\ngone RewardGiftPopupScene\n"), "") << screen;
        KnowTime();
        if (wish.empty()) ScreenStack::Instance().AddScreen(screen);
        ASSERT_EQ(Play("run 0.5\n" + wish), "");
        if (wish.empty()) {
            EXPECT_EQ(PlayOnline("wait DailyFortune\nrun 0.5\n"), "");
            Chance::Seed(2);  // no field of the large wheel
            EXPECT_EQ(Play("tap Spin\n"), "");
        }
        EXPECT_EQ(PlayOnline("wait RewardGiftPopupScene 9\nrun 0.5\nback\nrun 1\nback\nrun 1\n"), "") << screen;
    }
}

// The server tells the time when he takes the chest: then there is a price that he has not seen.
TEST_F(ServerTime, NeitherGivesNorSellsAChestThatOnlyAWrongClockMadeFree) {
    Profile<Money>().SetCrystal(1000), Profile<Money>().SetRuneKeyNumber(0);
    Profile<FreeChest>().Take();
    KnowTime();  // not before: a second earlier he has not taken it yet
    GameClock::deviceIsAhead += std::chrono::hours(5);
    ASSERT_TRUE(RuneChests::IsFree(RuneChests::ONE));
    ScreenStack::Instance().OpenMain(ShopVisit{2});
    ASSERT_EQ(Play("wait ShopScene\nrun 0.5\ntap RuneShop/OpenOne\n"), "");
    EXPECT_EQ(PlayOnline("run 1\nexpect RuneShop/OpenOne/Price 20\ntap RuneShop/OpenOne\nrun 1\n"), "");
    EXPECT_EQ(Profile<Money>().Crystal(), 980) << "once he has seen it";
    EXPECT_EQ(RuneChests::Waiting().size(), 1u);
}

// He is on yesterday's side of midnight until somebody looks at the clock.
TEST_F(ServerTime, BeginsTheDayOnWhichSomethingIsTaken) {
    const DateTime now = GameClock::DeviceNow();
    GameClock::Instance().Setup(now, true);
    PlayerProfile::Instance().RefreshData();
    Daily& daily = Profile<Daily>();
    daily.fortune.wonToday = {4};  // leads to another wheel
    GameClock::Reset();
    GameClock::Instance().Setup(now + std::chrono::days(1), true);
    WithServerTime([&] { daily.fortune.isFreeSpinUsed = true; });
    PlayerProfile::Instance().RefreshData();
    EXPECT_TRUE(daily.fortune.isFreeSpinUsed) << "one a day";
}
