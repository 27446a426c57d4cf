#include "../played_screens.h"
#include "../random_walk.h"
#include "../stored_game.h"
#include "base/game_clock.h"
#include "base/online/event_list.h"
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
#include "player/days/daily.h"
#include "player/mine_data.h"
#include "player/progress.h"

#include <random>
#include <set>

// The clock is wrong, or somebody looks at another day.
class Zigzag : public PlayedScreens {
protected:
    static constexpr int64_t kMonday = 1804464000, kDay = GameClock::DAY_SECONDS;
    static constexpr int kRun = 60, kSeason = 28, kForEver = 1000000;  // days

    struct Gift {
        const char* name;
        bool (*take)();
        int days = 1;         // that each is for
        int end = kForEver;   // day from which on there is none
        bool isWait = false;  // hours must pass, not a midnight
        int most = kForEver;  // that there are
    };
    static const std::vector<Gift> gifts;

    Zigzag() {
        const auto event = [](EventType type, int days) {
            return R"({"0":"run","1":)" + std::to_string(int(type)) + R"(,"2":"","3":"","4":)" +
                   std::to_string(kMonday) + ",\"5\":" + std::to_string(kMonday + days * kDay) + "}";
        };
        EventList::Read("[" + event(HalloweenData::TYPE, kRun) + "," + event(EventType(59), kRun) + "," +
                        event(EventType(66), kSeason) + "]");
    }
    ~Zigzag() override { EventList::Read("[]"), GameClock::Reset(); }

    static bool TakeQuest(QuestSet& set) {
        if (set.Quests().empty() || set.Quests()[0]->IsReceived()) return false;
        for (Quest& quest = *set.Quests()[0]; !quest.IsReceived(); quest.SetReceived()) quest.SetCount(quest.Target());
        return true;
    }
    template<class Bundles>
    static bool TakeBundle(Bundles& bundles, const DesignTable<ShopBundleItemData>& table) {
        if (!bundles.HasFreeOne()) return false;
        bundles.Add(*table[0]);
        return true;
    }
    void Start(double day) {
        GameClock::Reset();
        GameClock::Instance().Setup(GameClock::ToDateTimeFromSeconds(kMonday + int64_t(day * kDay)), true);
        Restart();
        QuestSet::ReadAll();
        PlayerProfile::Instance().RefreshData();
        HubHooks::RefreshDay();
    }
    void Expect(const std::string& path, const std::vector<double>& days, bool isMidnight = false) {
        SCOPED_TRACE(path);
        StoredGame().Load();
        std::vector<int> taken(gifts.size());
        for (const double day : days) {
            Start(day);
            if (Profile<Progress>().GetMap(0)->star == 0) {  // the first week begins with a victory
                Profile<Progress>().GetMap(0)->star = 3;
                Profile<Progress>().SaveSoon();
                HubHooks::RefreshDay();
            }
            for (size_t i = 0; i < gifts.size(); ++i) {
                taken[i] += gifts[i].take();
                EXPECT_FALSE(gifts[i].take()) << gifts[i].name << ", at once again on day " << day;
            }
        }
        for (size_t i = 0; i < gifts.size(); ++i) {
            if (isMidnight && gifts[i].isWait) continue;
            std::set<int> times;
            for (const double day : days)
                if (day < gifts[i].end) times.insert(int(day) / gifts[i].days);
            EXPECT_EQ(taken[i], std::min(int(times.size()), gifts[i].most)) << gifts[i].name;
        }
    }
};

