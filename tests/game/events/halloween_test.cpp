#include "../played_screens.h"
#include "../table_rows.h"
#include "base/game_clock.h"
#include "base/online/event_schedule.h"
#include "base/payment_service.h"
#include "base/types/item_type.h"
#include "battle/enemies/base_enemy.h"
#include "battle/enemies/enemy_spawner.h"
#include "design/game_tables.h"
#include "features/events/halloween/halloween_data.h"
#include "features/worldmap/hub_hooks.h"
#include "hud/unit_picture.h"
#include "picture/animator.h"
#include "player/money.h"
#include "player/shop/purchases.h"
#include "screens/screen_stack.h"

class HalloweenDays : public PlayedScreens {
protected:
    HalloweenDays() {
        GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
        Announce("first", 7 * GameClock::DAY_SECONDS);
        HubHooks::RefreshAll();
    }
    ~HalloweenDays() override { EventSchedule::ReplaceWith("[]"), PaymentService::current.reset(); }
    static void Announce(const std::string& run, int64_t seconds) {
        const int64_t now = GameClock::Instance().NowInSeconds();
        EventSchedule::ReplaceWith("[{\"0\":\"" + run + "\",\"1\":29,\"2\":\"\",\"3\":\"\",\"4\":" +
                                   std::to_string(now - 60) + ",\"5\":" + std::to_string(now + seconds) + "}]");
    }
    static bool HasButton() {
        return std::ranges::count(HubHooks::Buttons(HubHooks::LEFT), std::string("WorldMap/Event_29")) > 0;
    }
    static HalloweenData& Data() { return Profile<HalloweenData>(); }
    const std::string closeReward = "wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\n";
};

TEST_F(HalloweenDays, GiveOneGiftForEachDayOfReturn) {
    HubHooks::RefreshAll();
    EXPECT_EQ(Data().CountUnclaimed(), 1) << "two visits on one day";
    const float gems = Profile<Money>().Gems();
    ScreenStack::Instance().AddScreen("HalloweenEventScene");
    ASSERT_EQ(Play("wait HalloweenEventScene\nrun 0.5\ntap Day_2\n" + closeDetails + "tap Day_1\n" + closeReward +
                   "tap Day_1\n" + closeDetails),
              "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 8);
    Restart();
    HubHooks::RefreshAll();
    EXPECT_TRUE(Data().days.IsTaken(0));
    EXPECT_EQ(Data().CountUnclaimed(), 0);
}

TEST_F(HalloweenDays, ShowOnlyGiftsThatCanStillBeReached) {
    Announce("late", GameClock::Instance().SecondsToEndOfGameDay() + 1 + 2 * GameClock::DAY_SECONDS);
    HubHooks::RefreshAll();
    ScreenStack::Instance().AddScreen("HalloweenEventScene");
    EXPECT_EQ(Play("wait HalloweenEventScene\nrun 0.5\nwait Day_3 0\ngone Day_4 0\n"), "");
}

TEST_F(HalloweenDays, DressUpTheEnemies) {
    EnemySpawner& spawner = Node::Make("Enemies").Add<EnemySpawner>();
    spawner.LoadEnemyData();
    const auto figure = [&] {
        spawner.PreloadEnemy(3);
        return spawner.FindTemplate(3)->GetNode().GetInChildren<Animator>()->figure;
    };
    EXPECT_EQ(figure(), "Figures/orc+pumpkin");
    EXPECT_GT(program.ui.pictures.Size(PictureOfEnemy(3)).x, 0) << "the picture for notices and cards";
    EventSchedule::ReplaceWith("[]");
    EXPECT_EQ(figure(), "Figures/orc");
}

TEST_F(HalloweenDays, ResetOnlyWithTheNextRun) {
    Data().days.Take(0);
    Announce("first", 9 * GameClock::DAY_SECONDS);
    HubHooks::RefreshAll();
    EXPECT_TRUE(Data().days.IsTaken(0)) << "the same run, only longer";
    Announce("second", 60);
    EXPECT_FALSE(HasButton()) << "the next visit begins the new run";
    HubHooks::RefreshAll();
    EXPECT_TRUE(HasButton());
    EXPECT_TRUE(Data().days.CanTake(0));
}

TEST_F(HalloweenDays, SellPacksWhileTheyLast) {
    struct PayingStore : PaymentService {
        void Buy(const std::string& order, const std::string&, const std::string&) override {
            orderAnswered.RaiseGuarded(order, true);
        }
        void ReportPaidOrders() override {}
        void FinishOrder(const std::string&) override {}
    };
    PaymentService::current = std::make_unique<PayingStore>();
    const float gems = Profile<Money>().Gems();
    ScreenStack::Instance().AddScreen("HalloweenEventScene");
    ASSERT_EQ(Play("wait HalloweenEventScene\nrun 0.5\ntap Tab_1\nrun 0.3\ntap Buy_0\n" + closeReward), "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 150);
    const auto packs = RowsIn<ShopItemData>("EventDataLoader/halloween_shop");
    EXPECT_FALSE(Purchases::CanBuy(*packs[0])) << "the player has its skin now";
    EXPECT_TRUE(Purchases::CanBuy(*packs[2]));
    EventSchedule::ReplaceWith("[]");
    EXPECT_FALSE(Purchases::CanBuy(*packs[2]));
}

TEST_F(HalloweenDays, CloseTheirScreenAtTheEnd) {
    ScreenStack::Instance().OpenMain("WorldMap");
    ScreenStack::Instance().AddScreen("HalloweenEventScene");
    ASSERT_EQ(Play("wait HalloweenEventScene\nrun 0.5\n"), "");
    EventSchedule::ReplaceWith("[]");
    EXPECT_EQ(Data().CountUnclaimed(), 0);
    EXPECT_FALSE(HasButton());
    EXPECT_EQ(Play("gone HalloweenEventScene 3\nwait WorldMap\ngone Event_29\n"), "");
    Data().InitData();
    ScreenStack::Instance().AddScreen("HalloweenEventScene");
    EXPECT_EQ(Play("run 1\ngone HalloweenEventScene 3\n"), "") << "opened after the end";
}
