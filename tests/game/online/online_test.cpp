#include "app/program.h"
#include "base/game_clock.h"
#include "base/online/event_list.h"
#include "base/online/identity.h"
#include "base/online/server_backup_client.h"
#include "base/online/server_connection.h"
#include "base/settings.h"
#include "picture/headless.h"
#include "toy_server.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include <set>

namespace {
class Online : public testing::Test {
protected:
    Online() {
        GameClock::Reset();
        ToyServer::Open(answers);
    }
    ~Online() override {
        GameClient::Close();
        EventList::Read("[]");
        GameClock::Reset();
    }
    void Wait() { GameClient::DeliverAll(std::chrono::seconds(5)); }
    void AnswerTime(int64_t seconds) {
        (*answers)["region"] = ToyServer::Time(GameClock::ToDateTimeFromSeconds(seconds));
    }

    Program program{MakeHeadlessRenderer(320, 180), CONTENT};
    Settings settings;
    std::shared_ptr<Answers> answers = std::make_shared<Answers>();
};
}  // namespace

TEST_F(Online, TheServerSetsTheClockOnceItAnswers) {
    std::vector<std::pair<bool, std::string>> replies;
    const auto ask = [&] {
        ServerConnection::AskForTime(
            [&](bool isSynced, const std::string& country) { replies.emplace_back(isSynced, country); });
        Wait();
    };
    ask();
    (*answers)["region"] = {200, "no time at all"};
    ask();
    EXPECT_FALSE(GameClock::Instance().IsSyncedTimeWithServer());
    constexpr int64_t kLater = 1'900'000'000;
    AnswerTime(kLater);
    ask();
    EXPECT_NEAR(double(GameClock::Instance().NowInSeconds()), double(kLater), 2);
    EXPECT_EQ(replies, (std::vector<std::pair<bool, std::string>>{{false, "us"}, {false, "us"}, {true, "de"}}));
}

TEST_F(Online, AListOfEventsHoldsUntilABetterOneComes) {
    AnswerTime(1000);
    ServerConnection::AskForTime();
    Wait();
    (*answers)["event/get"] = {200, R"([{"0":"a","1":35,"2":"","3":"","4":500,"5":2000},
                                        {"0":"b","1":38,"2":"","3":"","4":1500,"5":2000}])"};
    EventList::Fetch();
    Wait();
    ASSERT_TRUE(EventList::Running(35));
    EXPECT_EQ(EventList::Running(35)->id, "a");
    EXPECT_FALSE(EventList::Running(38));  // it begins later
    EXPECT_TRUE(EventList::Find(38));
    for (const Response& nonsense : {Response{0, ""}, {500, "[]"}, {200, ""}, {200, "{}"}, {200, R"([{"0":7}])"}}) {
        (*answers)["event/get"] = nonsense;
        EventList::Fetch();
        Wait();
        EXPECT_EQ(EventList::All().size(), 2u) << nonsense.body;
    }
}

TEST_F(Online, RefusalsAreWordsAndSilenceIsNoProfile) {
    ServerBackupClient client;
    std::string text = "?";
    int code = 0;
    const auto restore = [&] {
        client.Restore([&](const std::string& body, int status) { text = body, code = status; });
        Wait();
    };
    restore();
    EXPECT_EQ(code, 500);
    EXPECT_EQ(text, program.ui.texts.Get("server_message/33"));
    EXPECT_FALSE(client.IsOnline());
    (*answers)["data/load"] = {200, "bm8gcHJvZmlsZQ=="};
    restore();
    EXPECT_EQ(code, 500);
    EXPECT_TRUE(client.IsOnline());
    (*answers)["data/load"] = {200, ""};  // there is no copy yet
    restore();
    EXPECT_EQ(code, 200);
    EXPECT_EQ(text, "");
}

TEST_F(Online, EachServerKnowsHimByATokenOfItsOwn) {
    Settings newcomer;
    Identity::Meet("one.org");
    const std::string one = Identity::Token();
    Identity::Meet("two.org");
    EXPECT_EQ(std::set({one, Identity::Token(), Identity::Key()}).size(), 3u);
    Identity::Meet("one.org");
    EXPECT_EQ(Identity::Token(), one);
    Identity::Meet("");
}

// Older games told each server their secret: his copies lie there under it, but it opens nothing elsewhere.
TEST_F(Online, AnOlderSecretStaysWhereItWasTold) {
    Settings older;
    const std::string told(64, 'a');
    older.SetString(Identity::KEY, told);
    const std::string number = Identity::Number();
    Identity::Meet("");
    EXPECT_EQ(Identity::Token(), told);
    Identity::Meet("one.org");
    EXPECT_EQ(Identity::Token(), told);
    Identity::Meet("two.org");
    const std::string two = Identity::Token(), key = Identity::Key();
    EXPECT_NE(two, told);
    EXPECT_EQ(Identity::Number(), number);

    Settings thief;  // owns one.org
    ASSERT_TRUE(Identity::Take(told));
    Identity::Meet("one.org");
    Identity::Meet("two.org");
    EXPECT_NE(Identity::Token(), two);

    Settings newDevice;
    EXPECT_EQ(Identity::Token(key), two);
    ASSERT_TRUE(Identity::Take(key));
    EXPECT_EQ(Identity::Token(), two);
    Identity::Meet("one.org");
    EXPECT_EQ(Identity::Token(), told);
    EXPECT_EQ(Identity::Number(), number);
    Identity::Meet("");
}

TEST_F(Online, OnlyTheSecretMakesTheSamePlayer) {
    const std::string secret = Identity::Key(), number = Identity::Number();
    EXPECT_EQ(Identity::Key(), secret);
    Settings other;
    EXPECT_NE(Identity::Key(), secret);
    EXPECT_NE(Identity::Number(), number);
    for (const std::string& wrong : {std::string(), number, secret.substr(1), secret + "0"})
        EXPECT_FALSE(Identity::Take(wrong));
    EXPECT_TRUE(Identity::Take(" " + secret.substr(0, 20) + "\n" + secret.substr(20)));
    EXPECT_EQ(Identity::Number(), number);
}
