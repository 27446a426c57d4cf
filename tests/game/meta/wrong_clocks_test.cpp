#include "../game_snapshot.h"
#include "../played_screens.h"
#include "../random_seeds.h"
#include "base/game_clock.h"
#include "base/online/event_schedule.h"
#include "design/game_tables.h"
#include "features/events/clubs/club_data.h"
#include "features/events/first_week/first_week_data.h"
#include "features/events/halloween/halloween_data.h"
#include "features/events/lantern_pass/lantern_pass_data.h"
#include "features/quests/quest_lists.h"
#include "features/runes/free_chest.h"
#include "features/shop/shop_bundles.h"
#include "features/worldmap/hub_hooks.h"
#include "player/ads_data.h"
#include "player/days/daily_state.h"
#include "player/mine_data.h"
#include "player/progress.h"

#include <random>
#include <set>

// Tests wrong clocks, and players who set the clock to other days.
class WrongClocks : public PlayedScreens {
protected:
    static constexpr int64_t kMonday = 1804464000, kDay = GameClock::DAY_SECONDS;
    static constexpr int kEventDays = 60, kPassDays = 28, kUnlimited = 1000000;  // days

    struct Gift {
        const char* name;
        bool (*claim)();
        int periodDays = 1;         // days until the next one
        int endDay = kUnlimited;    // first day without this gift
        bool needsHours = false;    // comes back after some hours, not at midnight
        int maxCount = kUnlimited;  // how many there are in all
    };
    static const std::vector<Gift> gifts;

    WrongClocks() {
        const auto event = [](EventType type, int days) {
            return R"({"0":"run","1":)" + std::to_string(int(type)) + R"(,"2":"","3":"","4":)" +
                   std::to_string(kMonday) + ",\"5\":" + std::to_string(kMonday + days * kDay) + "}";
        };
        EventSchedule::ReplaceWith("[" + event(HalloweenData::TYPE, kEventDays) + "," +
                                   event(EventType(59), kEventDays) + "," + event(EventType(66), kPassDays) + "]");
    }
    ~WrongClocks() override { EventSchedule::ReplaceWith("[]"), GameClock::Reset(); }

    static bool ClaimQuest(QuestSet& set) {
        if (set.Quests().empty() || set.Quests()[0]->IsClaimed()) return false;
        for (Quest& quest = *set.Quests()[0]; !quest.IsClaimed(); quest.MarkClaimed())
            quest.SetCount(quest.RequiredCount());
        return true;
    }
    template<class Bundles>
    static bool ClaimBundle(Bundles& bundles, const DesignTable<CustomBundleItemData>& table) {
        if (!bundles.HasFreeBundle()) return false;
        bundles.CountPurchase(*table[0]);
        return true;
    }
    void StartDay(double day) {
        GameClock::Reset();
        GameClock::Instance().SetServerTime(GameClock::FromSeconds(kMonday + int64_t(day * kDay)), true);
        Restart();
        QuestSet::ReloadAll();
        PlayerProfile::Instance().RefreshData();
        HubHooks::RefreshAll();
    }
    void ExpectGifts(const std::string& path, const std::vector<double>& days, bool isMidnight = false) {
        SCOPED_TRACE(path);
        GameSnapshot().Restore();
        std::vector<int> taken(gifts.size());
        for (const double day : days) {
            StartDay(day);
            if (Profile<Progress>().GetMap(0)->stars == 0) {  // the first week begins with a victory
                Profile<Progress>().GetMap(0)->stars = 3;
                Profile<Progress>().SaveSoon();
                HubHooks::RefreshAll();
            }
            for (size_t i = 0; i < gifts.size(); ++i) {
                taken[i] += gifts[i].claim();
                EXPECT_FALSE(gifts[i].claim()) << gifts[i].name << ", at once again on day " << day;
            }
        }
        for (size_t i = 0; i < gifts.size(); ++i) {
            if (isMidnight && gifts[i].needsHours) continue;
            std::set<int> times;
            for (const double day : days)
                if (day < gifts[i].endDay) times.insert(int(day) / gifts[i].periodDays);
            EXPECT_EQ(taken[i], std::min(int(times.size()), gifts[i].maxCount)) << gifts[i].name;
        }
    }
};

