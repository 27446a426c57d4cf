#include "two_games.h"

#include <fstream>
#include <iterator>

using nlohmann::json;

TwoGames::TwoGames(int secondsOfSeason) {
    settings["cup"]["3"]["0"] = kEnergy;
    settings["people"]["scores"][0] = {2, 60};  // nobody builds here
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

void TwoGames::StartGame(Competitor& who, const std::string& script, const std::string& screen) {
    who.game = std::make_unique<GameProcess>(
        folder.path + "/" + who.name, script,
        std::vector<std::string>{"--server", proxy.address, "--screen", screen, "--seed", "3"});
}

std::vector<int> TwoGames::FinishGame(Competitor& who) {
    EXPECT_EQ(who.game->Wait(), 0) << who.name << ": " << who.game->Output();
    std::istringstream printed(who.game->Output());
    return {std::istream_iterator<int>(printed), {}};
}

void TwoGames::ExpectRanks() {
    GameServer reader(settings.dump(), folder.path + "/server.db");
    const TestPlayer visitor(settings);
    const json board =
        json::parse(reader.Handle(visitor.MakeGetRequest("tournament/get-ranking", {{"type", "0"}})).body)["1"];
    EXPECT_EQ(board.size(), 20u);
    EXPECT_TRUE(std::ranges::is_sorted(board, std::greater(), [](const json& row) { return row["4"].get<int>(); }));
    for (Competitor* who : competitors)
        StartGame(*who,
                  "wait TournamentScene/Own 20\nrun 1\nprint TournamentScene/Own/Place\n"
                  "print TournamentScene/Own/Score\nprint TournamentScene/Token/Number\n");
    for (Competitor* who : competitors) {
        const auto own = std::ranges::find_if(board, [&](const json& row) { return row["1"] == who->name; });
        ASSERT_NE(own, board.end());
        EXPECT_EQ((*own)["4"], who->bestScore) << who->name;
        EXPECT_EQ(FinishGame(*who),
                  (std::vector{int(own - board.begin()) + 1, who->bestScore, kEnergy - who->battlesStarted}))
            << who->name;
    }
}
