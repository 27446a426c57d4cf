#include "../online/toy_server.h"
#include "../played_screens.h"
#include "base/game_clock.h"
#include "features/runes/free_chest.h"
#include "features/runes/rune_chests.h"
#include "player/heroes/accessory.h"
#include "player/money.h"
#include "screens/screen_stack.h"
#include "screens/shop_visit.h"

#include <nlohmann/json.hpp>

// The server tells the time when he takes the chest: then there is a price that he has not seen.
TEST_F(PlayedScreens, ARuneChestThatOnlyAWrongClockMadeFreeIsNeitherGivenNorPaid) {
    const auto answers = std::make_shared<Answers>();
    const nlohmann::json now = {{"timeInMiliseconds", GameClock::Instance().NowInSeconds() * 1000},
                                {"countryCode", "de"}};
    (*answers)["region"] = {200, DataEncryption("password", "salt").Encrypt(now.dump())};
    ToyServer::Open(answers);
    Profile<Money>().SetCrystal(1000), Profile<Money>().SetRuneKeyNumber(0);
    Profile<FreeChest>().Take();
    GameClock::deviceIsAhead = std::chrono::hours(5);
    ASSERT_TRUE(RuneChests::IsFree(RuneChests::ONE));
    ScreenStack::Instance().OpenMain(ShopVisit{2});
    ASSERT_EQ(Play("wait ShopScene\nrun 0.5\ntap RuneShop/OpenOne\n"), "");
    GameClient::DeliverAll(std::chrono::seconds(5));
    ASSERT_TRUE(GameClock::Instance().IsSyncedTimeWithServer());
    EXPECT_EQ(Play("run 1\nexpect RuneShop/OpenOne/Price 20\ntap RuneShop/OpenOne\nrun 1\n"), "");
    EXPECT_EQ(Profile<Money>().Crystal(), 980) << "once he has seen it";
    EXPECT_EQ(RuneChests::Waiting().size(), 1u);
}
