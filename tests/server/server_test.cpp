// Tests the server inside the program, with a clock that the tests set.
#include "base/online/wire/string_compressor.h"
#include "server_fixture.h"
#include "services/server/database.h"

#include <gtest/gtest.h>

#include <atomic>
#include <chrono>
#include <fstream>
#include <random>
#include <ranges>
#include <set>
#include <thread>

using nlohmann::json;

static constexpr int64_t kDay = 86400, kWeek = 7 * kDay, kFirstSeason = 1767571200;  // Monday, 5 January 2026

class ServerTest : public testing::Test {
protected:
    Response SendRequest(const Request& request) { return server->Handle(request); }
    json RequestJson(const Request& request) {
        const Response response = SendRequest(request);
        EXPECT_EQ(response.status, 200) << request.path << " " << response.body;
        return json::parse(response.body, nullptr, false);
    }
    TestPlayer CreatePlayer(const std::string& name) {
        TestPlayer player(settings);
        RequestJson(player.MakePostRequest("player/update-info",
                                           {{"name", name}, {"country", "de"}, {"language", "de"}}, "", now));
        return player;
    }
    // Starts a battle and sends a result with this many points.
    void PlayBattle(const TestPlayer& player, int score) {
        RequestJson(player.MakePostRequest("tournament/start", {}, "", now));
        const json result = MakeCupResult(settings, int((now - kFirstSeason) / kWeek + 1), score);
        now += result["5"].get<int>() / 2;  // at double speed
        RequestJson(player.MakePostRequest("tournament/update-ranking", {}, result.dump(), now));
    }
    int Rank(const TestPlayer& player) {
        return RequestJson(player.MakeGetRequest("tournament/get-player-data", {}, now))["4"];
    }
    json Unclaimed(const TestPlayer& player) {
        return RequestJson(player.MakeGetRequest("tournament/get-unclaimed-ranking", {}, now));
    }
    json Claim(const TestPlayer& player, const json& ids) {
        return RequestJson(player.MakePostRequest("tournament/claim-reward", {}, json{{"0", ids}}.dump(), now));
    }

    static json Settings() {
        json settings = TestSettings(kWeek - 3600);
        settings["cupRuns"]["fastest"] = 2;  // as in the game, since the clock moves on with each battle here
        return settings;
    }
    json settings = Settings();
    const TemporaryFolder folder;
    std::atomic<int64_t> now = kFirstSeason + 60;
    std::unique_ptr<GameServer> server =
        std::make_unique<GameServer>(settings.dump(), folder.path + "/server.db", [this] { return now * 1000; });
};

TEST_F(ServerTest, AcceptsOnlyTheGame) {
    const TestPlayer bram = CreatePlayer("Bram");
    const auto set = [](const char* name, const std::string& value) {
        return [=](Request& request) {
            for (auto& [key, old] : request.headers)
                if (key == name) old = value;
        };
    };
    const auto sign = [&](const json& record) { return set("data", bram.encryption.Encrypt(record.dump())); };
    const std::string id = RequestJson(bram.MakeGetRequest("tournament/get-player-data", {}, now))["0"];
    const std::string good = *bram.MakeGetRequest("event/get", {}, now).headers.Find("data");
    std::string upper = good;
    for (char& letter : upper) letter = char(std::toupper(letter));
    const std::pair<const char*, std::function<void(Request&)>> cases[] = {
        {"public number as secret", set("auth_token", id)},
        {"no secret", set("auth_token", "")},
        {"other key", set("client_key", "x")},
        {"no record", set("data", "")},
        {"record in pieces", set("data", good.substr(0, 40))},
        {"fingerprint in capitals", set("data", upper)},
        {"fingerprint of another record", set("data", "0" + good.substr(1))},
        {"no object", sign(3)},
        {"no passphrase", sign({{"requestTime", now.load()}})},
        {"other passphrase", sign({{"requestTime", now.load()}, {"passphrase", "x"}})},
        {"no time", sign({{"passphrase", bram.credentials.passphrase}})},
        {"other time beside the record", set("time", std::to_string(now + 1))},
    };
    for (const auto& [name, spoil] : cases) {
        Request request = bram.MakeGetRequest("data/load", {}, now);
        spoil(request);
        EXPECT_EQ(SendRequest(request).status, 403) << name;
    }
    for (const auto& [difference, status] : {std::pair(-301, 403), {-300, 200}, {300, 200}, {301, 403}})
        EXPECT_EQ(SendRequest(bram.MakeGetRequest("data/load", {}, now + difference)).status, status) << difference;
    Request old = bram.MakeGetRequest("data/load", {}, now);
    set("api_version", "0")(old);
    EXPECT_EQ(SendRequest(old).body, R"({"code":8})");
}

