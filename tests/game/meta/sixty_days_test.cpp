#include "../played_screens.h"
#include "../table_rows.h"
#include "base/game_clock.h"
#include "base/online/event_schedule.h"
#include "base/payment_service.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "design/game_tables.h"
#include "design/goods/gift_list_data.h"
#include "design/goods/quest_item_data.h"
#include "features/events/first_week/first_week_data.h"
#include "features/events/lantern_pass/lantern_pass_data.h"
#include "features/quests/battle_summary.h"
#include "features/quests/quest_kind.h"
#include "features/quests/quest_lists.h"
#include "features/worldmap/hub_hooks.h"
#include "player/days/daily_state.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/shop/purchases.h"
#include "screens/screen_stack.h"

// The currencies, which can be predicted. Runes and power items are drawn at random or chosen.
struct Balances {
    int gems = 0, crystals = 0, keys = 0;
    int points = 0;  // of the pass, which are no currency
    void Add(const BaseItem& item) {
        if (item.ItemType() == ItemType::Gem) gems += item.quantity;
        if (item.ItemType() == ItemType::Crystal) crystals += item.quantity;
        if (item.ItemType() == ItemType::RuneKeyOpen) keys += item.quantity;
        if (item.ItemType() == ItemType::BP_SEASON_2_EXP) points += item.quantity;
    }
    void Add(const Balances& other) { gems += other.gems, crystals += other.crystals, keys += other.keys; }
    void Add(const Gifts& gifts) {
        for (const auto& gift : gifts) Add(*gift);
    }
    bool operator==(const Balances&) const = default;
    friend std::ostream& operator<<(std::ostream& out, const Balances& purse) {
        return out << purse.gems << " gems, " << purse.crystals << " crystals, " << purse.keys << " keys";
    }
};

// A won battle as quests count it.
struct WonBattle {
    static constexpr int KILLS = 150, CASTS = 6, ITEMS = 1;
    static constexpr std::array<int, BattleSummary::OTHER + 1> KILLS_BY{50, 20, 40, 20, 20};
    static int CountFor(const QuestItemData& row) {
        if (row.goal == "KILL ENEMY") return KILLS;
        if (row.goal == "KILL_BY TOWER") return KILLS_BY.at(size_t(row.targetIds.at(0)));
        if (row.goal == "CAST HERO") return CASTS;
        if (row.goal == "USE ITEM") return ITEMS;
        return row.HasGoal("LOG_IN") || row.goal == "PLAY PLAY" || row.goal == "COMPLETE MAP_CAMPAIGN_ANY" ||
               row.goal == "COMPLETE ANY_MAP_WITH_3_STAR";
    }
    static void Play() {
        Battle::Current().setup.mode = GameMode::CAMPAIGN;
        BattleEvents::StartGame.Raise();
        for (int i = 0; i < CASTS; ++i) BattleEvents::HeroSkillCast.Raise(0);
        for (int i = 0; i < ITEMS; ++i) BattleEvents::UseItem.Raise(0, 1);
        BattleEvents::CompleteMap.Raise(0, 3);
        BattleEvents::FinishGame.Raise(true);
        BattleSummary summary;
        summary.end = BattleSummary::WON, summary.kills = {KILLS}, summary.killsBy = KILLS_BY;
        BattleSummary::Ended.Raise(summary);
    }
};

// The rewards of a table of quests, computed from its rows alone.
class ExpectedQuestRewards {
public:
    explicit ExpectedQuestRewards(const char* table) : m_rows(RowsIn<QuestItemData>(table)) { Clear(); }
    void SelectWeek(int week) {  // for quests that change every week
        std::erase_if(m_rows, [week](const auto& row) {
            const auto* ofWeek = dynamic_cast<const PassQuestItemData*>(row.get());
            return ofWeek && ofWeek->weeklyIndex != week;
        });
        Clear();
    }
    void Clear() { m_counts.assign(m_rows.size(), 0), m_steps.assign(m_rows.size(), 0); }
    void AddWonBattle() {
        for (size_t i = 0; i < m_rows.size(); ++i) m_counts[i] += WonBattle::CountFor(*m_rows[i]);
    }
    // Collects all finished quests, in the first week only those up to this day.
    Balances Claim(int day = 0) {
        Balances purse;
        int taken = 0;
        const auto take = [&](size_t i) {
            const QuestItemData& row = *m_rows[i];
            if (size_t(m_steps[i]) >= row.counts.size() || m_counts[i] < row.counts[size_t(m_steps[i])]) return;
            purse.Add(row.stepRewards[size_t(m_steps[i]++)]);
            m_counts[i] = 0;
            ++taken;
        };
        for (size_t i = 0; i < m_rows.size(); ++i) {
            const auto* ofDay = dynamic_cast<const SevenDayQuestItemData*>(m_rows[i].get());
            if (!IsForAllOthers(i) && (!ofDay || ofDay->dayIndex <= day)) take(i);
        }
        for (size_t i = 0; i < m_rows.size(); ++i)
            if (IsForAllOthers(i)) m_counts[i] += taken, take(i);
        return purse;
    }

private:
    bool IsForAllOthers(size_t i) const {
        return m_rows[i]->goal == "COMPLETE ALL_DAILY_QUEST" || m_rows[i]->goal == "COMPLETE ALL_WEEKLY_QUEST";
    }
    Rows<QuestItemData> m_rows;
    std::vector<int> m_counts, m_steps;
};

