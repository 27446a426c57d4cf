#include "features/events/quest_events/quest_events.h"
#include "../table_rows.h"
#include "base/app_events.h"
#include "base/build_settings.h"
#include "base/timer.h"
#include "design/game_tables.h"
#include "design/goods/group_item_data.h"
#include "event_fixture.h"
#include "features/events/quest_events/day_groups_data.h"
#include "features/events/quest_events/quest_week_data.h"
#include "features/quests/unclaimed_gifts.h"
#include "hud/world_map_params.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/screen_stack.h"

static std::shared_ptr<QuestItemData> MakeQuest(const std::string& goal, int count, int id = 0) {
    auto quest = std::make_shared<QuestItemData>();
    quest->SetData(id, 0, int(ItemType::Quest));
    quest->goal = goal, quest->counts = {count};
    return quest;
}
static std::shared_ptr<RuneGiftListData> MakeGift(int quantity, float interest = 0, ItemType type = ItemType::Gem) {
    auto gift = std::make_shared<RuneGiftListData>(), list = std::make_shared<RuneGiftListData>();
    gift->SetData(0, quantity, int(type)), gift->vipBonusFraction = interest;
    list->itemsData = {gift};
    return list;
}

// An event with a single quest, which brings 12 gems.
template<class Data>
class SmallEvent : public DuringEvent {
protected:
    explicit SmallEvent(const std::string& name, float interest = 0,
                        Rows<QuestItemData> quests = {MakeQuest("SPENT GEM", 100)})
        : DuringEvent(Data::CONFIG.event),
          m_quests("EventDataLoader/" + name + "Quests", quests),
          m_gifts("EventDataLoader/" + name + "Gifts", {MakeGift(12, interest)}) {
        GetData().Quests().Reload();
    }
    static Data& GetData() { return Profile<Data>(); }
    // Completes the quest and returns the gems that it brings.
    float EarnGems(const std::string& button) {
        Money::GemsSpent.Raise(100);
        return GemsFromButton(button);
    }

private:
    const TableOverride<QuestItemData> m_quests;
    const TableOverride<RuneGiftListData> m_gifts;
};

class ThreeGoals : public SmallEvent<ThreeGoalsData> {
protected:
    ThreeGoals() : SmallEvent("threeGoals") {}
};
TEST_F(ThreeGoals, AreReachedOnce) {
    EXPECT_EQ(EarnGems("Quest_0/Claim"), 12);
    Announce("first", 14 * kDay);
    SkipDays(8);
    EXPECT_TRUE(GetData().Quests().Find(0)->IsClaimed()) << "the event goes on after the end announced at first";
}

// The map may belong to the world that is not shown at the moment.
TEST_F(ThreeGoals, ScrollToTheMapThatTheyName) {
    const auto goal = MakeQuest("COMPLETE MAP", 1);
    goal->targetIds = {4};
    const TableOverride<QuestItemData> goals("EventDataLoader/threeGoalsQuests", {goal});
    GetData().Quests().Reload();
    struct WorldMap : Engine::Tracked {
        void Hear(const MapSelection& battle) { map = battle.mapId; }
        int map = -1;
    } worldMap;
    WorldMapParams::BattleRequested.Add<&WorldMap::Hear>(&worldMap);
    const struct {
        const char* goal;
        int won, map;
    } ways[] = {{"COMPLETE MAP", 24, 4},
                {"COMPLETE MAP", 2, 2},  // map 4 is still locked
                {"KILL ANY_BOSS", 6, 4},
                {"KILL ANY_BOSS", 2, 2}};
    for (const auto& [asked, won, map] : ways) {
        goal->goal = asked;
        for (MapItem& item : Profile<Progress>().maps) item.stars = item.id < won ? 2 : 0;
        ScreenStack::Instance().AddScreen("EventScene");
        EXPECT_EQ(Play("wait EventScene\nrun 0.5\ntap Quest_0/Go\n"), "");
        EXPECT_EQ(worldMap.map, map);
        ScreenStack::Instance().Close(true);
    }
}

class SpendingDays : public SmallEvent<SpendingDaysData> {
protected:
    SpendingDays() : SmallEvent("spendingDays", 0.1f) {}
};
TEST_F(SpendingDays, GiveInterestAndBeginAnewEveryDay) {
    EXPECT_EQ(EarnGems("Claim_0"), 13);
    SkipDays(1);
    EXPECT_FALSE(GetData().Quests().Find(0)->IsClaimed());
}

