#include "two_games.h"

#include <fstream>
#include <iterator>

using nlohmann::json;

TwoGames::TwoGames(int secondsOfSeason) {
    settings["cup"]["3"]["0"] = kEnergy;
    settings["people"]["scores"][0] = {2, 60};  // nobody builds here
    json& season = settings["cup"]["1"];
    season["0"] = secondsOfSeason, season["1"] = kPause, season["4"] = Now() - 1;
}

void TwoGames::StartServer() {
    const std::string file = folder.path + "/season.json";
    std::ofstream(file) << settings;
    if (server) server->Kill();
    server = std::make_unique<ServerProcess>(folder.path, std::vector<std::string>{"--settings", file});
    middleman.LeadTo(server->address);
}

void TwoGames::Open(Competitor& who, const std::string& script, const std::string& screen) {
    who.game = std::make_unique<GameProcess>(
        folder.path + "/" + who.name, script,
        std::vector<std::string>{"--server", middleman.address, "--screen", screen, "--seed", "3"});
}

std::vector<int> TwoGames::Finish(Competitor& who) {
    EXPECT_EQ(who.game->Wait(), 0) << who.name << ": " << who.game->Printed();
    std::istringstream printed(who.game->Printed());
    return {std::istream_iterator<int>(printed), {}};
}

void TwoGames::ExpectPlaces() {
    GameServer reader(settings.dump(), folder.path + "/server.db");
    const Player visitor(settings);
    const json board = json::parse(reader.Handle(visitor.Get("tournament/get-ranking", {{"type", "0"}})).body)["1"];
    EXPECT_EQ(board.size(), 20u);
    EXPECT_TRUE(std::ranges::is_sorted(board, std::greater(), [](const json& row) { return row["4"].get<int>(); }));
    for (Competitor* who : both)
        Open(*who,
             "wait TournamentScene/Own 20\nrun 1\nprint TournamentScene/Own/Place\n"
             "print TournamentScene/Own/Score\nprint TournamentScene/Token/Number\n");
    for (Competitor* who : both) {
        const auto own = std::ranges::find_if(board, [&](const json& row) { return row["1"] == who->name; });
        ASSERT_NE(own, board.end());
        EXPECT_EQ((*own)["4"], who->best) << who->name;
        EXPECT_EQ(Finish(*who), (std::vector{int(own - board.begin()) + 1, who->best, kEnergy - who->begun}))
            << who->name;
    }
}
