#include "calendar_year.h"

// Any three events of the calendar, begun on three consecutive days.
class LiveEvents : public CalendarYear {
protected:
    LiveEvents() {
        for (const Event& event : events) {
            VisitMap(today, {{event.name, event.types, today, today + days(9), event.data}});
            for (const EventScreen& place : EventScreens()) {
                if (scenes.size() == 3 || !place.buttonName.starts_with("WorldMap/Event_") ||
                    std::ranges::count(scenes, place.scene) > 0)
                    continue;
                runningEvents.push_back(
                    {event.name, event.types, today - days(scenes.size()), today + days(9), event.data});
                scenes.push_back(place.scene);
            }
        }
        VisitMap(today, runningEvents);
    }
    using days = std::chrono::days;
    std::vector<std::string> OpenedScenes() {
        std::vector<std::string> all;
        for (int visit = 0; visit < 14; ++visit) {
            ScreenStack& manager = ScreenStack::Instance();
            manager.OpenMain("WorldMap");
            manager.ReopenMain();
            EXPECT_EQ(Play("run 2\n"), "");
            for (const std::string& scene : scenes)
                if (manager.IsScreenOpen(scene)) all.push_back(scene);
        }
        return all;
    }
    static void SetMapsWon(int maps) {
        for (int map = 0; map < 40; ++map) Profile<Progress>().GetMap(map)->stars = map < maps ? 3 : 0;
    }
    const Day today = std::chrono::year(2027) / 3 / 1;
    std::vector<Event> runningEvents;
    std::vector<std::string> scenes;  // the newest event first
};

TEST_F(LiveEvents, OpenByThemselvesOneADayTheNewestFirst) {
    SetMapsWon(2);
    EXPECT_EQ(OpenedScenes(), std::vector<std::string>()) << "not for beginners";
    SetMapsWon(6);
    for (size_t day = 0; day < scenes.size(); ++day) {
        VisitMap(today + days(day), runningEvents);
        EXPECT_EQ(OpenedScenes(), std::vector{scenes[day]});
    }
    VisitMap(today + days(scenes.size()), runningEvents);
    EXPECT_EQ(OpenedScenes(), std::vector<std::string>());
}

// The faces in the picture begin below the third tab.
TEST_F(PlayedScreens, TabsOfFeastsCoverNoFaces) {
    program.ui.Resize(1280, 720);
    for (const char* feast :
         {"NewYearEventScene", "BattleOrderEventScene", "VoveRozorazeScene", "EnhanceSupportEventScene"}) {
        Node& screen = Instantiate(*World::Get().templates.Get(feast), nullptr);
        std::vector<Toggle*> tabs;
        screen.Find("Tabs")->GetAll(tabs);
        EXPECT_EQ(tabs.size(), 4u) << feast;
        for (const Toggle* tab : tabs)
            EXPECT_LT(Layout::FrameOf(tab->GetNode()).Middle().y, 450) << feast << "/" << tab->GetNode().name;
        screen.Destroy();
    }
}