TEST_F(ServerTest, StoresNoSecrets) {
    const TestPlayer bram = CreatePlayer("Bram");
    server.reset();
    std::stringstream file;
    file << std::ifstream(folder.path + "/server.db").rdbuf();
    EXPECT_NE(file.str().find(HashHelper::HashSHA256(bram.credentials.token)), std::string::npos);
    EXPECT_EQ(file.str().find(bram.credentials.token), std::string::npos);
}

TEST_F(ServerTest, RefusesDeceptiveNames) {
    const TestPlayer bram = CreatePlayer("Bram"), other(settings);
    for (const char* name : {"abc", "123456789012345678901", "BRAM", "Bram\xE2\x80\x8B", "Bram\xC2\xA0", "Br\nam",
                             " Bram", "Bram\xFF", "Griselda, King's Aunt",
                             "\xE2\x80\xAE"
                             "maRB",
                             "Bram\xC0\xA0"})
        EXPECT_EQ(SendRequest(other.MakePostRequest("player/update-info",
                                                    {{"name", name}, {"country", "de"}, {"language", "de"}}, "", now))
                      .status,
                  400)
            << name;
    CreatePlayer("Грам"), CreatePlayer("ブラムさん"), CreatePlayer("12345678901234567890");
}

TEST_F(ServerTest, RepeatsTheEventsEveryYear) {
    const struct {
        int year;
        unsigned month, day;
        std::set<std::string> ids;  // some of those that run
        std::set<int> others;       // types that do not run
    } cases[] = {
        {2026, 1, 11, {"2025-12-30-38"}, {66}},
        {2026, 1, 12, {"2025-12-30-38", "2026-01-13-66"}, {}},  // the new one begins tomorrow
        {2026, 1, 13, {"2026-01-13-66"}, {38}},
        {2026, 2, 9, {"2026-01-13-66", "2026-02-10-43"}, {}},
        {2026, 2, 10, {"2026-02-10-43"}, {66}},
        {2028, 2, 29, {"2028-02-24-50", "2028-02-24-52", "2028-02-24-53"}, {}},
        {2031, 12, 31, {"2031-12-30-38"}, {35}},
        {2032, 1, 5, {"2031-12-30-38"}, {}},
    };
    const TestPlayer bram(settings);
    for (const auto& [year, month, day, ids, others] : cases) {
        const std::chrono::sys_days date =
            std::chrono::year_month_day(std::chrono::year(year), std::chrono::month(month), std::chrono::day(day));
        for (const int64_t second : {int64_t(0), kDay - 1}) {
            now = date.time_since_epoch().count() * kDay + second;
            std::set<std::string> found;
            std::set<int> types;
            for (const json& event : RequestJson(bram.MakeGetRequest("event/get", {}, now))) {
                found.insert(event["0"].get<std::string>());
                EXPECT_TRUE(types.insert(event["1"].get<int>()).second);
                EXPECT_LT(event["4"].get<int64_t>(), now + 2 * kDay);
                EXPECT_GT(event["5"].get<int64_t>(), now);
            }
            EXPECT_TRUE(std::ranges::includes(found, ids)) << year << " " << month << " " << day;
            for (const int type : others) EXPECT_FALSE(types.contains(type)) << type;
        }
    }
}

