#include "app/program.h"
#include "base/build_settings.h"
#include "base/game_clock.h"
#include "base/local_storage.h"
#include "base/online/event_schedule.h"
#include "base/online/fake_user.h"
#include "base/online/identity.h"
#include "base/online/server_backup_client.h"
#include "base/online/server_connection.h"
#include "fake_server.h"
#include "picture/headless.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include <set>

namespace {
class Online : public testing::Test {
protected:
    Online() {
        GameClock::Reset();
        FakeServer::Connect(responses);
    }
    ~Online() override {
        GameClient::Close();
        EventSchedule::ReplaceWith("[]");
        GameClock::Reset();
    }
    void DeliverAll() { GameClient::WaitForReplies(std::chrono::seconds(5)); }
    void SetServerTime(int64_t seconds) {
        (*responses)["region"] = FakeServer::TimeResponse(GameClock::FromSeconds(seconds));
    }

    Program program{MakeHeadlessRenderer(320, 180), CONTENT};
    LocalStorage settings;
    std::shared_ptr<CannedResponses> responses = std::make_shared<CannedResponses>();
};
}  // namespace

TEST_F(Online, TheServerSetsTheClockOnceItAnswers) {
    std::vector<std::pair<bool, std::string>> replies;
    const auto ask = [&] {
        ServerConnection::RequestTime(
            [&](bool isSynced, const std::string& country) { replies.emplace_back(isSynced, country); });
        DeliverAll();
    };
    ask();
    (*responses)["region"] = {200, "no time at all"};
    ask();
    EXPECT_FALSE(GameClock::Instance().IsSynced());
    constexpr int64_t kLater = 1'900'000'000;
    SetServerTime(kLater);
    ask();
    EXPECT_NEAR(double(GameClock::Instance().NowInSeconds()), double(kLater), 2);
    EXPECT_EQ(replies, (std::vector<std::pair<bool, std::string>>{{false, "us"}, {false, "us"}, {true, "de"}}));
}

TEST_F(Online, EventListsStayUntilAValidOneArrives) {
    SetServerTime(1000);
    ServerConnection::RequestTime();
    DeliverAll();
    (*responses)["event/get"] = {200, R"([{"0":"a","1":35,"2":"","3":"","4":500,"5":2000},
                                        {"0":"b","1":38,"2":"","3":"","4":1500,"5":2000}])"};
    EventSchedule::Fetch();
    DeliverAll();
    ASSERT_TRUE(EventSchedule::FindRunning(35));
    EXPECT_EQ(EventSchedule::FindRunning(35)->id, "a");
    EXPECT_FALSE(EventSchedule::FindRunning(38));  // the event begins later
    EXPECT_TRUE(EventSchedule::Find(38));
    for (const Response& nonsense : {Response{0, ""}, {500, "[]"}, {200, ""}, {200, "{}"}, {200, R"([{"0":7}])"}}) {
        (*responses)["event/get"] = nonsense;
        EventSchedule::Fetch();
        DeliverAll();
        EXPECT_EQ(EventSchedule::All().size(), 2u) << nonsense.body;
    }
}

TEST_F(Online, RefusalsBecomeTextsAndSilenceIsNoProfile) {
    ServerBackupClient client;
    std::string text = "?";
    int code = 0;
    const auto restore = [&] {
        client.Restore("", [&](const SavedCopy& copy, int status) { text = copy.document, code = status; });
        DeliverAll();
    };
    restore();
    EXPECT_EQ(code, 500);
    EXPECT_EQ(text, program.ui.texts.Get("server_message/33"));
    EXPECT_FALSE(client.IsOnline());
    (*responses)["data/load"] = {200, "bm8gcHJvZmlsZQ=="};
    restore();
    EXPECT_EQ(code, 500);
    EXPECT_TRUE(client.IsOnline());
    (*responses)["data/load"] = {200, ""};  // there is no copy yet
    restore();
    EXPECT_EQ(code, 200);
    EXPECT_EQ(text, "");
}