// A pass of four weeks: quests bring points, points bring levels, and each level has a gift.
class ExpectedPassRewards {
public:
    static constexpr int BEGIN = 14, DAYS = 28;
    static bool IsOpen(int day) { return day >= BEGIN && day < BEGIN + DAYS; }
    Balances PlayDay(int day) {  // one won battle
        if ((day - BEGIN) / 7 != m_week) {
            m_week = (day - BEGIN) / 7;
            m_weekly = ExpectedQuestRewards("BattlePassDataLoader/season2WeeklyQuests");
            m_weekly.SelectWeek(m_week);
        }
        m_daily.Clear();
        m_daily.AddWonBattle(), m_weekly.AddWonBattle();
        m_points += m_daily.Claim().points + m_weekly.Claim().points;
        Balances gifts;
        const auto ends = RowsIn<ValueRow<int>>("BattlePassDataLoader/season2ExpLevelUpConfig");
        const auto rows = RowsIn<GiftListData>("BattlePassDataLoader/season2FreeReward");
        // The first level is open from the start. Its end opens the second.
        while (m_claimedLevels < rows.size() &&
               (m_claimedLevels == 0 || m_points >= ends.at(m_claimedLevels - 1)->value))
            gifts.Add(rows[m_claimedLevels++]->GetGifts());
        return gifts;
    }

private:
    ExpectedQuestRewards m_daily{"BattlePassDataLoader/season2DailyQuests"},
        m_weekly{"BattlePassDataLoader/season2WeeklyQuests"};
    int m_week = -1, m_points = 0;
    size_t m_claimedLevels = 0;
};

class SixtyDays : public PlayedScreens {
protected:
    static constexpr int64_t kMonday = 1804464000;
    SixtyDays() { SetDrawingEnabled(program.renderer, false); }
    ~SixtyDays() override { EventSchedule::ReplaceWith("[]"), GameClock::Reset(); }
    static void SetDay(int day) {
        GameClock::Reset();
        GameClock::Instance().SetServerTime(GameClock::FromSeconds(kMonday + day * GameClock::DAY_SECONDS + 3600),
                                            true);
    }
    static Balances Owned() {
        const Money& money = Profile<Money>();
        return {int(money.Gems()), int(money.Crystals()), int(money.RuneKeys())};
    }
    // Restarts the program and closes everything that opens by itself on the map.
    void StartGame() {
        Restart();
        QuestSet::ReloadAll();
        VisitMap();
    }
    void VisitMap() {
        ScreenStack& scenes = ScreenStack::Instance();
        if (scenes.MainScreenName() == "WorldMap") scenes.ReopenMain();
        else scenes.OpenMain("WorldMap");
        Play("wait WorldMap\nrun 1\n");
        for (int popups = 0; popups < 9 && scenes.Front()->GetNode().name != "WorldMap"; ++popups)
            Play("back\nrun 1\n");
    }
    void OpenAndPlay(const std::string& screen, const std::string& taps) {
        ScreenStack::Instance().AddScreen(screen);
        EXPECT_EQ(Play("wait " + screen + "\nrun 0.5\n" + taps + "back\ngone " + screen + " 5\n"), "");
    }
    static void ClaimQuests(QuestSet& set, bool (*may)(const Quest&)) {
        for (int look = 0; look < 2; ++look)  // twice, since the quest for completing all others comes last
            for (Quest* quest : set.Sorted()) {
                if (!may(*quest)) continue;
                quest->Claim("test", {});
                quest->Claim("test", {});  // a double tap
            }
    }
    const std::string closeReward = "wait RewardGiftPopupScene 8\nrun 0.5\nback\ngone RewardGiftPopupScene 5\n";
};