// Seven days with the same quest: spend 100 gems and receive 5.
class QuestWeek : public DuringEvent {
protected:
    QuestWeek() : DuringEvent(QuestWeekData::TYPE, 8) { QuestSet::ReloadAll(); }

private:
    const TableOverride<QuestItemData> m_quests{"EventDataLoader/questWeekQuests", {MakeQuest("SPENT GEM", 100)}};
    const TableOverride<RuneGiftListData> m_gifts{"EventDataLoader/questWeekGifts", {MakeGift(5)}};
};
TEST_F(QuestWeek, CountsEachQuestOnlyOnItsDay) {
    Profile<Money>().SetVipPoints(1000);
    Money::GemsSpent.Raise(60);
    EXPECT_EQ(QuestWeekData::Quests(1).Find(0)->Count(), 0) << "tomorrow's quest is shown, but does not count yet";
    SkipDays(1);
    Money::GemsSpent.Raise(100);
    EXPECT_EQ(QuestWeekData::Quests(0).Find(0)->Count(), 60) << "its day is over";
    SkipDays(1);
    EXPECT_EQ(QuestWeekData::Quests(2).Find(0)->Count(), 0);
    EXPECT_EQ(QuestWeekData::CountUnclaimed(), 1);
    EXPECT_EQ(GemsFromButton("Day_2\nrun 0.5\ntap Quest_0/Claim"), 6) << "VIPs get a fifth more";
    Money::GemsSpent.Raise(100);
    const float gems = Profile<Money>().Gems();
    SkipDays(9);
    EXPECT_TRUE(HubHooks::OpenNextPopup()) << "the unclaimed gift";
    EXPECT_EQ(Profile<Money>().Gems(), gems + 6);
}

// A higher VIP level raises the rewards of all quests of the week.
TEST_F(QuestWeek, CanRaiseTheVipLevel) {
    const auto points = MakeGift(1000, 0, ItemType::VipPoint);
    const TableOverride<RuneGiftListData> gifts("EventDataLoader/questWeekGifts", {points, points});
    const TableOverride<QuestItemData> quests("EventDataLoader/questWeekQuests",
                                              {MakeQuest("SPENT GEM", 100, 0), MakeQuest("SPENT GEM", 50, 1)});
    QuestSet::ReloadAll();
    Money::GemsSpent.Raise(100);
    GemsFromButton("Quest_0/Claim");
    EXPECT_TRUE(Profile<Money>().IsVip());
    EXPECT_EQ(QuestWeekData::CountUnclaimed(), 0);
}

TEST_F(QuestWeek, ShowsEachDayFromItsFirstQuestOn) {
    Rows<QuestItemData> quests;
    for (int id = 0; id < 5; ++id) quests.push_back(MakeQuest("SPENT GEM", 100, id));
    const TableOverride<QuestItemData> many("EventDataLoader/questWeekQuests", quests);
    const TableOverride<RuneGiftListData> gifts("EventDataLoader/questWeekGifts",
                                                Rows<RuneGiftListData>(5, MakeGift(5)));
    QuestSet::ReloadAll();
    ScreenStack::Instance().AddScreen("EventScene");
    EXPECT_EQ(Play("wait EventScene\nrun 0.5\ndrag Quest_2 0 -300\nrun 1\ntap Day_2\nrun 0.5\ntap Day_1\nrun 0.5\n"
                   "tap Quest_0/Go\n"),
              "");
}

TEST_F(QuestWeek, ShowsTheNewDayWhenTheDeviceWakes) {
    ScreenStack::Instance().AddScreen("EventScene");
    EXPECT_EQ(Play("wait EventScene\nrun 0.5\n"), "");
    SkipDays(1);
    EXPECT_EQ(Play("run 0.5\ntap Quest_0/Go\n"), "") << "yesterday's cannot be done any more";
}

TEST_F(QuestWeek, FollowsTheLengthOfAGameDay) {
    BuildSettings::Instance().timeOfDaySeconds = kDay / 2;
    SkipDays(1);
    EXPECT_EQ(Profile<QuestWeekData>().Today(), 2);
    BuildSettings::Reset();
}

