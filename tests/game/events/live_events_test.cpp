#include "event_fixture.h"
#include "player/info.h"
#include "screens/ss_scene_manager.h"

// Midwinter has been there for a while when the year ends.
class LiveEvents : public PayingPlayer {
protected:
    LiveEvents() {
        const int64_t now = TimeManager::Instance().NowInSeconds();
        const auto event = [now](int type, int daysAgo) {
            return "{\"0\":\"a\",\"1\":" + std::to_string(type) +
                   ",\"2\":\"\",\"3\":\"\",\"4\":" + std::to_string(now - daysAgo * 86400) +
                   ",\"5\":" + std::to_string(now + 86400 * 9) + "}";
        };
        EventList::Read("[" + event(35, 9) + "," + event(38, 1) + "]");
    }
    ~LiveEvents() override { EventList::Read("[]"); }
};

TEST_F(LiveEvents, OpenByThemselvesOnceTheNewestFirst) {
    const auto opened = [this] {
        std::vector<std::string> all;
        for (int visit = 0; visit < 12; ++visit) {
            SSSceneManager& scenes = SSSceneManager::Instance();
            scenes.Screen("WorldMap");
            scenes.Reset();
            EXPECT_EQ(Play("run 2\n"), "");
            for (const char* event : {"MerryChristmasEventScene", "NewYearEventScene"})
                if (scenes.IsSceneInAnyStack(event)) all.push_back(event);
        }
        return all;
    };
    EXPECT_EQ(opened(), std::vector<std::string>()) << "beginners have enough to look at";
    for (int map = 0; map < 6; ++map) Profile<Info>().GetMap(map)->Star = 3;
    EXPECT_EQ(opened(), (std::vector<std::string>{"NewYearEventScene", "MerryChristmasEventScene"}));
}
