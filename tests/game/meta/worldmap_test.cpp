#include "../profile/profile_fixture.h"
#include "app/program.h"
#include "battle/start_game_data.h"
#include "frame/ss_scene_manager.h"
#include "picture/headless.h"
#include "ui/driver.h"

#include <sstream>

// The way from the world map into a battle, by taps.
class WorldMap : public testing::Test {
protected:
    WorldMap() : program(MakeHeadlessRenderer(640, 360), CONTENT) {
        LoadTables();
        BaseUser::Forget();
        Node::Make("Services").Add<AutoSaveData>();
        StartGameData::Reset();
    }
    ~WorldMap() override { BaseUser::Forget(); }
    std::string Play(const std::string& script) {
        std::istringstream in(script);
        std::ostringstream out;
        Driver driver([&](float seconds) { program.Frame(seconds); }, [](const std::string&) { return true; });
        return driver.Run(in, out) ? "" : out.str();
    }
    void Open() { SSSceneManager::Instance().Screen("WorldMap"); }
    void Win(int map, int stars) { Profile<Info>().GetMap(map)->Star = stars; }

    Settings settings;
    Program program;
};

TEST_F(WorldMap, ShowsTheMapsThatCanBePlayed) {
    Win(0, 2), Win(1, 5);
    Open();
    EXPECT_EQ(Play("wait Map_2\nrun 0.5\nexpect Map_2/Number 3\nwait Map_1/Star_1\n"), "");
    EXPECT_NE(Play("wait Map_3 1\n"), "") << "the road to it is closed";
    EXPECT_NE(Play("wait Map_1/Star_2 1\n"), "") << "two nightmare stars";
}

TEST_F(WorldMap, TakesTheChosenHeroesAndDifficultyIntoTheBattle) {
    Win(0, 3);
    Profile<Info>().GetHeroItem(2)->SetUnlock(true);
    Open();
    EXPECT_EQ(Play("wait Map_0\nrun 0.5\ntap Map_0\nwait SelectHeroScene\nrun 0.5\n"
                   "tap SelectHeroScene/Mode_2\nwait NotifyPopupScene\ngone NotifyPopupScene 5\n"
                   "tap Hero_2\nrun 0.2\ntap SelectHeroScene/Start\nwait GamePlay 20\n"),
              "");
    EXPECT_EQ(StartGameData::selectedDifficulty, DifficultyType::NIGHTMARE) << "the next one after three stars";
    EXPECT_EQ(StartGameData::selectedHeroes, (std::vector{0, 2}));
    EXPECT_EQ(Profile<Setting>().GetSlotHeroId(GameMode::CAMPAIGN, SlotType::SLOT1), 2);
}
