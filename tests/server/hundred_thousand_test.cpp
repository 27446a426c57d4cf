// The cup with a hundred thousand players. Measures processor time, which does not depend on other programs.
#include "server_fixture.h"
#include "services/server/database.h"

#include <gtest/gtest.h>

#include <ctime>
#include <numeric>

using nlohmann::json;

constexpr int kPlayers = 100000, kPlayersPerBoard = 20, kListedPlayers = 100;

static int ScoreOf(int player) { return 5000 + int(int64_t(player) * 7919 % 100003); }  // different for each player

static void FillDatabase(const std::string& file, int season, int grandSeason) {
    DatabaseConnection data(file);
    data.Execute("BEGIN");
    for (int player = 1; player < kPlayers; player++) {
        const std::string name = "Player" + std::to_string(player);
        data.Execute("INSERT INTO player(id, secret, name, folded, country) VALUES(?1, ?2, ?2, ?2, 'de')", player,
                     name);
        for (const int id : {season, grandSeason})
            data.Execute("INSERT INTO entry(player, season, rank, board, score) VALUES(?, ?, 0, ?, ?)", player, id,
                         id == season ? (player - 1) / kPlayersPerBoard : 0, ScoreOf(player));
    }
    data.Execute("COMMIT");
}

TEST(HundredThousand, GetTheirBoardsQuickly) {
    const TemporaryFolder folder;
    const std::string file = folder.path + "/server.db";
    GameServer server(TestSettings().dump(), file);
    FillDatabase(file, 1, 1000001);

    double slowest = 0;
    const auto ask = [&](const Request& request) {
        const auto now = [] {
            timespec time{};
            clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
            return double(time.tv_sec) * 1000 + double(time.tv_nsec) / 1e6;
        };
        const double start = now();
        const Response response = server.Handle(request);
        const double milliseconds = now() - start;
        slowest = std::max(slowest, milliseconds);
        EXPECT_EQ(response.status, 200) << request.path << response.body;
        EXPECT_LT(milliseconds, 50) << request.path;
        return json::parse(response.body, nullptr, false);
    };
    const TestPlayer last;  // gets the last free place of the last board
    const std::string result = MakeCupResult(TestSettings(), 1, 15000).dump();
    ask(last.MakePostRequest("player/update-info", {{"name", "Lastling"}, {"country", "de"}, {"language", "de"}}));
    ask(last.MakePostRequest("tournament/start"));
    ask(last.MakePostRequest("tournament/update-ranking", {}, result));

    std::vector<std::pair<int, std::string>> mates, best;
    const int own = ask(last.MakeGetRequest("tournament/get-player-data"))["6"];
    mates.emplace_back(own, "Lastling"), best.emplace_back(own, "Lastling");
    for (int player = 1; player < kPlayers; player++) {
        best.emplace_back(ScoreOf(player), "Player" + std::to_string(player));
        if ((player - 1) / kPlayersPerBoard == (kPlayers - 1) / kPlayersPerBoard) mates.push_back(best.back());
    }
    std::ranges::sort(mates, std::greater()), std::ranges::sort(best, std::greater());
    best.resize(kListedPlayers);
    ASSERT_EQ(mates.size(), size_t(kPlayersPerBoard));

    const auto expect = [&](const json& rows, const auto& wanted, const char* name, const char* score) {
        ASSERT_EQ(rows.size(), wanted.size());
        for (size_t place = 0; place < wanted.size(); place++)
            EXPECT_EQ(std::pair(rows[place][score].get<int>(), rows[place][name].get<std::string>()), wanted[place]);
    };
    expect(ask(last.MakeGetRequest("tournament/get-ranking", {{"type", "0"}}))["1"], mates, "1", "4");
    expect(ask(last.MakeGetRequest("tournament/get-ranking", {{"type", "1"}})), best, "1", "4");
    expect(ask(last.MakeGetRequest("tournament/get-ranking", {{"type", "2"}})), best, "2", "5");
    ask(last.MakeGetRequest("tournament/get-unclaimed-ranking"));
    std::printf("the slowest answer took %.1f ms\n", slowest);
}