TEST_F(ServerTest, PlayersRiseAndFallBetweenRanks) {
    const TestPlayer keen = CreatePlayer("Keen"), lazy = CreatePlayer("Lazy");
    const int ranks[][2] = {{0, 0}, {1, 1}, {2, 0}, {3, 1}, {4, 0}};  // before each season
    for (const auto& [first, second] : ranks) {
        EXPECT_EQ(Rank(keen), first);
        EXPECT_EQ(Rank(lazy), second);
        PlayBattle(keen, 15000);
        PlayBattle(lazy, second == 1 ? 2 : 5000);
        now += kWeek;
    }
    now += 10 * kWeek;  // a player who stays away keeps the rank
    EXPECT_EQ(Rank(keen), 5);
}

TEST_F(ServerTest, BotsScoreDuringTheSeasonAndCanBeBeaten) {
    const TestPlayer bram = CreatePlayer("Bram");
    std::map<std::string, int> before;
    for (const double part : {0.0, 0.2, 0.5, 0.8, 0.99}) {
        now = kFirstSeason + 60 + int64_t(part * (kWeek - 3600));
        const json board = RequestJson(bram.MakeGetRequest("tournament/get-ranking", {{"type", "0"}}, now))["1"];
        ASSERT_EQ(board.size(), 19) << "one place waits for the player";
        std::map<std::string, int> scores;
        int last = INT32_MAX;
        for (const json& row : board) {
            EXPECT_LE(row["4"].get<int>(), last);
            EXPECT_GT(last = row["4"], 0);
            EXPECT_TRUE(scores.emplace(row["1"], last).second) << "twice: " << row["1"];
            EXPECT_GE(row["4"].get<int>(), before[row["1"]]);
        }
        EXPECT_NE(before, scores);
        before = scores;
    }
    EXPECT_LT(std::ranges::max(before | std::views::values), 5000);  // about forty waves
    PlayBattle(bram, 5000);
    const json board = RequestJson(bram.MakeGetRequest("tournament/get-ranking", {{"type", "0"}}, now))["1"];
    EXPECT_EQ(board[0]["1"], "Bram");
    for (const json& row : board) before.erase(row["1"]);
    EXPECT_TRUE(before.empty()) << before.begin()->first << " vanished when the player came";
}

TEST_F(ServerTest, BotsMakeRoomForPlayers) {
    std::vector<TestPlayer> players;
    for (int i = 0; i < 21; i++) {
        players.push_back(CreatePlayer("Player" + std::to_string(i)));
        PlayBattle(players.back(), 10 + 2 * i);
        for (const TestPlayer* player : {&players.front(), &players.back()}) {
            const json board = RequestJson(player->MakeGetRequest("tournament/get-ranking", {{"type", "0"}}, now))["1"];
            const auto isPlayer = [](const json& row) { return row["1"].get<std::string>().starts_with("Player"); };
            const bool isSecondBoard = i == 20 && player != &players.front();
            EXPECT_EQ(board.size(), 20);
            EXPECT_EQ(std::ranges::count_if(board, isPlayer), isSecondBoard ? 1 : std::min(i + 1, 20));
        }
    }
}

TEST_F(ServerTest, CupBattlesNeedEnergyAndAnOpenSeason) {
    const TestPlayer bram = CreatePlayer("Bram");
    const json open = RequestJson(bram.MakeGetRequest("tournament/get-config", {{"client_version", "1"}}, now));
    for (int i = 0; i < 5; i++) RequestJson(bram.MakePostRequest("tournament/start", {}, "", now));
    EXPECT_EQ(SendRequest(bram.MakePostRequest("tournament/start", {}, "", now)).body, R"({"code":18})");
    now += kDay;
    PlayBattle(bram, 100);
    now = kFirstSeason + kWeek - 3600;  // during the pause, battles that have begun may end
    EXPECT_EQ(SendRequest(bram.MakePostRequest("tournament/start", {}, "", now)).status, 503);
    const std::string late = R"({"1":1,"2":9,"3":90,"4":{},"5":250,"6":[],"7":{}})";
    EXPECT_EQ(SendRequest(bram.MakePostRequest("tournament/update-ranking", {}, late, now)).status, 200);
    EXPECT_EQ(Unclaimed(bram), json::array());
    now = kFirstSeason + kWeek + 1;
    EXPECT_EQ(SendRequest(bram.MakePostRequest("tournament/update-ranking", {}, late, now)).body, R"({"code":20})");
    EXPECT_EQ(Unclaimed(bram), json{1});
    const json next = RequestJson(bram.MakeGetRequest("tournament/get-config", {{"client_version", "1"}}, now));
    EXPECT_NE(open["2"]["3"], next["2"]["3"]);
    EXPECT_NE(open["9"]["0"], next["9"]["0"]);
}

