#include "../profile/profile_fixture.h"
#include "app/program.h"
#include "base/app_events.h"
#include "base/log.h"
#include "base/log_display.h"
#include "battle/rules/loading_overlay.h"
#include "design/goods/rune_item.h"
#include "design/texts/phrases.h"
#include "picture/headless.h"
#include "player/days/device_reminders.h"
#include "player/days/notification_config.h"
#include "player/rewards.h"
#include "screens/loading_bar.h"
#include "screens/rising_text.h"

#include <ctime>

namespace {

// Tests what runs beside the screens, such as reminders and the loading bar of battles.
struct Services : testing::Test, Engine::Tracked {
    LocalStorage settings;
    Program program{MakeHeadlessRenderer(1280, 720), CONTENT};
    std::map<int, std::string> reminderTimes;  // by the reminder's id

    Services() {
        Log::isInfoEnabled = false;
        setenv("TZ", "Europe/Berlin", 1), tzset();
        LoadTables();
        PlayerProfile::Unload();
        Node::Make("Services").Add<AutoSaver>();
        DeviceReminders::Scheduled.Add<&Services::OnScheduled>(this);
        DeviceReminders::Cancelled.Add<&Services::OnCancelled>(this);
    }
    ~Services() override {
        PlayerProfile::Unload();
        unsetenv("TZ"), tzset();
    }
    void OnScheduled(const LocalNotification& notification) {
        const time_t time = time_t(notification.deliveryTime);
        char moment[32] = "";
        std::strftime(moment, sizeof moment, "%m-%d %H:%M", std::localtime(&time));
        EXPECT_FALSE(notification.title.empty() || notification.body.empty());
        reminderTimes[notification.id] = moment;
    }
    void OnCancelled() { reminderTimes.clear(); }
    std::map<int, std::string> PlanReminders(const char* moment) {
        std::tm local{};
        strptime(moment, "%Y-%m-%d %H:%M", &local);
        local.tm_isdst = -1;
        reminderTimes.clear();
        DeviceReminders::ScheduleAll(int64_t(mktime(&local)));
        return reminderTimes;
    }
    void Run(float seconds) {
        for (float time = 0; time < seconds - 0.001f; time += 0.05f) program.RunFrame(0.05f);
    }
};

}  // namespace

TEST_F(Services, RemindersComeAtNoon) {
    using Planned = std::map<int, std::string>;
    EXPECT_EQ(PlanReminders("2026-03-28 20:00"), (Planned{{1, "03-31 12:00"}, {2, "03-29 12:00"}}))
        << "clocks change that night";
    EXPECT_EQ(PlanReminders("2026-12-27 11:59"), (Planned{{1, "12-30 12:00"}, {2, "12-27 12:00"}}));
    EXPECT_EQ(PlanReminders("2026-12-27 12:00"), (Planned{{1, "12-30 12:00"}})) << "this Sunday is over";

    Profile<MineData>().CollectCrystals();
    EXPECT_EQ(PlanReminders("2026-12-27 12:00").size(), 2u) << "the mine will be full";
    Profile<NotificationConfig>().SetCrystalMineOn(false);
    EXPECT_EQ(PlanReminders("2026-12-27 12:00").size(), 1u);
    Profile<NotificationConfig>().SetRuneChestOn(false);
    EXPECT_EQ(PlanReminders("2026-12-27 12:00").size(), 0u) << "all are switched off";
}

TEST_F(Services, RemindersTellOfTheDailyGift) {
    for (int map = 0; map < 5; ++map) Profile<Progress>().GetMap(map)->stars = 1;
    CheckIn& gifts = Profile<DailyState>().checkIn;
    EXPECT_EQ(PlanReminders("2026-12-28 09:00")[0], "12-28 12:00");
    EXPECT_EQ(PlanReminders("2026-12-28 12:00")[0], "12-29 12:00");
    for (int day = 0; day < 6; ++day) gifts.Take();
    EXPECT_EQ(PlanReminders("2026-12-28 09:00")[4], "12-29 12:00") << "a large gift, and today's is taken";
    EXPECT_EQ(PlanReminders("2026-12-28 09:00").count(0), 0u);
    setenv("TZ", "America/Los_Angeles", 1), tzset();
    EXPECT_EQ(PlanReminders("2026-12-28 09:00")[4], "12-29 12:00");
    EXPECT_EQ(PlanReminders("2026-12-28 18:00")[4], "12-30 12:00") << "the next one comes at four in the afternoon";
}

TEST_F(Services, RemindersAreScheduledOnlyWhileTheGameIsPaused) {
    Node::Make("Reminders").Add<DeviceReminders>();
    const auto pause = [&](bool isPaused) { return AppEvents::pause.RaiseGuarded(isPaused), reminderTimes.size(); };
    DeviceReminders::isEnabled = false;
    EXPECT_EQ(pause(true), 0u) << "no player has started the game yet";
    DeviceReminders::isEnabled = true;
    EXPECT_GE(pause(true), 1u);
    EXPECT_EQ(pause(false), 0u);
    AppEvents::quit.RaiseGuarded();
    EXPECT_GE(reminderTimes.size(), 1u) << "a closed game counts, too";
}

