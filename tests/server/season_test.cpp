// Two games meet in the cup, on a server that is not always well. SOAK=600 lets the season last that many seconds, and
// both play battle after battle until it ends; otherwise they play one each, and the season ends when they have.
#include "game_process.h"
#include "middleman.h"
#include "stage.h"

#include <gtest/gtest.h>

#include <fstream>
#include <set>

using nlohmann::json;
using namespace std::chrono_literals;

static int64_t Now() { return GameServer::SystemClock() / 1000; }

class Season : public testing::Test {
protected:
    static constexpr int kEnergy = 200, kPause = 5;  // seconds
    struct Competitor {
        explicit Competitor(std::string given) : name(std::move(given)) {}
        const std::string name;
        int begun = 0, best = 0, gems = 0;
        std::unique_ptr<GameProcess> game;
    };

    Season() {
        settings["cup"]["3"]["0"] = kEnergy;
        settings["people"]["scores"][0] = {2, 60};  // nobody builds here
        json& season = settings["cup"]["1"];
        season["0"] = seconds ? seconds : 1000000, season["1"] = kPause, season["4"] = Now() - 1;
    }
    // It was killed, or has not been there yet.
    void StartServer() {
        const std::string file = folder.path + "/season.json";
        std::ofstream(file) << settings;
        if (server) server->Kill();
        server = std::make_unique<ServerProcess>(folder.path, std::vector<std::string>{"--settings", file});
        middleman.LeadTo(server->address);
    }
    // Each player's first answer of these kinds gets lost, until both are forgotten.
    Middleman::Trick Choose(const httplib::Request& request) {
        const std::lock_guard lock(mutex);
        for (const char* path : {"/tournament/start", "/tournament/update-ranking", "/tournament/claim-reward"})
            if (request.path == path && lost.insert(path + request.get_header_value("auth_token")).second)
                return Middleman::LOSE_REPLY;
        return Middleman::PASS;
    }

    void Open(Competitor& who, const std::string& script, const std::string& screen = "TournamentScene") {
        who.game = std::make_unique<GameProcess>(
            folder.path + "/" + who.name, script,
            std::vector<std::string>{"--server", middleman.address, "--screen", screen, "--seed", "3"});
    }
    // What his script printed, as numbers.
    std::vector<int> Finish(Competitor& who) {
        EXPECT_EQ(who.game->Wait(), 0) << who.name << ": " << who.game->Printed();
        std::istringstream printed(who.game->Printed());
        return {std::istream_iterator<int>(printed), {}};
    }
    std::string MarkOf(const Competitor& who) { return folder.path + "/" + who.name + "_plays.png"; }