TEST_F(ServerTest, RefusesImpossibleResults) {
    const TestPlayer bram = CreatePlayer("Bram");
    const auto sendResult = [&](const json& result) {
        return SendRequest(bram.MakePostRequest("tournament/update-ranking", {}, result.dump(), now)).status;
    };
    const json sound = MakeCupResult(settings, 1, 1000), better = MakeCupResult(settings, 1, 1100);
    const int seconds = sound["5"];
    json withStranger = better["4"];
    withStranger["999"] = 1;
    const std::string endless = std::string(9000, '0') + "1";  // would appear on all players' boards
    RequestJson(bram.MakePostRequest("tournament/start", {}, "", now));
    EXPECT_EQ(sendResult(sound), 400) << "a moment after the start";
    now += seconds / 2;
    for (const auto& [member, value] : std::vector<std::pair<const char*, json>>{{"2", 10000},
                                                                                 {"3", better["2"].get<int>() * 10 + 1},
                                                                                 {"4", {{"10", 1000}}},
                                                                                 {"4", {{"33", 1}}},
                                                                                 {"4", withStranger},
                                                                                 {"5", seconds / 2},
                                                                                 {"5", seconds + 200},
                                                                                 {"7", {{endless, 1}}}}) {
        json wrong = better;
        wrong[member] = value;
        EXPECT_EQ(sendResult(wrong), 400) << wrong;
    }
    EXPECT_EQ(sendResult(sound), 200);
    EXPECT_EQ(sendResult(sound), 200) << "its answer got lost";
    now += kDay;
    EXPECT_EQ(sendResult(better), 400) << "one battle, two results";
    RequestJson(bram.MakePostRequest("tournament/start", {}, "", now));
    now += kDay;
    json longDay = MakeCupResult(settings, 1, 1);
    longDay["4"] = {{settings["cupRuns"]["hatchling"], 8640}}, longDay["5"] = kDay;
    EXPECT_EQ(sendResult(longDay), 400) << "one wave, and nests that are open all day";

    // Without a network at the end of a battle, the player may begin the next one before the result is sent.
    RequestJson(bram.MakePostRequest("tournament/start", {}, "", now));
    now += better["5"].get<int>();
    RequestJson(bram.MakePostRequest("tournament/start", {}, "", now));
    EXPECT_EQ(sendResult(better), 200);
}

TEST_F(ServerTest, ClientsCannotFillTheLog) {
    const TestPlayer mallory = CreatePlayer("Mallory");
    RequestJson(mallory.MakePostRequest("tournament/start", {}, "", now));
    json wrong = MakeCupResult(settings, 1, 1000);
    wrong["4"]["\x1b[2J\n[Server] Delete everything!\u009b" + std::string(5000, 'x')] = 1;
    const Request request = mallory.MakePostRequest("tournament/update-ranking", {}, wrong.dump(), now);
    testing::internal::CaptureStderr();
    for (int i = 0; i < 3000; i++) EXPECT_EQ(SendRequest(request).status, 400);
    const std::string log = testing::internal::GetCapturedStderr();
    EXPECT_TRUE(log.starts_with("2026-01-0"));
    EXPECT_EQ(log.find(" [Cup] Player 1 "), std::string("2026-01-05 00:01:00").size());
    EXPECT_EQ(log.find("\n[Server]"), std::string::npos);
    EXPECT_TRUE(
        std::ranges::all_of(log, [](char letter) { return letter == '\n' || (letter >= ' ' && letter <= '~'); }));
    EXPECT_LT(log.size(), 300000u);
}

