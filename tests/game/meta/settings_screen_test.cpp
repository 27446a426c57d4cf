#include "../played_screens.h"
#include "base/achievement_service.h"
#include "base/build_settings.h"
#include "base/payment_service.h"
#include "design/remote_values.h"
#include "features/settings/world_map_setting_scene.h"
#include "player/days/device_reminders.h"
#include "screens/screen_stack.h"
#include "ui/screen_checker.h"

#include <ctime>

class SettingsScreen : public PlayedScreens {
protected:
    struct FakeAchievements : AchievementService {
        void Report(const std::string&, int, int) override {}
        bool Show() override { return ++showCount > 1; }  // the player signs in after the first call
        static inline int showCount = 0;
    };
    struct FakeStore : PaymentService {
        void Buy(const std::string&, const std::string&, const std::string&) override {}
        void ReportPaidOrders() override { ++reportCount; }
        bool CanRestore() const override { return true; }
        void FinishOrder(const std::string&) override {}
        static inline int reportCount = 0;
    };
    ~SettingsScreen() override { AchievementService::current.reset(), PaymentService::current.reset(); }
    std::string Open() {
        ScreenStack::Instance().OpenMain("WorldMapSettingScene");
        return Play("wait WorldMapSettingScene\nrun 0.5\n");
    }
};

TEST_F(SettingsScreen, LeadsToTheDailyGiftOnceItIsUnlocked) {
    ASSERT_EQ(Open(), "");
    EXPECT_EQ(Play("tap DailyGift\nwait NotifyPopupScene\nexpect NotifyPopupScene Win map 5 first.\n"
                   "gone NotifyPopupScene 5\ngone DailyCheckInScene\n"),
              "");
    Profile<Progress>().GetMap(4)->stars = 1;
    EXPECT_EQ(Play("tap DailyGift\nwait DailyCheckInScene\nrun 0.5\nback\ngone DailyCheckInScene\n"
                   "wait WorldMapSettingScene/DailyGift\n"),
              "");
}

TEST_F(SettingsScreen, AServerCanHideGiftCodes) {
    for (const auto& [value, shown] : {std::pair("true", "wait"), std::pair("false", "gone")}) {
        RemoteValues::Instance().Parse(std::string(R"({"remote":{"enable_gift_code":)") + value + "}}");
        ASSERT_EQ(Open(), "");
        EXPECT_EQ(Play(std::string(shown) + " WorldMapSettingScene/GiftCode\n"), "") << value;
        ScreenStack::Instance().OpenMain("MainMenu");
    }
    RemoteValues::Reset();
}

TEST_F(SettingsScreen, ClosesTogetherWithTheDailyGiftWhenTheShopOpens) {
    Profile<Progress>().GetMap(4)->stars = 1;
    ScreenStack::Instance().OpenMain("MainMenu");
    ScreenStack::Instance().AddScreen("HeroScene");
    ScreenStack::Instance().PopUp("WorldMapSettingScene");
    EXPECT_EQ(Play("wait WorldMapSettingScene\nrun 0.5\ntap DailyGift\nwait DailyCheckInScene\nrun 0.5\n"
                   "tap DailyCheckInScene/Gems\nwait ShopScene\nrun 0.5\ngone DailyCheckInScene 0\n"
                   "gone WorldMapSettingScene 0\nback\ngone ShopScene\nwait HeroScene 1\n"),
              "");
}

TEST_F(SettingsScreen, LeadsToTheMenuEvenAfterAGiftCode) {
    ScreenStack::Instance().OpenMain("WorldMap");
    ASSERT_EQ(Play("wait WorldMap\nrun 1\ntap Settings\nwait WorldMapSettingScene\nrun 0.5\n"), "");
    WorldMapSettingScene::SetResult(PopupAnswer::ReloadWorldMap);
    EXPECT_EQ(Play("tap WorldMapSettingScene/Home\nwait MainMenu 3\n"), "");
}

TEST_F(SettingsScreen, ShowsOnlyWhatThePlatformSupports) {
    ASSERT_EQ(Open(), "");
    EXPECT_EQ(Play("gone Restore 0\ntap Achievements\nwait AchievementsScene\nrun 0.5\nback\ngone AchievementsScene\n"),
              "");
    BuildSettings::Instance().isTest = true;
    ScreenStack::Instance().ReopenMain();
    EXPECT_EQ(Play("wait WorldMapSettingScene\nrun 0.5\ngone Achievements 0\n"), "") << "cheats could complete them";
    BuildSettings::Instance().isTest = false;
    ScreenStack::Instance().OpenMain("MainMenu");
    AchievementService::current = std::make_unique<FakeAchievements>();
    PaymentService::current = std::make_unique<FakeStore>();
    ASSERT_EQ(Open(), "");
    for (const auto& flaw : ScreenChecker::Check()) ADD_FAILURE() << flaw.path << ": " << flaw.what;
    EXPECT_EQ(Play("tap Achievements\nwait NotifyPopupScene\ngone NotifyPopupScene 5\n"
                   "tap Achievements\nrun 0.5\ngone NotifyPopupScene 0\n"),
              "");
    EXPECT_EQ(FakeAchievements::showCount, 2);
    FakeStore::reportCount = 0;
    EXPECT_EQ(Play("tap Restore\n"), "");
    EXPECT_EQ(FakeStore::reportCount, 1);
}

TEST_F(SettingsScreen, DevelopersCanTryOutReminders) {
    struct Device : Engine::Tracked {
        LocalNotification reminder;
        Device() { DeviceReminders::Scheduled.Add<&Device::Keep>(this); }
        void Keep(const LocalNotification& scheduled) { reminder = scheduled; }
    } device;
    ASSERT_EQ(Open(), "");
    ASSERT_EQ(Play("gone WorldMapSettingScene/Cheats 0\n"), "") << "players must not see the tools";
    BuildSettings::Instance().isTest = true;
    ScreenStack::Instance().ReopenMain();
    EXPECT_EQ(Play("wait WorldMapSettingScene/Cheats\nrun 0.5\ntap Cheats/Id\ntype 5\ntap Cheats/Time\ntype 90\n"
                   "tap Reminders\ntap Cheats/Remind\nwait NotifyPopupScene\n"
                   "expect NotifyPopupScene Rune Chest Notification Is Off!\ngone NotifyPopupScene 5\n"),
              "");
    EXPECT_EQ(device.reminder.deliveryTime, 0);
    EXPECT_EQ(Play("tap Reminders\ntap Cheats/Remind\n"), "");
    EXPECT_EQ(device.reminder.id, 5);
    EXPECT_FALSE(device.reminder.body.empty());
    EXPECT_NEAR(double(device.reminder.deliveryTime - std::time(nullptr)), 90, 2);
}
