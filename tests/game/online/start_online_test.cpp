// What the game does with the server's words, screens included.
#include "../played_screens.h"
#include "base/app_version.h"
#include "base/time_manager.h"
#include "design/remote_config_manager.h"
#include "features/worldmap/deep_links.h"
#include "player/mine_data.h"

struct OnlineScreens : PlayedScreens {
    ~OnlineScreens() override { TimeManager::Reset(), RemoteConfigManager::Reset(); }
};

TEST_F(OnlineScreens, TheServerChangesOnlyValuesThatTheGameKnows) {
    RemoteConfigManager& values = RemoteConfigManager::Instance();
    EXPECT_TRUE(values.GetBoolValue("ads_before_start"));
    values.Read(R"({"remote":{"ads_before_start":false,"reward_ad_divide":3,"gems":9,"game_lowest_version":"9.0.0"}})");
    for (const char* nonsense : {"", "[]", R"({"remote":7})", R"({"remote":{"reward_ad_divide":"x"}})"})
        values.Read(nonsense);
    EXPECT_FALSE(values.GetBoolValue("ads_before_start"));
    EXPECT_EQ(values.GetIntValue("reward_ad_divide"), 3);
    EXPECT_EQ(values.GetStringValue("game_lowest_version"), "9.0.0");
}

TEST_F(OnlineScreens, ALinkWaitsForTheWorldMapAndANonsensicalOneIsForgotten) {
    DeepLinks::LinkPathToPopup("/hero_ruzudad/");
    EXPECT_EQ(DeepLinks::CurrTarget(), "hero_ruzudad");
    EXPECT_TRUE(DeepLinks::Follow());
    EXPECT_EQ(Play("wait HeroScene"), "");
    for (const char* wrong : {"17", "0", "none", "../../etc", "99999999999999999999"}) {
        DeepLinks::Remember(wrong);
        EXPECT_FALSE(DeepLinks::Follow()) << wrong;
        EXPECT_EQ(DeepLinks::CurrTarget(), "");
    }
}

TEST_F(OnlineScreens, TheMineGoesOnWhenTheDevicesClockWasAhead) {
    MineData& mine = Profile<MineData>();
    const DateTime now = TimeManager::DeviceNow();
    TimeManager::Instance().Setup(now + std::chrono::years(73), true);
    mine.CollectCrystal();
    TimeManager::Reset();
    TimeManager::Instance().Setup(now, true);
    mine.RefreshData();
    TimeManager::Reset();
    TimeManager::Instance().Setup(now + std::chrono::days(2), true);
    EXPECT_GT(mine.GetCrystalToCollect(), 0);
}
