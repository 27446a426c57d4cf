#include "calendar_year.h"

// Three events, whichever the game has, that have begun one day after the other.
class LiveEvents : public CalendarYear {
protected:
    LiveEvents() {
        for (const Event& event : events) {
            ComeOn(today, {{event.name, event.types, today, today + days(9), event.data}});
            for (const Place& place : Live()) {
                if (scenes.size() == 3 || !place.button.starts_with("WorldMap/Event_") ||
                    std::ranges::count(scenes, place.scene) > 0)
                    continue;
                running.push_back({event.name, event.types, today - days(scenes.size()), today + days(9), event.data});
                scenes.push_back(place.scene);
            }
        }
        ComeOn(today, running);
    }
    using days = std::chrono::days;
    std::vector<std::string> Opened() {
        std::vector<std::string> all;
        for (int visit = 0; visit < 14; ++visit) {
            ScreenStack& manager = ScreenStack::Instance();
            manager.OpenMain("WorldMap");
            manager.Reset();
            EXPECT_EQ(Play("run 2\n"), "");
            for (const std::string& scene : scenes)
                if (manager.IsSceneInAnyStack(scene)) all.push_back(scene);
        }
        return all;
    }
    static void Win(int maps) {
        for (int map = 0; map < 40; ++map) Profile<Progress>().GetMap(map)->star = map < maps ? 3 : 0;
    }
    const Day today = std::chrono::year(2027) / 3 / 1;
    std::vector<Event> running;
    std::vector<std::string> scenes;  // the newest first
};

TEST_F(LiveEvents, OpenByThemselvesOneADayTheNewestFirst) {
    Win(2);
    EXPECT_EQ(Opened(), std::vector<std::string>()) << "beginners have enough to look at";
    Win(6);
    for (size_t day = 0; day < scenes.size(); ++day) {
        ComeOn(today + days(day), running);
        EXPECT_EQ(Opened(), std::vector{scenes[day]});
    }
    ComeOn(today + days(scenes.size()), running);
    EXPECT_EQ(Opened(), std::vector<std::string>());
}