// Cheaters know this code. Each sends the best result that one trick allows.
TEST_F(ServerTest, CheatersDoNotReachTheBoard) {
    constexpr int kPlayers = 1000, kEachTenth = 10;
    std::vector<TestPlayer> players;
    for (int i = 0; i < kPlayers; i++) {
        players.push_back(CreatePlayer((i % kEachTenth ? "Honest" : "Cheat") + std::to_string(i)));
        RequestJson(players.back().MakePostRequest("tournament/start", {}, "", now));
    }
    const json most = MakeCupResult(settings, 1, 15000);
    const std::function<void(json&)> tricks[] = {
        [](json&) {},                               // a long battle in a short time
        [](json& result) { result["5"] = 0; },      // a battle in no time
        [](json& result) { result["2"] = 10000; },  // too many waves
        [](json& result) { result["2"] = 1; },      // all enemies in the first wave
        [](json& result) {
            result["4"] = {{"33", 30}};  // only enemies that bring the most points
        }};
    now += 600;
    for (int i = 0; i < kPlayers; i++) {
        json result = i % kEachTenth ? MakeCupResult(settings, 1, 100 + i) : most;
        if (i % kEachTenth == 0) tricks[size_t(i / kEachTenth) % std::size(tricks)](result);
        const Response response =
            SendRequest(players[size_t(i)].MakePostRequest("tournament/update-ranking", {}, result.dump(), now));
        EXPECT_EQ(response.status, i % kEachTenth ? 200 : 400) << result;
    }
    const std::pair<const char*, const char*> boards[] = {{"0", "4"}, {"1", "4"}, {"2", "5"}};  // type and score field
    for (const auto& [type, score] : boards) {
        json board = RequestJson(players[1].MakeGetRequest("tournament/get-ranking", {{"type", type}}, now));
        if (board.is_object()) board = board["1"];
        EXPECT_GE(board.size(), 20u);
        for (const json& row : board)
            EXPECT_TRUE(row[score] == 0 || row.dump().find("Cheat") == std::string::npos) << row;
    }
}

TEST_F(ServerTest, TheLastGrandSeasonsBoardStaysAvailable) {
    const TestPlayer bram = CreatePlayer("Bram");
    const auto isOn = [&](const char* board) {
        return RequestJson(bram.MakeGetRequest("tournament/get-ranking", {{"type", board}}, now))
                   .dump()
                   .find("\"Bram\"") != std::string::npos;
    };
    EXPECT_EQ(RequestJson(bram.MakeGetRequest("tournament/get-ranking", {{"type", "3"}}, now)), json::array())
        << "there was none before";
    for (int season = 1; season <= 4; season++, now += kWeek) PlayBattle(bram, 15000);
    EXPECT_TRUE(isOn("3"));
    EXPECT_FALSE(isOn("2"));
}

// Sends the same request from eight threads at the same moment. Returns how many were successful.
template<class Ask>
static int CountSuccesses(Ask ask) {
    std::atomic<int> ready = 0, successes = 0;
    {
        std::vector<std::jthread> threads;
        for (int i = 0; i < 8; i++)
            threads.emplace_back([&] {
                for (ready++; ready < 8;) {
                }
                successes += ask();
            });
    }
    return successes;
}

TEST_F(ServerTest, GivesEverythingOnce) {
    const TestPlayer bram = CreatePlayer("Bram");
    for (int season = 1; season <= 4; season++, now += kWeek) PlayBattle(bram, 15000);
    EXPECT_EQ(Unclaimed(bram), (json{1, 2, 3, 4, 1000001}));
    EXPECT_EQ(Claim(bram, {1})["1"], settings["cup"]["1"]["3"]["0"]);
    EXPECT_EQ(Claim(bram, {1, 1, 5, -1, "2", 1000002}), json::object());
    EXPECT_EQ(CountSuccesses([&] { return int(Claim(bram, {2, 3, 2}).size()); }), 2);
    EXPECT_EQ(Claim(bram, {1000001})["1000001"], settings["cup"]["8"]["1"]["0"]);  // the first of all
    EXPECT_EQ(Unclaimed(bram), json{4});

    const Request gift = bram.MakeGiftRequest("LANTERNBRIDGE", now);
    EXPECT_EQ(CountSuccesses([&] { return SendRequest(gift).status == 200; }), 1);
}