TEST_F(Online, EachServerGetsItsOwnToken) {
    LocalStorage newcomer;
    Identity::UseServer("one.org");
    const std::string one = Identity::Token();
    Identity::UseServer("two.org");
    EXPECT_EQ(std::set({one, Identity::Token(), Identity::Key()}).size(), 3u);
    Identity::UseServer("one.org");
    EXPECT_EQ(Identity::Token(), one);
    Identity::UseServer("");
}

TEST_F(Online, DevelopersCanReadAsAnotherPlayerButChangeNothing) {
    BuildSettings& build = BuildSettings::Instance();
    FakeUser& user = FakeUser::Instance();
    user.isFakeUser = true, user.fakeAuthProvider = 20, user.fakeAuthToken = "borrowed";
    const auto sends = [&](const char* path, const auto& send) {
        FakeServer::lastRequest = {};
        int replies = 0;
        send(path, [&](const std::string&, int) { replies++; });
        DeliverAll();
        EXPECT_EQ(replies, 1) << "the game waits for each";
        return FakeServer::lastRequest.path == path;
    };
    const auto get = [](const char* path, const auto& reply) { GameClient::SendGet(path, {}, reply); };
    const auto post = [](const char* path, const auto& reply) { GameClient::SendPost(path, {}, reply); };
    for (const bool isTest : {true, false}) {
        build.isTest = isTest;
        EXPECT_TRUE(sends("tournament/get-ranking", get));
        EXPECT_EQ(FakeServer::lastRequest.Header("auth_token"), isTest ? "borrowed" : Identity::Token());
        EXPECT_EQ(FakeServer::lastRequest.Header("auth_provider"), isTest ? "20" : "0");
        EXPECT_EQ(sends("tournament/set-vip", post), !isTest);
        EXPECT_EQ(sends("tournament/buy-energy", get), !isTest);
    }
}

// Older versions of the game sent their secret itself to each server. The player's copies are still stored there under
// it, but it must open nothing on other servers.
TEST_F(Online, OldSecretsWorkOnlyOnTheirServer) {
    LocalStorage older;
    const std::string oldSecret(64, 'a');
    older.SetString(Identity::SETTINGS_KEY, oldSecret);
    const std::string number = Identity::PublicNumber();
    Identity::UseServer("");
    EXPECT_EQ(Identity::Token(), oldSecret);
    Identity::UseServer("one.org");
    EXPECT_EQ(Identity::Token(), oldSecret);
    Identity::UseServer("two.org");
    const std::string two = Identity::Token(), key = Identity::Key();
    EXPECT_NE(two, oldSecret);
    EXPECT_EQ(Identity::PublicNumber(), number);

    LocalStorage thief;  // an attacker who owns one.org
    ASSERT_TRUE(Identity::ImportKey(oldSecret));
    Identity::UseServer("one.org");
    Identity::UseServer("two.org");
    EXPECT_NE(Identity::Token(), two);

    LocalStorage newDevice;
    EXPECT_EQ(Identity::Token(key), two);
    ASSERT_TRUE(Identity::ImportKey(key));
    EXPECT_EQ(Identity::Token(), two);
    Identity::UseServer("one.org");
    EXPECT_EQ(Identity::Token(), oldSecret);
    EXPECT_EQ(Identity::PublicNumber(), number);
    Identity::UseServer("");
}

TEST_F(Online, OnlyTheSecretIdentifiesThePlayer) {
    const std::string secret = Identity::Key(), number = Identity::PublicNumber();
    EXPECT_EQ(Identity::Key(), secret);
    LocalStorage other;
    EXPECT_NE(Identity::Key(), secret);
    EXPECT_NE(Identity::PublicNumber(), number);
    for (const std::string& wrong : {std::string(), number, secret.substr(1), secret + "0"})
        EXPECT_FALSE(Identity::ImportKey(wrong));
    EXPECT_TRUE(Identity::ImportKey(" " + secret.substr(0, 20) + "\n" + secret.substr(20)));
    EXPECT_EQ(Identity::PublicNumber(), number);
}
