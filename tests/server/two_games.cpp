#include "two_games.h"

#include <fstream>
#include <iterator>

using nlohmann::json;

TwoGames::TwoGames(int secondsOfSeason) {
    settings["cup"]["3"]["0"] = kEnergy;
    settings["people"]["scores"][0] = {2, 60};  // low scores for the bots, since the scripts build no towers
    json& season = settings["cup"]["1"];
    season["0"] = secondsOfSeason, season["1"] = kSeasonPause, season["4"] = Now() - 1;
}

void TwoGames::StartServer() {
    const std::string file = folder.path + "/season.json";
    std::ofstream(file) << settings;
    if (server) server->Kill();
    server = std::make_unique<ServerProcess>(folder.path, std::vector<std::string>{"--settings", file});
    proxy.SetServer(server->address);
}

void TwoGames::StartGame(Competitor& competitor, const std::string& script, const std::string& screen) {
    competitor.game = std::make_unique<GameProcess>(
        folder.path + "/" + competitor.name, script,
        std::vector<std::string>{"--server", proxy.address, "--screen", screen, "--seed", "3"});
}

std::vector<int> TwoGames::FinishGame(Competitor& competitor) {
    EXPECT_EQ(competitor.game->Wait(), 0) << competitor.name << ": " << competitor.game->Output();
    std::istringstream printed(competitor.game->Output());
    return {std::istream_iterator<int>(printed), {}};
}

void TwoGames::ExpectRanks() {
    GameServer reader(settings.dump(), folder.path + "/server.db");
    const TestPlayer visitor(settings);
    const json board =
        json::parse(reader.Handle(visitor.MakeGetRequest("tournament/get-ranking", {{"type", "0"}})).body)["1"];
    EXPECT_EQ(board.size(), 20u);
    EXPECT_TRUE(std::ranges::is_sorted(board, std::greater(), [](const json& row) { return row["4"].get<int>(); }));
    for (Competitor* competitor : competitors)
        StartGame(*competitor,
                  "wait TournamentScene/Own 20\nrun 1\nprint TournamentScene/Own/Place\n"
                  "print TournamentScene/Own/Score\nprint TournamentScene/Token/Number\n");
    for (Competitor* competitor : competitors) {
        const auto own = std::ranges::find_if(board, [&](const json& row) { return row["1"] == competitor->name; });
        ASSERT_NE(own, board.end());
        EXPECT_EQ((*own)["4"], competitor->bestScore) << competitor->name;
        EXPECT_EQ(FinishGame(*competitor), (std::vector{int(own - board.begin()) + 1, competitor->bestScore,
                                                        kEnergy - competitor->battlesStarted}))
            << competitor->name;
    }
}