    void BeginBattle(Competitor& who, int waves) {
        std::filesystem::remove(MarkOf(who));
        std::string script = "wait TournamentScene/Play 20\nrun 1\ntap TournamentScene/Play\n";
        if (who.begun == 0)
            script = "wait TournamentSetNameScene 20\nrun 0.5\ntap TournamentSetNameScene/Name\ntype " + who.name +
                     "\ntap TournamentSetNameScene/Ok\nwait TournamentScene/Hint 20\nrun 1\ntap TournamentScene/Hint\n";
        script += "wait SelectHeroScene 20\nrun 0.5\ntap SelectHeroScene/Start\n";
        for (int wave = 0; wave < waves; wave++)
            script += "wait CallWave_0 100\ntap CallWave_0/Face\nrun 0.3\ntap CallWave_0/Face\nrun 1\n";
        // His result is not acknowledged at first.
        Open(who, script + "shot " + MarkOf(who) +
                      "\nwait TournamentResultScene 3000\nwait RequirePopupYesNoScene 20\nrun 0.5\n"
                      "tap RequirePopupYesNoScene/Ok\ngone RequirePopupYesNoScene\nprint ScoreValue\n"
                      "tap TournamentResultScene/Continue\nwait WorldMap 20\nprint WorldMap/Gems\n");
        while (!std::filesystem::exists(MarkOf(who)) && !who.game->IsOver()) std::this_thread::sleep_for(5ms);
        who.begun++;
    }
    void FinishBattle(Competitor& who) {
        const std::vector<int> printed = Finish(who);
        ASSERT_EQ(printed.size(), 2u);
        who.best = std::max(who.best, printed[0]);
        who.gems = printed[1];
    }
    // As somebody sees it who has not played.
    json Board() {
        GameServer reader(settings.dump(), folder.path + "/server.db");
        const Player visitor(settings);
        return json::parse(reader.Handle(visitor.Get("tournament/get-ranking", {{"type", "0"}})).body)["1"];
    }
    // Both are asked at the same time.
    void ExpectPlaces() {
        const json board = Board();
        EXPECT_EQ(board.size(), 20u);
        EXPECT_TRUE(std::ranges::is_sorted(board, std::greater(), [](const json& row) { return row["4"].get<int>(); }));
        for (Competitor* who : both)
            Open(*who,
                 "wait TournamentScene/Own 20\nrun 1\nprint TournamentScene/Own/Place\n"
                 "print TournamentScene/Own/Score\nprint TournamentScene/Token/Number\n");
        for (Competitor* who : both) {
            const auto own = std::ranges::find_if(board, [&](const json& row) { return row["1"] == who->name; });
            ASSERT_NE(own, board.end());
            EXPECT_EQ((*own)["4"], who->best);
            EXPECT_EQ(Finish(*who), (std::vector{int(own - board.begin()) + 1, who->best, kEnergy - who->begun}));
        }
    }
    void ExpectRewards() {
        for (Competitor* who : both)
            Open(*who,
                 "wait TournamentScene/Play 20\nrun 1\ntap TournamentScene/Rewards\nwait NotifyPopupScene 20\n"
                 "gone NotifyPopupScene 20\ntap TournamentScene/Rewards\nwait RewardGiftPopupScene 20\nrun 1\n"
                 "back\ngone RewardGiftPopupScene 20\ntap TournamentScene/Rewards\n"
                 "wait TournamentRewardsScene 20\n");
        for (Competitor* who : both) Finish(*who);
        for (Competitor* who : both) Open(*who, "wait WorldMap 20\nprint WorldMap/Gems\n", "WorldMap");
        const int reward = settings["cup"]["1"]["3"]["0"][0]["2"];
        for (Competitor* who : both) EXPECT_EQ(Finish(*who), std::vector{who->gems + reward}) << who->name;
    }

    const int seconds = std::getenv("SOAK") ? std::atoi(std::getenv("SOAK")) : 0;
    const TemporaryFolder folder;
    json settings = TestSettings();
    std::unique_ptr<ServerProcess> server;
    std::mutex mutex;
    std::set<std::string> lost;
    Middleman middleman{[this](const httplib::Request& request) { return Choose(request); }};
    Competitor willow{"Willow"}, bramble{"Bramble"};
    Competitor* const both[2] = {&willow, &bramble};
};

TEST_F(Season, EndsRightForTwoGames) {
    StartServer();
    const int64_t end = settings["cup"]["1"]["4"].get<int64_t>() + seconds;
    do {
        lost.clear();
        BeginBattle(willow, 1);
        BeginBattle(bramble, 4);
        bramble.game->Kill();  // costs the energy and nothing else
        StartServer();
        BeginBattle(bramble, 4);
        FinishBattle(willow);
        FinishBattle(bramble);
    } while (Now() < end - 60);

    ExpectPlaces();
    if (seconds) {
        while (Now() <= end + kPause) std::this_thread::sleep_for(1s);
    } else {
        json& season = settings["cup"]["1"];
        season["4"] = season["4"].get<int64_t>() - season["0"].get<int64_t>() - kPause;
        StartServer();
    }
    lost.clear();
    ExpectRewards();
}
