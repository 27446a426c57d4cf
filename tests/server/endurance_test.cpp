// Long random tests of the server. SOAK=600 lets each test go on for that many seconds.
#include "base/online/wire/string_compressor.h"
#include "server_fixture.h"
#include "services/online/curl_transport.h"

#include <gtest/gtest.h>

#include <random>

using nlohmann::json;

static bool ShouldContinue(int done, int few) {
    static const auto start = std::chrono::steady_clock::now();
    const char* const seconds = std::getenv("SOAK");
    return done < few ||
           (seconds && std::chrono::steady_clock::now() < start + std::chrono::seconds(std::atoi(seconds)));
}

// The server is killed while players save. Each copy that was acknowledged must still be there, or a newer one.
TEST(Endurance, NoAcknowledgedCopyIsLostRandom) {
    constexpr size_t kPlayers = 3;
    const TemporaryFolder folder;
    const std::vector<TestPlayer> players(kPlayers);
    std::vector<int> sent(kPlayers), acknowledged(kPlayers);
    const std::string load(30000, 'x');
    std::mt19937 random(7);
    int all = 0, kill = 0;
    for (; ShouldContinue(kill, 4); kill++) {
        ServerProcess server(folder.path);
        std::function<void(size_t)> save;  // outlives the transport, whose end brings the last replies
        CurlTransport transport(server.address);
        size_t isLoaded = 0;
        for (size_t i = 0; i < kPlayers; i++)
            transport.Send(players[i].MakeGetRequest("data/load"), [&, i](const Response& response) {
                const auto copy = StringCompressor::DecompressString(response.body);
                const int found = copy ? json::parse(*copy)["number"].get<int>() : 0;
                EXPECT_GE(found, acknowledged[i]) << "after kill " << kill;
                EXPECT_EQ(response.status, 200);
                isLoaded++;
            });
        while (isLoaded < kPlayers) transport.RunCallbacks();

        save = [&](size_t i) {
            const json profile = {{"number", ++sent[i]}, {"load", load}};
            transport.Send(
                players[i].MakePostRequest("data/save", {}, StringCompressor::CompressString(profile.dump())),
                [&, i, number = sent[i]](const Response& response) {
                    if (response.status != 200) return;
                    acknowledged[i] = number, all++;
                    save(i);
                });
        };
        for (size_t i = 0; i < kPlayers; i++) save(i);
        const auto end = std::chrono::steady_clock::now() + std::chrono::microseconds(random() % 60000);
        while (std::chrono::steady_clock::now() < end) transport.RunCallbacks();
        server.Kill();
    }
    EXPECT_GT(all, kill);
    std::printf("%d copies acknowledged\n", all);
}

// Damages parts of a valid request.
class RequestCorrupter {
public:
    explicit RequestCorrupter(unsigned seed) : m_random(seed) {}

    Request Corrupt(Request request) {
        for (size_t times = 1 + Roll(3); times > 0; times--) {
            Fields& fields = Roll(5) ? request.query : request.headers;
            const size_t part = Roll(10);
            if (part == 0) Corrupt(request.path);
            else if (part < 4 || fields.empty()) Corrupt(request.body);
            else if (part < 6) Corrupt(fields[Roll(fields.size())].first);
            else Corrupt(fields[Roll(fields.size())].second);
        }
        return request;
    }

private:
    size_t Roll(size_t count) { return m_random() % count; }
    void Corrupt(std::string& text) {
        static const std::string hostile[] = {"",
                                              "-1",
                                              "0",
                                              "99999999999999999999",
                                              "9223372036854775807",
                                              "-9223372036854775808",
                                              "1e9",
                                              "0x10",
                                              " 1",
                                              "null",
                                              "[]",
                                              "{}",
                                              "\"",
                                              "'; DROP TABLE player; --",
                                              "%s%n",
                                              "\xFF\xFE",
                                              std::string(1, '\0'),
                                              "\xE2\x80\xAE",
                                              std::string(70000, '['),
                                              std::string(3000, 'A'),
                                              "AAAAAA==",
                                              "////f39/",
                                              R"({"0":[1e99]})",
                                              R"({"0":{"0":{}}})",
                                              R"({"1":1,"2":4294967297,"3":-1,"4":{"0":1e300},"6":[[]],"7":{"a":{}}})",
                                              R"({"1":1,"2":7,"3":0,"4":{"0":-5,"x":null},"6":["0"],"7":{"0":{}}})"};
        const std::string& piece = hostile[Roll(std::size(hostile))];
        const size_t place = text.empty() ? 0 : Roll(text.size());
        switch (Roll(5)) {
            case 0:
                text = piece;
                break;
            case 1:
                text.insert(place, piece);
                break;
            case 2:
                text.resize(place);
                break;
            case 3:
                text.erase(place, 1 + Roll(4));
                break;
            default:
                if (!text.empty()) text[place] = char(Roll(256));
        }
    }
    std::mt19937 m_random;
};