TEST_F(Services, RisingTextsDoNotOverlap) {
    RisingText& words = RisingText::Instance();
    const auto seen = [&] {
        std::vector<std::pair<std::string, int>> lines;
        for (const Node* line : words.GetNode().Children())
            if (line->IsActiveSelf() && line->Get<Rect>()->alpha > 0)
                lines.emplace_back(line->Get<Text>()->ShownText(), int(line->LocalPosition().y));
        return lines;
    };
    using Lines = std::vector<std::pair<std::string, int>>;
    words.ShowGiftText(std::vector<std::string>{"one", "", "three"});
    EXPECT_EQ(seen().size(), 1u) << "the others begin later";
    program.world.clock.scale = 0;  // a paused battle
    Run(1.25f);
    EXPECT_EQ(seen(), (Lines{{"three", 190}})) << "the first has gone";
    Run(0.2f);
    EXPECT_EQ(seen(), Lines());
    words.ShowGiftText(BaseItem(0, 50, int(ItemType::Gem)));
    EXPECT_EQ(seen()[0].first, "Gems x50");
    EXPECT_EQ(words.GetNode().Children().size(), 3u) << "lines are used again";
}

TEST_F(Services, TheLoadingBarEndsWhenTheBattleIsReady) {
    LoadingBar& loadingBar = LoadingBar::Instance();
    int completedCount = 0;
    const auto lasts = [&] {
        float time = 0;
        for (; loadingBar.IsShown() && time < 20; time += 0.05f) program.RunFrame(0.05f);
        return time;
    };
    loadingBar.ShowForBattle(3, 10);
    loadingBar.AddCompletionHandler([&] { ++completedCount; });
    Run(1);
    const float before = loadingBar.bar->value;
    loadingBar.SetRemainingTime(1);
    Run(0.05f);
    EXPECT_GT(loadingBar.bar->value, before + 0.1f) << "jumps ahead";
    EXPECT_NEAR(lasts(), 1.35f, 0.15f);
    EXPECT_EQ(completedCount, 1);

    loadingBar.ShowForBattle(3, 10);
    loadingBar.SetRemainingTime(60);  // the timeout still applies
    EXPECT_NEAR(lasts(), 10.35f, 0.15f);
    loadingBar.ShowForBattle(3, 10);
    loadingBar.SetRemainingTime(0);
    EXPECT_NEAR(lasts(), 0.35f, 0.15f);
    EXPECT_EQ(completedCount, 1);

    loadingBar.ShowForBattle(3, 10);
    std::shared_ptr<void> battle = std::make_shared<int>();
    LoadingOverlay::current->Show(battle);  // drawing the map takes long, and the bar hides it until it is complete
    Run(15);
    EXPECT_TRUE(loadingBar.IsShown());
    battle = nullptr;  // the player has left the battle meanwhile
    EXPECT_NEAR(lasts(), 0.35f, 0.15f);
}

TEST_F(Services, TestersCanSeeTheLog) {
    const auto shown = [&] {
        Run(0.1f);
        const LogDisplay* log = program.world.Root().GetInChildren<LogDisplay>();
        return log && log->IsActive() ? log->Get<Text>()->ShownText() : "";
    };
    Rewards::Give(BaseItem(0, 1, int(ItemType::UnlockLog)), false, "test");
    Log::Info("[Test] a line"), Engine::LogError("an exception");
    const std::string lines = shown();
    EXPECT_TRUE(lines.ends_with("[Test] a line\nan exception\n")) << lines;
    Rewards::Give(BaseItem(0, 1, int(ItemType::LOCK_CHEAT)), false, "test");
    EXPECT_EQ(shown(), "");
}

TEST_F(Services, RewardsAreDescribed) {
    const auto says = [](int id, int quantity, ItemType type) {
        return Phrases::GetDescription(BaseItem(id, quantity, int(type)));
    };
    EXPECT_EQ(says(0, 50, ItemType::Gem), "Gems: 50");
    EXPECT_EQ(says(17, 2, ItemType::SpecialItem), "Runes of your choice, rank 5, +10: 2");
    EXPECT_EQ(says(0, 1, ItemType::UnlockTowerPurple), "New purple tower: Moonhunter's Roost");
    EXPECT_EQ(says(1, 1, ItemType::RivavSkin).find("New clothes: "), 0u);
    const std::string rune = Phrases::GetText("rune/runename_0");
    const Gifts gifts{std::make_shared<BaseItem>(0, 5, int(ItemType::Crystal)),
                      std::make_shared<RuneItem>(RuneType(0), 4)};
    EXPECT_EQ(Phrases::GetDescription(gifts), "- Crystals: 5\n- " + rune + " runes, rank 5: 1");
    EXPECT_EQ(Phrases::GetDescription(Gifts()), "");
}