const std::vector<WrongClocks::Gift> WrongClocks::gifts{
    {"the day's gift",
     [] {
         CheckIn& row = Profile<DailyState>().checkIn;
         if (row.IsTakenToday()) return false;
         row.Take(), Profile<DailyState>().SaveSoon();
         return true;
     }},
    {"a quest of the day", [] { return ClaimQuest(QuestLists::Get(QuestLists::DAILY)); }},
    {"a quest of the week", [] { return ClaimQuest(QuestLists::Get(QuestLists::WEEKLY)); }, 7},
    {"the shop's pack of the day", [] { return ClaimBundle(Profile<DailyBundles>(), dailyBundles); }},
    {"the shop's pack of the week", [] { return ClaimBundle(Profile<WeeklyBundles>(), weeklyBundles); }, 7},
    {"a video for coins",
     [] {
         AdsData& videos = Profile<AdsData>();
         videos.RefreshAncientCoinAd();
         if (!videos.CanWatchAncientCoinAd()) return false;
         videos.SetAncientCoinWatched();
         return true;
     },
     7},
    {"a video for ten runes",
     [] {
         if (!Profile<AdsData>().CanWatchSummonMultiAd()) return false;
         Profile<AdsData>().SetSummonMultiWatched();
         return true;
     },
     3, kUnlimited, true},
    {"a free chest",
     [] {
         FreeChest& chest = Profile<FreeChest>();
         if (chest.SecondsLeft() > 0) return false;
         chest.StartCooldown(), chest.SaveSoon();
         return true;
     },
     1, kUnlimited, true},
    {"a full mine",
     [] {
         if (!Profile<MineData>().IsStorageFull()) return false;
         Profile<MineData>().CollectCrystals();
         return true;
     },
     1, kUnlimited, true},
    {"a gift of the first week",
     [] {
         for (const auto& gift : FirstWeekData::Gifts())
             if (Profile<FirstWeekData>().CanTake(gift->id)) return Profile<FirstWeekData>().Take(gift->id, {}), true;
         return false;
     },
     1, 8, false, 7},
    {"an event's gift",
     [] {
         HalloweenData& event = Profile<HalloweenData>();
         if (!event.IsOpen()) return false;
         for (const auto& gift : HalloweenData::Gifts())
             if (event.days.Take(gift->id)) return event.SaveSoon(), true;
         return false;
     },
     1, kEventDays, false, 7},
    {"a club's gift",
     [] { return Profile<BreakfastClub>().CanTakeFree() && (Profile<BreakfastClub>().TakeFree(), true); }, 1,
     kEventDays},
    {"a pass's quest of the day", [] { return ClaimQuest(Profile<LanternPassData>().Quests(PassData::DAY)); }, 1,
     kPassDays},
    {"a pass's quest of the week", [] { return ClaimQuest(Profile<LanternPassData>().Quests(PassData::WEEK)); }, 7,
     kPassDays},
};

TEST_F(WrongClocks, BringEachGiftExactlyOnce) {
    constexpr double kMonth = 30.4, kTenYears = 3653.4;
    ExpectGifts("a day", {0.4, 1.4, 0.41, 1.41, 0.42, 1.42, 2.4});
    ExpectGifts("a week", {0.4, 8.4, 0.41, 1.4, 8.41, 1.41, 11.4});
    ExpectGifts("a month", {0.4, kMonth, 0.41, 1.4, kMonth, 1.41, kMonth + 1, 2.4, kMonth + 1});
    ExpectGifts("ten years", {0.4, kTenYears, 0.41, 1.4, kTenYears, 1.41, 2.4});
    ExpectGifts("the first date was wrong", {kTenYears, 0.4, 1.4, 2.4, kTenYears});
    ExpectGifts("midnight in between", {0.999, 1.001, 0.999, 1.001, 0.9991, 2.001}, true);
}

// The player goes on from day to day, and now and then sets the clock to a later day. When that day really comes, the
// player plays again, but gets no gift of that day twice.
TEST_F(WrongClocks, RandomClockChangesBringEachGiftOnce) {
    RunRandomSeeds(3, [this](unsigned seed) {
        std::mt19937 random(seed);
        const auto upTo = [&](int most) { return int(random() % unsigned(most + 1)); };
        std::vector<double> path;
        std::string text;
        const auto visit = [&](int day) {
            text += std::to_string(day) + " ";
            path.push_back(day + 0.4 + double(path.size()) * 0.001);
        };
        int today = 0;
        std::set<int> toCome;
        visit(today);
        for (int i = 0; i < 30; ++i) {
            if (upTo(2) == 0) visit(*toCome.insert(today + (upTo(9) ? 1 + upTo(40) : 3653)).first);
            else {
                const auto next = toCome.upper_bound(today);
                today += std::array{0, 1, 1, 1, 2, 7}[size_t(upTo(5))];
                visit(today = next == toCome.end() ? today : std::min(today, *next));
            }
        }
        for (const int day : toCome)
            if (day > today) visit(day);
        ExpectGifts(text, path, true);
    });
}

// The progress of quests is kept when the clock goes back.
TEST_F(WrongClocks, KeepQuestProgressWhenSetBack) {
    for (QuestSet* set : {&QuestLists::Get(QuestLists::WEEKLY), &QuestLists::Get(QuestLists::DAILY),
                          &Profile<LanternPassData>().Quests(PassData::WEEK)}) {
        const auto count = [&] { return set->Quests().at(0)->Count(); };
        StartDay(0.4);
        const int target = set->Quests().at(0)->RequiredCount();
        set->Quests()[0]->SetCount(target - 1);
        StartDay(8.4);
        EXPECT_EQ(count(), 0);
        StartDay(0.41);
        EXPECT_EQ(count(), target - 1);
        StartDay(8.41);
        EXPECT_EQ(count(), 0) << "it is another week";
    }
}

TEST_F(WrongClocks, KeepAPaidPass) {
    const auto pass = []() -> LanternPassData& { return Profile<LanternPassData>(); };
    StartDay(0.4);
    pass().GrantPass();
    StartDay(3653);
    EXPECT_FALSE(pass().IsOpen());
    StartDay(0.5);
    EXPECT_TRUE(pass().IsOpen() && pass().HasPass());
    StartDay(3653);
    PlayerProfile::Restored.RaiseGuarded();
    StartDay(0.6);
    EXPECT_FALSE(pass().HasPass()) << "the restored game is another player's";
}
