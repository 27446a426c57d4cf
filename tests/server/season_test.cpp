// Two games play in the cup on a server with faults. With SOAK=600 the season lasts that many seconds, and both play
// battle after battle until it ends. Otherwise each plays one battle, and then the season ends.
#include "two_games.h"

#include <set>

using nlohmann::json;
using namespace std::chrono_literals;

class Season : public TwoGames {
protected:
    // The script answers a single question, after a lost response. A restart of the server must bring no other.
    Season() : TwoGames(SoakSeconds() ? SoakSeconds() : 1000000) { proxy.waitsForServer = true; }

    // Loses each player's first response of these kinds, until lostResponses is cleared.
    FaultyProxy::Fault ChooseFault(const httplib::Request& request) override {
        const std::lock_guard lock(mutex);
        for (const char* path : {"/tournament/start", "/tournament/update-ranking", "/tournament/claim-reward"})
            if (request.path == path && lostResponses.insert(path + request.get_header_value("auth_token")).second)
                return FaultyProxy::LOSE_REPLY;
        return FaultyProxy::PASS;
    }

    void BeginBattle(Competitor& competitor, int waves) {
        const std::string mark = folder.path + "/" + competitor.name + "_plays.png";
        std::filesystem::remove(mark);
        std::string script = "wait TournamentScene/Play 20\nrun 1\ntap TournamentScene/Play\n";
        if (competitor.battlesStarted == 0)
            script = "wait TournamentSetNameScene 20\nrun 0.5\ntap TournamentSetNameScene/Name\ntype " +
                     competitor.name +
                     "\ntap TournamentSetNameScene/Ok\nwait TournamentScene/Hint 20\nrun 1\ntap TournamentScene/Hint\n";
        script += "wait SelectHeroScene 20\nrun 0.5\ntap SelectHeroScene/Start\n";
        for (int wave = 0; wave < waves; wave++)
            script += "wait CallWave_0 100\ntap CallWave_0/Face\nrun 0.3\ntap CallWave_0/Face\nrun 1\n";
        // The first response to the result gets lost.
        StartGame(competitor, script + "shot " + mark +
                                  "\nwait TournamentResultScene 3000\nwait RequirePopupScene 20\nrun 0.5\n"
                                  "tap RequirePopupScene/Ok\ngone RequirePopupScene\nprint ScoreValue\n"
                                  "tap TournamentResultScene/Continue\nwait WorldMap 20\nprint WorldMap/Gems\n");
        while (!std::filesystem::exists(mark) && !competitor.game->HasExited()) std::this_thread::sleep_for(5ms);
        competitor.battlesStarted++;
    }
    void FinishBattle(Competitor& competitor) {
        const std::vector<int> printed = FinishGame(competitor);
        ASSERT_EQ(printed.size(), 2u);
        competitor.bestScore = std::max(competitor.bestScore, printed[0]);
        competitor.gems = printed[1];
    }

    void ExpectRewards() {
        for (Competitor* competitor : competitors)
            StartGame(*competitor,
                      "wait TournamentScene/Play 20\nrun 1\ntap TournamentScene/Rewards\nwait NotifyPopupScene 20\n"
                      "gone NotifyPopupScene 20\ntap TournamentScene/Rewards\nwait RewardGiftPopupScene 20\nrun 1\n"
                      "back\ngone RewardGiftPopupScene 20\ntap TournamentScene/Rewards\n"
                      "wait TournamentRewardsScene 20\n");
        for (Competitor* competitor : competitors) FinishGame(*competitor);
        for (Competitor* competitor : competitors)
            StartGame(*competitor, "wait WorldMap 20\nprint WorldMap/Gems\n", "WorldMap");
        const int reward = settings["cup"]["1"]["3"]["0"][0]["2"];
        for (Competitor* competitor : competitors)
            EXPECT_EQ(FinishGame(*competitor), std::vector{competitor->gems + reward}) << competitor->name;
    }

    std::mutex mutex;
    std::set<std::string> lostResponses;
};

TEST_F(Season, EndsCorrectlyForTwoGames) {
    StartServer();
    json& season = settings["cup"]["1"];
    const int64_t end = season["4"].get<int64_t>() + SoakSeconds();
    do {
        lostResponses.clear();
        BeginBattle(willow, 1);
        BeginBattle(bramble, 4);
        bramble.game->Kill();  // costs the energy of this battle and nothing else
        StartServer();
        BeginBattle(bramble, 4);
        FinishBattle(willow);
        FinishBattle(bramble);
    } while (Now() < end - 60);

    ExpectRanks();
    if (SoakSeconds()) {
        while (Now() <= end + kSeasonPause) std::this_thread::sleep_for(1s);
    } else {
        season["4"] = season["4"].get<int64_t>() - season["0"].get<int64_t>() - kSeasonPause;
        StartServer();
    }
    lostResponses.clear();
    ExpectRewards();
}
