#include "../played_screens.h"
#include "base/badges.h"
#include "base/game_clock.h"
#include "design/goods/shop_tables.h"
#include "features/worldmap/hub_hooks.h"
#include "player/ads_data.h"
#include "player/days/notification_config.h"
#include "player/days/reminder.h"
#include "player/mine_data.h"
#include "player/money.h"
#include "player/progress.h"
#include "screens/screen_stack.h"

class MineScreen : public PlayedScreens {
protected:
    MineScreen() {
        GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
        money.SetGems(25);
        ScreenStack::Instance().AddScreen("CrystalMinePopUp");
    }
    MineData& mine = Profile<MineData>();
    Money& money = Profile<Money>();
};

TEST_F(MineScreen, GivesTheStoredCrystalsOnce) {
    const float before = money.Crystals();
    ASSERT_EQ(Play("wait CrystalMinePopUp\nrun 0.5\nexpect Amount 12/12\ntap Collect\nwait RewardGiftPopupScene\n"
                   "run 0.5\nback\ngone RewardGiftPopupScene 5\nexpect Amount 0/12\n"
                   "tap Collect\nwait NotifyPopupScene\n"),
              "");
    EXPECT_EQ(money.Crystals(), before + 12);
    Restart();
    EXPECT_EQ(Profile<MineData>().AvailableCrystals(), 0);
}

TEST_F(MineScreen, AnEmptyStoreNeverLooksFull) {
    mine.CollectCrystals();
    ASSERT_EQ(Play("wait CrystalMinePopUp\n"), "");
    const Rect* fill = program.world.Root().Find("CrystalMinePopUp")->Find("Stock")->Find("Fill")->Get<Rect>();
    for (int i = 0; i < 30; ++i) {
        program.RunFrame(0.02f);
        ASSERT_EQ(fill->alpha, 0) << "after frame " << i;
    }
}

TEST_F(MineScreen, UpgradesForGems) {
    for (int map = 0; map < 10; ++map) Profile<Progress>().GetMap(map)->stars = 3;  // they open the mine, and the shop
    ASSERT_EQ(Play("wait CrystalMinePopUp\nrun 0.5\ntap Upgrade\nwait RequirePopupScene\nrun 0.5\n"
                   "tap RequirePopupScene/Ok\ngone RequirePopupScene 5\nwait Digging\n"),
              "");
    EXPECT_EQ(money.Gems(), 5);
    EXPECT_TRUE(mine.IsUpgrading());
    mine.ShortenUpgrade();  // ends the upgrade, which takes 600 seconds
    EXPECT_EQ(Play("run 1.1\ngone Digging\nexpect Level Level 2\nexpect Rate/Now 1\nexpect Room/Now 14\n"), "");
    mine.ShortenUpgrade();
    EXPECT_EQ(mine.Level(), 2) << "a video that ended after the upgrade";
    ASSERT_EQ(Play("tap Upgrade\nwait RequirePopupScene\n"), "");
    EXPECT_EQ(money.Gems(), 5) << "too few for the next level: only the way to the shop is offered";
}

TEST_F(MineScreen, AsksPlayersWithoutAdsForNoVideo) {
    Profile<AdsData>().RemoveAds();
    mine.StartUpgrade(*Tables::mineLevels[1]);
    ASSERT_EQ(Play("wait CrystalMinePopUp\n"), "");
    ScreenStack::Instance().Front()->Refresh();
    EXPECT_EQ(Play("run 0.5\ntap Hurry\nrun 1.5\ngone Digging\n"), "");
    EXPECT_EQ(mine.Level(), 2);
}

// The upgrade ends after three hours, though the player comes after eight: three hours count for the old level, and
// five for the new one, which brings two crystals an hour.
TEST_F(MineScreen, FinishesUpgradesOnTimeWhileThePlayerIsAway) {
    mine.RaiseLevelTo(4);
    mine.CollectCrystals();
    CrystalMineData fifth = *Tables::mineLevels[4];
    fifth.time = 3 * 3600;
    mine.StartUpgrade(fifth);
    const auto later = GameClock::Instance().Now() + std::chrono::hours(8);
    GameClock::Reset();
    GameClock::Instance().SetServerTime(later, true);
    HubHooks::RefreshAll();
    EXPECT_EQ(mine.Level(), 5);
    EXPECT_EQ(mine.AvailableCrystals(), 3 + 5 * 2);
}

TEST_F(MineScreen, UpgradesInNormalTimeAfterTheClockWasAhead) {
    const DateTime now = GameClock::DeviceNow();
    const auto setClock = [](DateTime time) {
        GameClock::Reset();
        GameClock::Instance().SetServerTime(time, true);
    };
    for (const int hours : {1, 24, 1000}) {
        setClock(now + std::chrono::hours(hours));
        mine.StartUpgrade(*Tables::mineLevels[1]);
        setClock(now);
        HubHooks::RefreshAll();
        EXPECT_NEAR(double(mine.GetRemainingUpgradeTime()), Tables::mineLevels[1]->time, 2) << hours;
    }
}

TEST_F(MineScreen, HasABadgeOnTheMapWhenItIsFull) {
    const auto calls = [] {
        HubHooks::UpdateBadges();
        return Badges::Count(BadgeType::CrystalMine);
    };
    EXPECT_EQ(calls(), 0) << "it opens with map 10";
    for (int map = 0; map < 10; ++map) Profile<Progress>().GetMap(map)->stars = 3;
    EXPECT_EQ(calls(), 1);
    mine.StartUpgrade(*Tables::mineLevels[1]);
    EXPECT_EQ(calls(), 0) << "nothing can be collected during an upgrade";
    mine.ShortenUpgrade();
    mine.CollectCrystals();
    EXPECT_EQ(calls(), 0);
}

TEST_F(MineScreen, RemindsWhenTheStorageIsFull) {
    const auto due = [] {
        const auto& all = Reminder::All();
        return std::ranges::find(all, 3, &Reminder::id)->plan(1000) - 1000;
    };
    mine.CollectCrystals();
    const int64_t full = mine.SecondsToFull();
    EXPECT_EQ(due(), full);
    CrystalMineData second = *Tables::mineLevels[1];
    second.time = int(full + 3600);
    mine.StartUpgrade(second);
    EXPECT_NEAR(double(due()), double(full + 3600), 2);
    mine.SetStorage(mine.CurrentLevelData()->storage);
    EXPECT_NEAR(double(due()), double(full + 3600), 2) << "full already";
}

TEST_F(MineScreen, KeepsTheReminderSetting) {
    ASSERT_EQ(Play("wait CrystalMinePopUp\nrun 0.5\ntap Switch\n"), "");
    Restart();
    EXPECT_FALSE(Profile<NotificationConfig>().IsCrystalMineOn());
}