const std::vector<Zigzag::Gift> Zigzag::gifts{
    {"the day's gift",
     [] {
         CheckIn& row = Profile<Daily>().checkIn;
         if (row.IsTaken()) return false;
         row.Take(), Profile<Daily>().SaveSoon();
         return true;
     }},
    {"a quest of the day", [] { return TakeQuest(QuestLists::Get(QuestLists::DAILY)); }},
    {"a quest of the week", [] { return TakeQuest(QuestLists::Get(QuestLists::WEEKLY)); }, 7},
    {"the shop's pack of the day", [] { return TakeBundle(Profile<DailyBundles>(), dailyBundles); }},
    {"the shop's pack of the week", [] { return TakeBundle(Profile<WeeklyBundles>(), weeklyBundles); }, 7},
    {"a video for coins",
     [] {
         AdsData& videos = Profile<AdsData>();
         videos.RefreshTimeAncientCoin();
         if (!videos.CanWatchAdsAncientCoin()) return false;
         videos.SetAncientCoinWatched();
         return true;
     },
     7},
    {"a video for ten runes",
     [] {
         if (!Profile<AdsData>().CanWatchAdsSummonMulti()) return false;
         Profile<AdsData>().SetSummonMultiWatched();
         return true;
     },
     3, kForEver, true},
    {"a free chest",
     [] {
         FreeChest& chest = Profile<FreeChest>();
         if (chest.SecondsLeft() > 0) return false;
         chest.Take(), chest.SaveSoon();
         return true;
     },
     1, kForEver, true},
    {"a full mine",
     [] {
         if (!Profile<MineData>().IsMineStorageFull()) return false;
         Profile<MineData>().CollectCrystal();
         return true;
     },
     1, kForEver, true},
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
     1, kRun, false, 7},
    {"a club's gift",
     [] { return Profile<BreakfastClub>().CanTakeFree() && (Profile<BreakfastClub>().TakeFree(), true); }, 1, kRun},
    {"a pass's quest of the day", [] { return TakeQuest(Profile<LanternPassData>().Quests(PassData::DAY)); }, 1,
     kSeason},
    {"a pass's quest of the week", [] { return TakeQuest(Profile<LanternPassData>().Quests(PassData::WEEK)); }, 7,
     kSeason},
};

TEST_F(Zigzag, BringsEachGiftOnceAndStopsNone) {
    constexpr double kMonth = 30.4, kTenYears = 3653.4;
    Expect("a day", {0.4, 1.4, 0.41, 1.41, 0.42, 1.42, 2.4});
    Expect("a week", {0.4, 8.4, 0.41, 1.4, 8.41, 1.41, 11.4});
    Expect("a month", {0.4, kMonth, 0.41, 1.4, kMonth, 1.41, kMonth + 1, 2.4, kMonth + 1});
    Expect("ten years", {0.4, kTenYears, 0.41, 1.4, kTenYears, 1.41, 2.4});
    Expect("the first date was wrong", {kTenYears, 0.4, 1.4, 2.4, kTenYears});
    Expect("midnight in between", {0.999, 1.001, 0.999, 1.001, 0.9991, 2.001}, true);
}

// He goes on from day to day, and in between the clock shows days to come. He plays on them, too, when they are really
// there: what he took there first was theirs, or that of the day on which he did it.
TEST_F(Zigzag, BringsEachGiftOnceOnRandomPaths) {
    WalkAtRandom(3, [this](unsigned seed) {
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
        Expect(text, path, true);
    });
}

// A week's quests wait for him as he left them.
TEST_F(Zigzag, LeavesHimWhatHeHasDoneForAQuest) {
    for (QuestSet* set : {&QuestLists::Get(QuestLists::WEEKLY), &QuestLists::Get(QuestLists::DAILY),
                          &Profile<LanternPassData>().Quests(PassData::WEEK)}) {
        const auto count = [&] { return set->Quests().at(0)->Count(); };
        Start(0.4);
        const int target = set->Quests().at(0)->Target();
        set->Quests()[0]->SetCount(target - 1);
        Start(8.4);
        EXPECT_EQ(count(), 0);
        Start(0.41);
        EXPECT_EQ(count(), target - 1);
        Start(8.41);
        EXPECT_EQ(count(), 0) << "it is another week";
    }
}

TEST_F(Zigzag, LeavesHimThePassThatHeHasPaidFor) {
    const auto pass = []() -> LanternPassData& { return Profile<LanternPassData>(); };
    Start(0.4);
    pass().SetHolder();
    Start(3653);
    EXPECT_FALSE(pass().IsOpen());
    Start(0.5);
    EXPECT_TRUE(pass().IsOpen() && pass().IsHolder());
    Start(3653);
    PlayerProfile::Restored.RaiseGuarded();
    Start(0.6);
    EXPECT_FALSE(pass().IsHolder()) << "it was another player's";
}