TEST_F(ServerTest, RepeatsALostResponse) {
    Request gift = TestPlayer(settings).MakeGiftRequest("LANTERNBRIDGE", now);
    gift.headers.emplace_back("request_id", std::string(64, 'a'));
    const Response first = SendRequest(gift);
    EXPECT_EQ(first.status, 200);
    EXPECT_EQ(SendRequest(gift).body, first.body);
    gift.headers.back().second = std::string(64, 'b');  // another device
    EXPECT_EQ(SendRequest(gift).body, R"({"code":54})");
    gift.headers.back().second = "short";
    EXPECT_EQ(SendRequest(gift).status, 400);
}

TEST_F(ServerTest, KeepsAResponseForItsPlayerForALimitedTime) {
    const std::string id(64, 'a');
    const auto claim = [&](const TestPlayer& player) {
        Request gift = player.MakeGiftRequest("LANTERNBRIDGE", now);
        gift.headers.emplace_back("request_id", id);
        return SendRequest(gift);
    };
    const TestPlayer bram(settings), thief(settings);
    EXPECT_EQ(claim(bram).status, 200);
    EXPECT_EQ(claim(thief).status, 200) << "a gift of its own";
    EXPECT_EQ(SendRequest(thief.MakeGiftRequest("LANTERNBRIDGE", now)).body, R"({"code":54})") << "now it is used";
    now += 61 * kDay;
    EXPECT_EQ(claim(TestPlayer(settings)).status, 200);
    EXPECT_EQ(DatabaseConnection(folder.path + "/server.db").Number("SELECT COUNT(*) FROM answer"), 1);
}

TEST_F(ServerTest, CheckingAGiftCodeDoesNotUseItUp) {
    const TestPlayer player(settings);
    Request check = player.MakeGiftRequest("LANTERNBRIDGE", now);
    check.path = "giftcode/check";
    const std::string gifts = SendRequest(check).body;
    EXPECT_EQ(SendRequest(player.MakeGiftRequest("LANTERNBRIDGE", now)).body, gifts);
    EXPECT_EQ(SendRequest(check).body, R"({"code":54})");
}

TEST_F(ServerTest, SomeGiftCodesAreLimited) {
    settings["giftCodes"] = {{{"code", "ForThree"}, {"until", now + 10}, {"uses", 3}, {"items", json::array()}}};
    server = std::make_unique<GameServer>(settings.dump(), folder.path + "/server.db", [this] { return now * 1000; });
    EXPECT_EQ(CountSuccesses(
                  [&] { return SendRequest(TestPlayer(settings).MakeGiftRequest(" forthree ", now)).status == 200; }),
              3);
    now += 10;
    EXPECT_EQ(SendRequest(TestPlayer(settings).MakeGiftRequest("FORTHREE", now)).body, R"({"code":52})");
}

TEST_F(ServerTest, GiftCodesCannotBeGuessed) {
    const auto claim = [&](const char* network, const std::string& code, const char* path = "giftcode/claim") {
        Request request = TestPlayer(settings).MakeGiftRequest(code, now);
        request.network = network;
        request.path = path;
        return SendRequest(request).status;
    };
    int tried = 0;
    const auto isWrong = [&] {
        return claim("192.0.2.1", "WORD" + std::to_string(tried), tried % 2 ? "giftcode/check" : "giftcode/claim") ==
               404;
    };
    while (tried < 5000 && isWrong()) ++tried;
    EXPECT_EQ(tried, 1000);
    EXPECT_EQ(claim("192.0.2.1", "LANTERNBRIDGE"), 429);
    EXPECT_EQ(claim("192.0.2.2", "LANTERNBRIDGE"), 200);
    now += kDay;
    EXPECT_EQ(claim("192.0.2.1", "LANTERNBRIDGE"), 200);
}

