#include "../played_screens.h"
#include "base/kest_analytics.h"
#include "base/launch.h"
#include "base/lock_scene.h"
#include "battle/battle_news.h"
#include "battle/start_game_data.h"
#include "features/statistics/milestones.h"
#include "features/statistics/play_notes.h"
#include "player/user_info.h"

#include <filesystem>
#include <fstream>

namespace {
class Statistics : public PlayedScreens {
protected:
    Statistics() {
        Launch::Get().data = folder;
        Node::Make("Notes").Add<PlayNotes>();
        LockScene::Instance().IsTest = false;
        Node::Make("Steps").Add<Milestones>();
        program.Frame(1 / 60.0f);
    }
    ~Statistics() override {
        std::filesystem::remove_all(folder);
        Launch::Get().data.clear(), LockScene::Reset();
    }
    std::string Notes() {
        std::ostringstream all;
        all << std::ifstream(PlayNotes::File()).rdbuf();
        return all.str();
    }
    void Start(int map) {
        StartGameData::Reset();
        StartGameData::ChooseMap(map);
        BattleNews::StartGame.Raise();
    }
    // Tests run side by side.
    const std::string folder = testing::TempDir() + "statistics_" + std::to_string(getpid()) + "/";
};
}  // namespace

TEST_F(Statistics, AreWrittenOnlyWithAYesAndGoWithANo) {
    Start(4);
    EXPECT_EQ(Notes(), "");
    PlayNotes::Allow(true);
    Start(5);
    EXPECT_NE(Notes().find("map_start_normal af_map=5"), std::string::npos) << Notes();
    PlayNotes::Allow(false);
    EXPECT_FALSE(std::filesystem::exists(PlayNotes::File()));
}

TEST_F(Statistics, EveryFifthMapIsAMilestone) {
    PlayNotes::Allow(true);
    Start(5);
    EXPECT_EQ(Notes().find("_stage_"), std::string::npos);
    Start(4);
    BattleNews::FinishGame.Raise(false);
    Start(4);
    for (const char* step : {"af_start_stage_5_normal", "af_flailed_stage_5_normal", "af_retry_stage_5_normal"})
        EXPECT_NE(Notes().find(step), std::string::npos) << step;
}