// Wins a battle every day, collects rewards on many days, and skips some days. Each reward must come exactly once,
// however late it is collected.
TEST_F(SixtyDays, BringEveryRewardOnce) {
    SetDay(0);
    const int64_t season = kMonday + ExpectedPassRewards::BEGIN * GameClock::DAY_SECONDS;
    EventSchedule::ReplaceWith(R"([{"0":"lanterns","1":66,"2":"","3":"","4":)" + std::to_string(season) + ",\"5\":" +
                               std::to_string(season + ExpectedPassRewards::DAYS * GameClock::DAY_SECONDS) + "}]");
    StartGame();
    Balances expected = Owned();
    ExpectedPassRewards pass;
    ExpectedQuestRewards daily("QuestDataLoader/daily_quests"), weekly("QuestDataLoader/weekly_quests"),
        lasting("QuestDataLoader/quest"), firstWeek("EventDataLoader/sevenDayQuestText");
    const auto days = RowsIn<DailyGiftData>("DailyGiftDataLoader/dailyGift");
    const auto wheel = RowsIn<WheelSegmentData>("DailyFortuneDataLoader/dailyFortuneGift");
    const auto gifts = FirstWeekData::Gifts();
    const auto bonus = RowsIn<GiftListData>("EventDataLoader/sevenDayBonusSignInQuestText");
    int visits = 0, checkIns = 0, week = 0;
    bool isFirstWeek = true;
    for (int day = 0; day < 60; ++day) {
        if (day % 7 == 6 || (day > 30 && day < 36)) continue;
        SetDay(day);
        StartGame();
        daily.Clear();
        if (day / 7 != week) weekly.Clear(), week = day / 7;
        if (isFirstWeek && day > 7) isFirstWeek = false, expected.Add(firstWeek.Claim(6));

        Profile<Progress>().GetMap(std::min(visits, 10))->stars = 3;
        WonBattle::Play();
        daily.AddWonBattle(), weekly.AddWonBattle(), lasting.AddWonBattle();
        expected.Add(daily.Claim()), expected.Add(weekly.Claim());  // even if the player does not collect them
        if (ExpectedPassRewards::IsOpen(day)) expected.Add(pass.PlayDay(day));
        if (isFirstWeek && visits > 0) firstWeek.AddWonBattle();  // the first week begins with the first victory
        if (isFirstWeek && visits < int(gifts.size())) {
            expected.Add(gifts[size_t(visits)]->GetGifts());
            if (size_t(visits) < bonus.size()) expected.Add(bonus[size_t(visits)]->GetGifts());
        }
        if (++visits % 3 == 0) continue;

        VisitMap();
        ClaimQuests(QuestLists::Get(QuestLists::DAILY), [](const Quest&) { return true; });
        ClaimQuests(QuestLists::Get(QuestLists::WEEKLY), [](const Quest&) { return true; });
        ClaimQuests(QuestLists::Get(QuestLists::LASTING),
                    [](const Quest& quest) { return !QuestLists::IsMapQuest(quest); });
        expected.Add(lasting.Claim());
        if (isFirstWeek) {
            for (QuestSet* set : QuestSet::All())
                ClaimQuests(*set, [](const Quest& quest) {
                    return dynamic_cast<const SevenDayQuestItemData*>(&quest.Row()) &&
                           Profile<FirstWeekData>().CanTake(quest);
                });
            expected.Add(firstWeek.Claim(day));
            for (const auto& gift : gifts)
                if (const std::string cell = "tap Gifts/Day_" + std::to_string(gift->id + 1) + "\n";
                    Profile<FirstWeekData>().CanTake(gift->id))
                    OpenAndPlay("SevenDayEventScene", cell + closeReward + cell + closeDetails);
        }
        if (LanternPassData& lanterns = Profile<LanternPassData>(); lanterns.IsOpen()) {
            for (const auto period : {PassData::DAY, PassData::WEEK})
                ClaimQuests(lanterns.Quests(period), [](const Quest&) { return true; });
            if (!lanterns.UnclaimedSlots().empty())
                OpenAndPlay("BattlePassSeaon2Scene", "tap ClaimAll\n" + closeReward);
        }
        OpenAndPlay("DailyCheckInScene", "tap Take\n" + closeReward + "gone Take\n");
        expected.Add(days[size_t(checkIns++ % 28)]->Gift());
        ASSERT_EQ(Owned(), expected) << "on day " << day;
        if (visits % 5 != 1) continue;   // the wheel turns for a long time
        constexpr int kSecondWheel = 4;  // opens a second wheel with other prizes
        Profile<DailyState>().fortune.wonToday = {kSecondWheel};
        OpenAndPlay("DailyFortune", "tap Spin\n" + closeReward);
        expected.Add(wheel[size_t(Profile<DailyState>().fortune.lastSegment)]->GetGift());
        ASSERT_EQ(Owned(), expected) << "by the wheel of day " << day;
    }
    SetDay(366);
    StartGame();
    VisitMap();
    EXPECT_EQ(Owned(), expected) << "after a year away";
}

