#include "event_fixture.h"
#include "features/events/event_hub_scene.h"
#include "features/events/quest_events/quest_events.h"
#include "features/events/thank_you/thank_you_data.h"

// Two small events at once, one of which ends first.
class EventHub : public PayingPlayer {
protected:
    EventHub() {
        ScreenStack::Instance().OpenMain("MainMenu");
        program.RunFrame(1);
    }
    ~EventHub() override { EventSchedule::ReplaceWith("[]"), GameClock::Reset(); }
    static void Announce(std::initializer_list<std::pair<EventType, int>> minutes, bool isMapSeen = true) {
        const int64_t now = GameClock::Instance().NowInSeconds();
        std::string list;
        for (const auto& [type, left] : minutes)
            list += (list.empty() ? "" : ",") + ("{\"0\":\"a\",\"1\":" + std::to_string(int(type))) +
                    ",\"2\":\"\",\"3\":\"\",\"4\":" + std::to_string(now - 60) +
                    ",\"5\":" + std::to_string(now + 60 * left) + "}";
        EventSchedule::ReplaceWith("[" + list + "]");
        if (isMapSeen) HubHooks::RefreshAll();
    }
    static bool HasButton() {
        const auto buttons = HubHooks::Buttons(HubHooks::LEFT);
        return std::ranges::count(buttons, "WorldMap/Event_0") > 0;
    }
};

TEST_F(EventHub, HasATabForEachRunningEvent) {
    Announce({{ThankYouData::TYPE, 10}, {EventType(0), 20}});
    EXPECT_TRUE(HasButton());
    ScreenStack::Instance().AddScreen("EventScene");
    EXPECT_EQ(Play("wait EventScene\nrun 0.5\nexpect Tab_5 on\nback\ngone EventScene 5\n"), "")
        << "the event that ends first";
    ScreenStack::Instance().AddScreen(EventHubParams{ThankYouData::TYPE});
    EXPECT_EQ(Play("wait EventScene/Tab_0\nwait EventScene/Tab_5\nexpect Tab_5 on\ntap Tab_0\nrun 0.5\n"
                   "expect Tab_0 on\ntap Tab_5\nrun 0.5\nexpect Tab_5 on\nback\ngone EventScene 5\n"),
              "");
    ScreenStack::Instance().AddScreen("EventScene");
    EXPECT_EQ(Play("wait EventScene\nrun 0.5\nexpect Tab_5 on\nback\ngone EventScene 5\n"), "") << "the last open tab";
    Profile<ThreeGoalsData>().Quests().Find(0)->SetCount(1000);
    ScreenStack::Instance().AddScreen("EventScene");
    EXPECT_EQ(Play("wait EventScene\nrun 0.5\nexpect Tab_0 on\ntap Tab_5\n"), "") << "where a gift waits";
    Announce({{EventType(0), 20}});
    EXPECT_EQ(Play("run 6\nexpect Tab_0 on\ngone Tab_5\n"), "") << "the other one goes on";
    Announce({});
    EXPECT_EQ(Play("gone EventScene 8\nrun 6\n"), "");
    EXPECT_FALSE(HasButton());
    ScreenStack::Instance().AddScreen("EventScene");
    EXPECT_EQ(Play("wait EventScene/Nothing\n"), "") << "opened by a link";
}

TEST_F(EventHub, OpensAtANewEvent) {
    Announce({{ThankYouData::TYPE, 10}, {EventType(0), 20}});
    ScreenStack::Instance().AddScreen(EventHubParams{ThankYouData::TYPE});
    EXPECT_EQ(Play("wait EventScene\nrun 0.5\nwait Tab_0/News 0.1\nback\ngone EventScene 5\n"), "");
    ScreenStack::Instance().AddScreen("EventScene");
    EXPECT_EQ(Play("wait EventScene\nrun 0.5\nexpect Tab_0 on\ngone Tab_0/News 0.1\n"), "")
        << "the map's red mark stands for this tab";
}

TEST_F(EventHub, PrefersAnEventWithAGiftToANewOne) {
    Announce({{ThankYouData::TYPE, 10}, {EventType(0), 20}});
    Profile<ThreeGoalsData>().Quests().Find(0)->SetCount(1000);
    ScreenStack::Instance().AddScreen("EventScene");
    EXPECT_EQ(Play("wait EventScene\nrun 0.5\nexpect Tab_0 on\n"), "");
}

TEST_F(EventHub, ShowsNoCountdownForAnEndlessEventInAReusedTab) {
    Announce({{ThankYouData::TYPE, 10}, {EventType(0), 100'000}});
    ScreenStack::Instance().AddScreen("EventScene");
    ASSERT_EQ(Play("wait EventScene/Tab_5\nrun 0.5\n"), "");
    Announce({{EventType(0), 100'000}});
    EXPECT_EQ(Play("gone EventScene/Tab_5\nrun 2\nexpect Tab_0/Left No hurry\n"), "");
}

TEST_F(EventHub, ShowsEventsThatBeganAfterTheMapWasOpened) {
    Announce({{EventType(0), 20}});
    Announce({{ThankYouData::TYPE, 10}, {EventType(0), 20}}, false);
    ScreenStack::Instance().AddScreen("EventScene");
    EXPECT_EQ(Play("wait EventScene/Tab_0\nwait EventScene/Tab_5\n"), "");
}
