// What the server's owner learns about players who have agreed to that.
#include "faulty_proxy.h"
#include "game_process.h"
#include "server_fixture.h"
#include "services/server/database.h"

#include <gtest/gtest.h>

#include <fstream>
#include <regex>
#include <set>
#include <sstream>

using nlohmann::json;

static json MakeEvent(const json& details = json::object()) {
    return {{"time", 1000}, {"name", "level_start"}, {"details", details}};
}

TEST(Statistics, RefuseFaultyEvents) {
    const TemporaryFolder folder;
    const std::string file = folder.path + "/server.db";
    GameServer server(TestSettings().dump(), file);
    const TestPlayer bram;
    const auto send = [&](const std::string& body) {
        return server.Handle(bram.MakePostRequest("statistics/add", {}, body)).status;
    };
    const auto with = [](const char* member, const json& value) {
        json event = MakeEvent();
        event[member] = value;
        return event.dump();
    };
    json many;
    for (int i = 0; i < 21; ++i) many[std::to_string(i)] = i;
    const std::string good = MakeEvent({{"level_name", 10}, {"success", "True"}}).dump() + "\n";
    for (const std::string& bad :
         {std::string("x"), std::string("[]"), std::string("{}"), with("time", "1000"), with("time", -1),
          with("name", ""), with("name", 3), with("name", "two\nlines"), with("name", std::string(101, 'x')),
          with("details", 3), with("details", many), with("details", {{"", 1}}), with("details", {{"a", nullptr}}),
          with("details", {{"a", json::array({1})}}), with("details", {{"a", "\u202E"}}),
          with("details", {{"a", std::string(101, 'x')}})})
        EXPECT_EQ(send(good + bad), 400) << bad;
    EXPECT_EQ(send(std::string(20000, '\n')), 413);
    EXPECT_EQ(DatabaseConnection(file).Number("SELECT COUNT(*) FROM statistics"), 0);
    EXPECT_EQ(send(good + with("time", INT64_MAX)), 200);
    EXPECT_EQ(DatabaseConnection(file).Number("SELECT COUNT(*) FROM statistics WHERE time <= unixepoch()"), 2);
}

TEST(Statistics, LeaveRoomForTheBackupsOfTheSameNetwork) {
    const TemporaryFolder folder;
    GameServer server(TestSettings().dump(), folder.path + "/server.db");
    const TestPlayer bram;
    std::string events;
    for (int i = 0; i < 200; ++i) events += MakeEvent().dump() + "\n";
    Request request = bram.MakePostRequest("statistics/add", {}, events);
    request.network = "192.0.2.1";
    for (int i = 0; i < 100; ++i) ASSERT_EQ(server.Handle(request).status, 200);
    EXPECT_EQ(server.Handle(request).status, 429);
    Request report = bram.MakePostRequest("data/exception/log", {}, "it broke");
    report.network = request.network;
    EXPECT_EQ(server.Handle(report).status, 200);
}

// The queries in the owner's guide, in their order.
static std::vector<std::string> ReadQueries() {
    std::stringstream guide;
    guide << std::ifstream("sources/server/README.md").rdbuf();
    const std::string text = guide.str(), begin = "```sql\n", end = "```\n";
    std::vector<std::string> queries;
    for (size_t at = text.find(begin); at != std::string::npos; at = text.find(begin, at)) {
        at += begin.size();
        queries.push_back(text.substr(at, text.find(end, at) - at));
    }
    return queries;
}

// Willow loses on the fourth map, tries again and leaves in the middle. Bramble wins on the second map. Fern has not
// agreed.
TEST(Statistics, AnswerTheOwnersQuestions) {
    const TemporaryFolder folder;
    const ServerProcess server(folder.path);
    std::mutex mutex;
    std::set<std::string> players;
    FaultyProxy proxy([&](const httplib::Request& request) {  // each player's first answer gets lost
        const std::lock_guard lock(mutex);
        const bool isFirst =
            request.path == "/statistics/add" && players.insert(request.get_header_value("auth_token")).second;
        return isFirst ? FaultyProxy::LOSE_REPLY : FaultyProxy::PASS;
    });
    proxy.SetServer(server.address);
    const auto play = [&](const std::string& player, const std::string& script, const std::string& option,
                          const std::string& value) {
        GameProcess game(folder.path + "/" + player, script, {"--server", proxy.address, "--seed", "3", option, value});
        EXPECT_EQ(game.Wait(), 0) << player << ": " << game.Output();
    };
    const auto agree = [&](const std::string& player) {
        play(player,
             "wait Statistics 20\nrun 0.5\ntap Statistics\nwait NotifyButtonLargePopupScene\nrun 0.5\ntap Yes\nrun 1\n",
             "--screen", "WorldMapSettingScene");
    };
    const std::string begin =
        "wait NewTowerPopupScene/Ok 30\nrun 0.5\ntap NewTowerPopupScene/Ok\ngone NewTowerPopupScene\nrun 0.5\n"
        "tap CallWave_0/Face\nrun 0.3\ntap CallWave_0/Face\n";
    const std::string lose = begin + "wait RewardPopupScene 900\nrun 4\n";
    const std::string tryAgain = "tap RewardPopupScene/Replay\ngone RewardPopupScene 20\nwait CallWave_0 60\nrun 1\n";
    const std::string buyGems = "wait ShopScene 20\nrun 1\ntap GemPage/Item_0/Buy\nrun 12\n";
    std::string win;
    std::ifstream demo("content/demo.txt");
    for (std::string line; std::getline(demo, line);)
        if (!line.starts_with("shot")) win += line + "\n";
    agree("Willow"), agree("Bramble");
    play("Fern", lose, "--battle", "3");
    play("Willow", lose + tryAgain, "--battle", "3");
    play("Willow", buyGems, "--screen", "ShopScene");
    play("Bramble", win, "--battle", "1");

    DatabaseConnection database(folder.path + "/server.db");
    EXPECT_EQ(database.Number("SELECT COUNT(DISTINCT player) FROM statistics"), 2);
    EXPECT_EQ(database.Number("SELECT COUNT(*) FROM statistics WHERE name = 'level_start'"), 3);
    const std::regex secret("[0-9a-f]{32}");
    for (const auto& [details] : database.All<std::string>("SELECT details FROM statistics"))
        EXPECT_FALSE(std::regex_search(details, secret)) << details;
    database.Execute("UPDATE statistics SET time = time - 8 * 86400 WHERE player = 1");
    const std::vector<std::string> queries = ReadQueries();
    ASSERT_EQ(queries.size(), 3u);
    using Text = std::string;
    EXPECT_EQ((database.All<int, int, Text, int>(queries[0].c_str())),
              (std::vector{std::tuple(4, 0, Text("left"), 1)}));
    EXPECT_EQ((database.All<Text, Text, int, int>(queries[1].c_str())),
              (std::vector{std::tuple(Text("shop_gem 0"), Text("Crystal"), 1, 1)}));
    EXPECT_EQ((database.All<int, int, int, int, int>(queries[2].c_str())),
              (std::vector{std::tuple(4, 0, 1, 1, 1), std::tuple(2, 0, 1, 1, 0)}));
}