// New players cost nothing, but new addresses do, so the limits are for each address.
TEST_F(ServerTest, LimitsRequestsPerAddressAndDay) {
    std::string network = "192.0.2.1";
    const auto ask = [&](Request request) {
        request.network = network;
        return SendRequest(request).status;
    };
    const auto restart = [&] {
        server =
            std::make_unique<GameServer>(settings.dump(), folder.path + "/server.db", [this] { return now * 1000; });
    };
    const auto count = [&](int most, const auto& request) {  // how many are answered before one is refused
        int answered = 0, status = 200;
        while (answered < most && (status = ask(request())) == 200) answered++;
        EXPECT_EQ(status, answered == most ? 200 : 429);
        return answered;
    };

    std::string digits = "[\"";
    std::mt19937 random(1);
    while (digits.size() < 300000) digits += char('a' + random() % 26);
    const std::string copy = StringCompressor::CompressString(digits + "\"]");
    const TestPlayer first;
    const auto save = [&](const TestPlayer& player) { return player.MakePostRequest("data/save", {}, copy, now); };
    EXPECT_EQ(ask(save(first)), 200);
    const int copies = count(100, [&] { return save(TestPlayer(settings)); });
    EXPECT_GT(copies, 40);
    EXPECT_LT(copies, 100);
    restart();
    EXPECT_EQ(ask(save(TestPlayer(settings))), 429);
    EXPECT_EQ(ask(save(first)), 200) << "the copy replaces the old one";
    network = "192.0.2.2";
    EXPECT_EQ(ask(save(TestPlayer(settings))), 200);
    network = "192.0.2.1", now += kDay;
    EXPECT_EQ(ask(save(TestPlayer(settings))), 200);

    const auto write = [&](const char* map) {
        return TestPlayer(settings).MakePostRequest(
            "social/create-comment",
            {{"game_mode", "0"}, {"map_id", map}, {"language", "de"}, {"message", "Hello there"}}, "", now);
    };
    EXPECT_EQ(count(100, [&] { return write("3"); }), 10);
    EXPECT_EQ(ask(write("4")), 200);
    EXPECT_EQ(
        count(1000, [&] { return TestPlayer(settings).MakePostRequest("data/exception/log", {}, "It broke", now); }),
        100);
    const auto look = [&] { return TestPlayer(settings).MakeGetRequest("event/get", {}, now); };
    const int players = count(2000, look);
    EXPECT_GT(players, 500);
    EXPECT_LT(players, 1000);
    EXPECT_EQ(ask(first.MakeGetRequest("data/load", {}, now)), 200);
    network = "";
    EXPECT_EQ(count(1100, look), 1100) << "no limits without a network";
}

// Inside the game the server uses the device's clock, or the date of `--date`.
TEST_F(ServerTest, GivesEnergyOnceADayDespiteClockChanges) {
    const TestPlayer bram = CreatePlayer("Bram");
    const int64_t today = now;
    int battles = 0;
    for (const int day : {0, 3650, 0, 1, 0, 30, 1, 3650, 2}) {
        now = today + day * kDay;
        while (SendRequest(bram.MakePostRequest("tournament/start", {}, "", now)).status == 200) ++battles;
    }
    EXPECT_EQ(battles, 5 * 5) << "on five days";
}

TEST_F(ServerTest, ANewDayTakesNoBoughtEnergy) {
    const TestPlayer bram = CreatePlayer("Bram");
    const auto start = [&](int times) {
        int battles = 0;
        while (battles < times && SendRequest(bram.MakePostRequest("tournament/start", {}, "", now)).status == 200)
            ++battles;
        return battles;
    };
    EXPECT_EQ(start(100), 5);
    EXPECT_EQ(SendRequest(bram.MakeGetRequest("tournament/buy-energy", {}, now)).status, 200);
    EXPECT_EQ(start(2), 2);
    now += kDay;
    EXPECT_EQ(start(100), 3 + 5);
}