// ---- Midnight in the middle of an action

class Midnight : public SixtyDays {
protected:
    Midnight() { SetDay(0), StartGame(); }
    static Quest& FindBattleQuest() {
        for (const auto& quest : QuestLists::Get(QuestLists::DAILY).Quests())
            if (quest->Row().HasGoal("PLAY")) return *quest;
        throw std::runtime_error("no such quest today");
    }
    int gems = Owned().gems;
};

TEST_F(Midnight, DuringABattleCountsItForTheDayOnWhichItBegan) {
    BattleEvents::StartGame.Raise(), BattleEvents::FinishGame.Raise(true);
    BattleEvents::StartGame.Raise();
    SetDay(1);
    BattleEvents::FinishGame.Raise(true);
    VisitMap();
    EXPECT_EQ(Owned().gems, gems + 4) << "yesterday's quest is done, and its reward has come";
    EXPECT_EQ(FindBattleQuest().Count(), 0);
}

TEST_F(Midnight, OnTheQuestBoardGivesARewardOnce) {
    for (int i = 0; i < 2; ++i) BattleEvents::StartGame.Raise(), BattleEvents::FinishGame.Raise(true);
    ScreenStack::Instance().AddScreen("QuestScene");
    const std::string row = "Quest_" + std::to_string(FindBattleQuest().Id());
    ASSERT_EQ(Play("wait QuestScene\nrun 0.5\n"), "");
    SetDay(1);
    ASSERT_EQ(Play("tap " + row + "/Claim\n" + closeReward + "run 1.5\nexpect " + row + "/Count 0/2\nback\n"), "");
    EXPECT_EQ(Owned().gems, gems + 4);
    VisitMap();
    EXPECT_EQ(Owned().gems, gems + 4);
}

TEST_F(Midnight, DuringAPaymentBringsTheGoodsOnce) {
    struct SlowStore : PaymentService {
        std::string order;
        void Buy(const std::string& id, const std::string&, const std::string&) override { order = id; }
        void ReportPaidOrders() override {}
        void FinishOrder(const std::string&) override {}
    };
    auto store = std::make_unique<SlowStore>();
    SlowStore& slow = *store;
    PaymentService::current = std::move(store);
    const auto row = RowsIn<ShopItemData>("ShopDataLoader/gemShop").at(1);
    Purchases::Buy(row, [](bool, const Gifts&) {});
    SetDay(1);
    StartGame();
    for (int report = 0; report < 2; ++report) PaymentService::orderAnswered.RaiseGuarded(slow.order, true);
    EXPECT_EQ(Owned().gems, gems + Purchases::GiftsOf(*row).at(0)->quantity);
    PaymentService::current.reset();
}

TEST_F(Midnight, IsNotRepeatedByAClockThatIsSetBack) {
    SetDay(5);
    VisitMap();
    for (int i = 0; i < 2; ++i) BattleEvents::StartGame.Raise(), BattleEvents::FinishGame.Raise(true);
    FindBattleQuest().Claim("test", {});
    OpenAndPlay("DailyCheckInScene", "tap Take\n" + closeReward);
    gems = Owned().gems;
    SetDay(3);
    VisitMap();
    EXPECT_TRUE(FindBattleQuest().IsClaimed());
    EXPECT_TRUE(Profile<DailyState>().checkIn.IsTakenToday());
    EXPECT_EQ(Owned().gems, gems);
}

// A new day must not begin when the device's own clock is set forward without a network.
TEST_F(Midnight, IsNotReachedByTheDevicesClockAlone) {
    OpenAndPlay("DailyCheckInScene", "tap Take\n" + closeReward);
    GameClock::Reset();
    GameClock::deviceOffset += std::chrono::days(365);
    VisitMap();
    GameClock::deviceOffset -= std::chrono::days(365);
    SetDay(0);
    VisitMap();
    EXPECT_TRUE(Profile<DailyState>().checkIn.IsTakenToday());
}