TEST(Endurance, DamagedRequestsAreRefusedRandom) {
    const TemporaryFolder folder;
    int64_t now = 1798030000;
    const auto server =
        std::make_shared<GameServer>(TestSettings().dump(), folder.path + "/server.db", [&now] { return now * 1000; });
    const char* given = std::getenv("SEED");
    const unsigned seed = given ? unsigned(std::atoll(given)) : std::random_device()();
    SCOPED_TRACE("SEED=" + std::to_string(seed));
    RequestCorrupter corrupter(seed);
    std::map<int, int> statuses;
    const TestPlayer bram;
    const std::string profile = StringCompressor::CompressString(R"({"name":"Bram"})");
    for (int i = 0; ShouldContinue(i, 3000); i++, now += i % 10 == 0) {
        const Request whole[] = {
            bram.MakePostRequest("player/update-info", {{"name", "Bram"}, {"country", "de"}, {"language", "de"}}, "",
                                 now),
            bram.MakePostRequest("tournament/start", {}, "", now),
            bram.MakePostRequest("tournament/update-ranking", {},
                                 R"({"1":1,"2":7,"3":12,"4":{"10":6},"5":300,"6":[0,2],"7":{"0":1}})", now),
            bram.MakePostRequest("tournament/claim-reward", {}, R"({"0":[1,1000001]})", now),
            bram.MakePostRequest("tournament/set-vip", {{"vip", "3"}}, "", now),
            bram.MakeGetRequest("tournament/buy-energy", {{"energy", "3"}}, now),
            bram.MakeGetRequest("tournament/get-config", {{"client_version", "1"}}, now),
            bram.MakeGetRequest("tournament/get-ranking", {{"type", "0"}}, now),
            bram.MakeGetRequest("tournament/get-player-data", {}, now),
            bram.MakePostRequest("social/create-comment",
                                 {{"game_mode", "0"}, {"map_id", "3"}, {"language", "de"}, {"message", "hello there"}},
                                 "", now),
            bram.MakeGetRequest("social/get-comment",
                                {{"game_mode", "0"}, {"map_id", "3"}, {"language", ""}, {"offset", "0"}}, now),
            bram.MakePostRequest("social/like-comment", {{"comment_id", "1"}}, "", now),
            bram.MakePostRequest("data/save", {}, profile, now),
            bram.MakeGetRequest("data/load", {}, now),
            bram.MakePostRequest("data/exception/log", {}, "it broke", now),
            bram.MakeGiftRequest("LANTERNBRIDGE", now),
            {"GET", "check-version", {{"version", "1"}}, {}, ""}};
        const Request corrupted = corrupter.Corrupt(whole[size_t(i) % std::size(whole)]);
        const Response response = server->Handle(corrupted);
        statuses[response.status]++;
        ASSERT_TRUE(response.status == 200 || (response.status >= 400 && response.status < 500))
            << corrupted.method << " " << corrupted.path << " " << response.body;
        if (response.status != 200) ASSERT_TRUE(json::parse(response.body)["code"].is_number()) << response.body;
        else ASSERT_TRUE(json::accept(response.body) || corrupted.path == "data/load") << response.body;
    }
    for (const auto& [status, times] : statuses) std::printf("%d: %d times\n", status, times);
}