// Each day has one quest for staying in the game, however long the player stays.
class StayingDays : public SmallEvent<StayingDaysData> {
protected:
    StayingDays()
        : SmallEvent(
              "stayingDays", 0,
              {MakeQuest("ONLINE TIME", 60, 0), MakeQuest("ONLINE TIME", 60, 1), MakeQuest("ONLINE_VIP QUEST", 3, 2)}) {
    }
    static void PassSeconds(int seconds) {
        for (int i = 0; i < seconds; ++i) Timer::SecondPassed.Raise();
    }
};
TEST_F(StayingDays, HaveOneQuestADay) {
    PassSeconds(50);
    SkipDays(1);
    EXPECT_EQ(GetData().Quests().Find(0)->Count(), 0) << "the day ended before the quest was complete";
    EXPECT_EQ(GetData().UpcomingQuests().size(), 1u) << "tomorrow's quest is shown";
    PassSeconds(200);
    EXPECT_TRUE(GetData().Quests().Find(0)->CanClaim());
    EXPECT_FALSE(GetData().Quests().Find(1));
    SkipDays(1);
    EXPECT_TRUE(GetData().Quests().Find(0)->CanClaim());
    EXPECT_EQ(GetData().Quests().Find(1)->Count(), 0);
}
TEST_F(StayingDays, CountShortVisitsInFull) {
    saver->SaveMarked();
    PassSeconds(20);
    AppEvents::quit.Raise();
    Restart();
    GetData().Quests().Reload();
    EXPECT_EQ(GetData().Quests().Find(0)->Count(), 20);
}
TEST_F(StayingDays, HideQuestsThatCanNoLongerBeReached) {
    SkipDays(5);
    EXPECT_TRUE(GetData().Quests().Find(2));
    SkipDays(1);
    EXPECT_FALSE(GetData().Quests().Find(2)) << "two days are left for three visits";
}

// Seven days with a quest each, to spend 10 gems more than the day before, and a last quest for completing them all.
class DayGroups : public DuringEvent {
protected:
    DayGroups() : DuringEvent(DayGroupsData::CONFIG.event, 10) { Data().Refresh(); }
    static DayGroupsData& Data() { return Profile<DayGroupsData>(); }

private:
    static Rows<GroupItemData<QuestItemData>> MakeQuestDays() {
        Rows<GroupItemData<QuestItemData>> days;
        for (int day = 0; day < 8; ++day) {
            auto group = std::make_shared<GroupItemData<QuestItemData>>();
            group->itemData = {day < 7 ? MakeQuest("SPENT GEM", 10 * (day + 1), day)
                                       : MakeQuest("COMPLETE EVENT_ACTIVITY_QUEST", 7, day)};
            days.push_back(group);
        }
        return days;
    }
    const TableOverride<GroupItemData<QuestItemData>> m_quests{"EventDataLoader/dayGroupsQuests", MakeQuestDays()};
    const TableOverride<RuneGiftListData> m_gifts{"EventDataLoader/dayGroupsGifts",
                                                  Rows<RuneGiftListData>(8, MakeGift(5))};
};
TEST_F(DayGroups, OpenAtTheDayWithAGift) {
    Money::GemsSpent.Raise(10);
    SkipDays(1);
    EXPECT_EQ(GemsFromButton("Claim_1"), 5) << "yesterday's gift";
}
TEST_F(DayGroups, OpenOneByOneAndTheLastForVips) {
    Money::GemsSpent.Raise(20);
    EXPECT_EQ(Data().CountUnclaimed(), 1) << "tomorrow's has not begun";
    EXPECT_EQ(GemsFromButton("Claim_1"), 5);
    EXPECT_TRUE(Data().IsTaken(0));
    EXPECT_EQ(Data().UpcomingQuests(7).front()->Count(), 1) << "the preview shows the progress";
    SkipDays(6);
    Money::GemsSpent.Raise(80);
    EXPECT_EQ(Data().CountUnclaimed(), 6);
    Profile<Money>().SetVipPoints(1000);
    EXPECT_EQ(Data().CountUnclaimed(), 7) << "without another visit to the map";
    const float gems = Profile<Money>().Gems();
    SkipDays(9);
    EXPECT_TRUE(Profile<UnclaimedGifts>().Deliver());
    EXPECT_EQ(Profile<Money>().Gems(), gems + 7 * 5) << "gifts not taken by the end";
}
