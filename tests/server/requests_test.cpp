// Sends every request of the game, once to the server inside the program and once over the network.
#include "base/online/wire/string_compressor.h"
#include "server_fixture.h"
#include "services/online/curl_transport.h"
#include "services/online/direct_transport.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

using nlohmann::json;

struct RequestCase {
    Request request;
    int status;
    std::string expectedPart;  // of the response; empty if the response has no content
};

static std::vector<RequestCase> RequestCases() {
    const json settings = TestSettings();
    const TestPlayer bram(settings), wren(settings);
    const std::string profile = StringCompressor::CompressString(R"({"name":"Brám","gems":40})");
    const std::string later = StringCompressor::CompressString(R"({"name":"Brám","gems":41})");
    const auto with = [](Request request, const char* header, const std::string& tags) {
        request.headers.emplace_back(header, tags);
        return request;
    };
    const auto tag = &HashHelper::EntityTag;
    const std::string hugeProfile = StringCompressor::CompressString("[" + std::string(2000000, ' ') + "]");
    const std::string result = R"({"1":1,"2":7,"3":12,"4":{"10":6},"5":300,"6":[0,2],"7":{"0":1}})";  // 126 points
    const std::string longText(400, 'x');
    const std::string deep = R"({"0":)" + std::string(100000, '[') + std::string(100000, ']') + "}";
    return {
        {{"GET", "check-version", {{"platform", "2"}, {"version", "1"}, {"product", "0"}}, {}, ""}, 200, R"("code":0)"},
        {{"GET", "check-version", {{"platform", "2"}, {"version", "0"}, {"product", "0"}}, {}, ""}, 200, R"("code":2)"},
        {{"GET", "config", {}, {}, ""}, 200, R"("remote":{"reward_ad_crystal_daily_quantity":10)"},
        {{"POST", "data/feature/check", {{"client_version", "1"}, {"feature", "ios_gift_code"}}, {}, ""}, 200, ""},
        {{"POST", "data/feature/check", {{"client_version", "1"}, {"feature", "cheats"}}, {}, ""},
         400,
         R"({"code":31})"},
        {{"GET", "nothing", {}, {}, ""}, 404, R"({"code":3})"},
        {bram.MakeGetRequest("event/get"), 200, "["},

        {bram.MakeGetRequest("tournament/get-player-data"), 200,
         R"("1":"","2":"","3":"","4":0,"5":5,"6":0,"7":true,"8":0)"},
        {bram.MakePostRequest("tournament/start"), 400, R"({"code":26})"},
        {bram.MakePostRequest("player/update-info", {{"name", "Brám & Söhne"}, {"country", "de"}, {"language", "de"}}),
         200, ""},
        {wren.MakePostRequest("player/update-info", {{"name", "Brám & Söhne"}, {"country", "gb"}, {"language", "en"}}),
         400, R"({"code":29})"},
        {wren.MakePostRequest("player/update-info",
                              {{"name", "tobb the miller"}, {"country", "gb"}, {"language", "en"}}),
         400, R"({"code":29})"},
        {wren.MakePostRequest("player/update-info", {{"name", "Wren"}, {"country", "gb"}, {"language", "en"}}), 200,
         ""},

        {bram.MakeGetRequest("tournament/get-config", {{"client_version", "1"}}), 200, R"("9":{"0":6})"},
        {bram.MakeGetRequest("tournament/get-config", {{"client_version", "0"}}), 400, R"({"code":8})"},
        {bram.MakePostRequest("tournament/update-ranking", {}, result), 400, R"({"code":19})"},
        {bram.MakePostRequest("tournament/start"), 200, ""},
        {bram.MakePostRequest("tournament/update-ranking", {}, result), 200, ""},
        {bram.MakeGetRequest("tournament/get-player-data"), 200, R"("5":4,"6":126,)"},
        {bram.MakeGetRequest("tournament/get-ranking", {{"type", "0"}}), 200,
         R"("1":"Brám & Söhne","2":"de","3":[0,2],"4":126,"5":7,"6":0,"7":{"0":1})"},
        {bram.MakeGetRequest("tournament/get-ranking", {{"type", "1"}}), 200, R"("6":7)"},
        {bram.MakeGetRequest("tournament/get-ranking", {{"type", "2"}}), 200, R"("4":7)"},
        {bram.MakeGetRequest("tournament/get-ranking", {{"type", "4"}}), 400, R"({"code":21})"},
        {bram.MakeGetRequest("tournament/buy-energy"), 200, ""},
        {bram.MakeGetRequest("tournament/buy-energy", {{"energy", "3"}}), 200, ""},
        {bram.MakeGetRequest("tournament/buy-energy", {{"energy", "-3"}}), 400, R"({"code":24})"},
        {bram.MakePostRequest("tournament/set-vip", {{"vip", "8"}}), 200, ""},
        {bram.MakeGetRequest("tournament/get-player-data"), 200, R"("5":12,"6":126,"7":true,"8":8)"},
        {bram.MakeGetRequest("tournament/get-unclaimed-ranking"), 200, "[]"},
        {bram.MakePostRequest("tournament/claim-reward", {}, R"({"0":[1]})"), 200, "{}"},
        {bram.MakePostRequest("tournament/claim-reward", {}, deep), 400, R"({"code":22})"},

        {bram.MakePostRequest("social/create-comment", {{"game_mode", "0"},
                                                        {"map_id", "3"},
                                                        {"language", "ja"},
                                                        {"message", "    \u3000\u3000\u3000\u3000\u3000\u3000"}}),
         400, R"({"code":16})"},
        {bram.MakePostRequest(
             "social/create-comment",
             {{"game_mode", "0"}, {"map_id", "3"}, {"language", "de"}, {"message", "100% & mehr: " + longText}}),
         200, R"("4":"Brám & Söhne","5":"100% & mehr: xxx)"},
        {bram.MakePostRequest(
             "social/create-comment",
             {{"game_mode", "0"}, {"map_id", "3"}, {"language", "de"}, {"message", "once more at once"}}),
         429, R"({"code":31})"},
        {wren.MakePostRequest("social/like-comment", {{"comment_id", "1"}}), 200, ""},
        {wren.MakePostRequest("social/like-comment", {{"comment_id", "1"}}), 200, ""},
        {wren.MakePostRequest("social/like-comment", {{"comment_id", "2"}}), 400, R"({"code":17})"},
        {wren.MakeGetRequest("social/get-comment",
                             {{"game_mode", "0"}, {"map_id", "3"}, {"language", ""}, {"offset", "0"}}),
         200, R"("3":1,)"},
        {wren.MakeGetRequest("social/get-comment",
                             {{"game_mode", "0"}, {"map_id", "3"}, {"language", "en"}, {"offset", "0"}}),
         200, "[]"},

        {bram.MakeGetRequest("data/load"), 200, ""},
        {bram.MakePostRequest("data/save", {}, profile), 200, ""},
        {bram.MakePostRequest("data/save", {}, profile.substr(0, profile.size() - 8)), 400, R"({"code":1})"},
        {bram.MakePostRequest("data/save", {}, hugeProfile), 400, R"({"code":1})"},
        {bram.MakeGetRequest("data/load"), 200, profile},
        {wren.MakeGetRequest("data/load"), 200, ""},
        {with(bram.MakeGetRequest("data/load"), "if-none-match", tag("")), 200, profile},
        {with(bram.MakeGetRequest("data/load"), "if-none-match", tag(later) + "," + tag(profile)), 304, ""},
        {with(bram.MakePostRequest("data/save", {}, later), "if-match", tag("")), 412, R"({"code":1})"},
        {with(bram.MakePostRequest("data/save", {}, later), "if-match", tag("") + "," + tag(profile)), 200, ""},
        {with(bram.MakePostRequest("data/save", {}, profile), "if-match", tag(profile)), 412, R"({"code":1})"},
        {bram.MakeGetRequest("data/load"), 200, later},
        {with(wren.MakePostRequest("data/save", {}, profile), "if-match", tag("")), 200, ""},
        {bram.MakePostRequest("data/exception/log", {}, "it broke"), 200, ""},

        {bram.MakeGiftRequest("lanternbridge"), 200, R"("{\"items\":[{\"id\":0,)"},
        {bram.MakeGiftRequest("LANTERNBRIDGE"), 400, R"({"code":54})"},
        {wren.MakeGiftRequest("LANTERNS"), 404, R"({"code":50})"},
    };
}

// Waits as the game does, frame by frame.
static Response SendAndWait(Transport& transport, const Request& request) {
    std::optional<Response> response;
    transport.Send(request, [&](const Response& reply) { response = reply; });
    while (!response) std::this_thread::sleep_for(std::chrono::milliseconds(1)), transport.RunCallbacks();
    return *response;
}

static void CheckAllRequests(Transport& transport) {
    for (const RequestCase& row : RequestCases()) {
        const Response response = SendAndWait(transport, row.request);
        SCOPED_TRACE(row.request.method + " " + row.request.path + " -> " + response.body.substr(0, 500));
        EXPECT_EQ(response.status, row.status);
        if (row.expectedPart.empty()) EXPECT_TRUE(response.body.empty() || response.body == R"({"code":0})");
        else EXPECT_NE(response.body.find(row.expectedPart), std::string::npos) << row.expectedPart;
    }
    const TestPlayer player;
    const auto region = player.encryption.Decrypt(SendAndWait(transport, {"GET", "region", {}, {}, ""}).body);
    EXPECT_NEAR(json::parse(region.value())["timeInMiliseconds"].get<double>(), double(GameServer::SystemClock()),
                2000);
}

TEST(Requests, AreAnsweredInsideTheProgram) {
    const TemporaryFolder folder;
    const auto server = std::make_shared<GameServer>(TestSettings().dump(), folder.path + "/server.db");
    DirectTransport transport(server);
    CheckAllRequests(transport);
}

TEST(Requests, AreAnsweredOverTheNetwork) {
    setenv("http_proxy", "http://127.0.0.1:9", 1);  // must not matter for a server on the same computer
    const TemporaryFolder folder;
    ServerProcess server(folder.path);
    {
        CurlTransport transport(server.address);
        CheckAllRequests(transport);
    }
    EXPECT_EQ(server.Stop(), 0);
}

TEST(Requests, AreAnsweredOverHttps) {
    const TemporaryFolder folder;
    const std::string certificate = folder.path + "/certificate.pem", key = folder.path + "/key.pem";
    ASSERT_EQ(std::system(("openssl req -x509 -newkey rsa:2048 -nodes -days 2 -subj /CN=localhost -addext "
                           "subjectAltName=DNS:localhost -out " +
                           certificate + " -keyout " + key + " 2>/dev/null")
                              .c_str()),
              0);
    const ServerProcess server(folder.path, {"--certificate", certificate, "--key", key});
    CurlTransport known(server.address, certificate), stranger(server.address);
    CheckAllRequests(known);
    EXPECT_EQ(SendAndWait(stranger, {"GET", "config", {}, {}, ""}).status, 0);
}

// Each callback runs once and on this thread, also if no server listens, or if the game ends before the response.
TEST(Requests, AreAllAnsweredOnce) {
    const int silent = socket(AF_INET, SOCK_STREAM, 0);  // accepts connections and never answers
    sockaddr_in address{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
    socklen_t size = sizeof address;
    bind(silent, reinterpret_cast<sockaddr*>(&address), size), listen(silent, 10);
    getsockname(silent, reinterpret_cast<sockaddr*>(&address), &size);

    const TemporaryFolder folder;
    const auto server = std::make_shared<GameServer>(TestSettings().dump(), folder.path + "/server.db");
    std::vector<int> replies(300);
    const auto main = std::this_thread::get_id();
    const auto start = std::chrono::steady_clock::now();
    {
        DirectTransport direct(server);
        CurlTransport nowhere("http://127.0.0.1:9/");
        CurlTransport waiting("http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/");
        for (size_t i = 0; i < replies.size(); i++) {
            Transport* const transports[] = {&direct, &nowhere, &waiting};
            transports[i % 3]->Send({"GET", "config", {}, {}, ""}, [&, i](const Response& response) {
                replies[i]++;
                EXPECT_EQ(std::this_thread::get_id(), main);
                EXPECT_TRUE(response.status == 0 || i % 3 == 0);
            });
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(3));
        direct.RunCallbacks();
    }
    EXPECT_EQ(replies, std::vector<int>(300, 1));
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));  // despite the silent server
    close(silent);
}
