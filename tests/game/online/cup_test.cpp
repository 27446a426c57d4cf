#include "../played_screens.h"
#include "base/app_events.h"
#include "base/game_clock.h"
#include "base/online/backup_client.h"
#include "battle/battle_setup.h"
#include "features/cup/cup_battle.h"
#include "features/cup/cup_data.h"
#include "features/cup/cup_energy.h"
#include "features/cup/cup_gate.h"
#include "features/cup/cup_service.h"
#include "features/worldmap/hub_hooks.h"
#include "player/user_info.h"
#include "screens/screen_stack.h"
#include "toy_server.h"

#include <nlohmann/json.hpp>

#include <fstream>

namespace {
class CupOnline : public PlayedScreens {
protected:
    CupOnline() { ToyServer::Open(answers); }
    ~CupOnline() override {
        GameClient::Close();
        BackupClient::Use(nullptr);
        GameClock::deviceIsAhead = {};
    }
    int Fetch() {
        int energy = -1;
        CupService::Instance().FetchPlayer([&](int) { energy = CupService::Instance().Player().energy; });
        for (int i = 0; i < 3; ++i) GameClient::DeliverAll(std::chrono::seconds(5));
        return energy;
    }
    void EnterArena() {
        nlohmann::json rules = nlohmann::json::parse(std::ifstream(CONTENT "/server.json"))["cup"];
        rules["6"] = GameClock::Instance().NowInSeconds();
        (*answers)["tournament/get-config"] = {200, rules.dump()};
        (*answers)["tournament/get-player-data"] = {200, R"({"1":"Ann"})"};
        (*answers)["tournament/get-unclaimed-ranking"] = {200, "[]"};
        (*answers)["tournament/get-ranking"] = {200, "{}"};
        BackupClient::Use(std::make_unique<FileBackupClient>("/dev/null"));
        Profile<UserInfo>().name = "Ann";
        ScreenStack::Instance().OpenMain("MainMenu");
        ScreenStack::Instance().AddScreen("TournamentScene");
        ASSERT_EQ(Play("wait TournamentScene 5\nrun 1\n"), "");
        for (int i = 0; i < 5; ++i) GameClient::DeliverAll(std::chrono::seconds(5)), program.Frame(0.1f);
    }
    std::shared_ptr<Answers> answers = std::make_shared<Answers>();
};
}  // namespace

TEST_F(CupOnline, AVipLevelFromAnotherDeviceCountsHereToo) {
    Money& money = Profile<Money>();
    (*answers)["tournament/get-player-data"] = {200, R"({"1":"Ann","8":5})"};
    Fetch();
    EXPECT_EQ(money.VipCurrent(), 5);
    money.SetVip(2);  // taken back here, and the server cannot be told
    Fetch();
    EXPECT_EQ(money.VipCurrent(), 2);
    (*answers)["tournament/set-vip"] = {200, ""};
    Fetch();
    EXPECT_EQ(money.VipCurrent(), 2);
    EXPECT_EQ(CupService::Instance().Player().vip, 2);
}

TEST_F(CupOnline, SellsNoEnergyWhenANewDayHasBroughtSome) {
    (*answers)["tournament/get-player-data"] = {200, R"({"1":"Ann","5":0})"};
    EXPECT_EQ(Fetch(), 0);
    (*answers)["tournament/get-player-data"] = {200, R"({"1":"Ann","5":5})"};  // midnight, and he is still there
    bool hasSome = false;
    CupEnergy::Need([&](bool some) { hasSome = some; });
    for (int i = 0; i < 3; ++i) GameClient::DeliverAll(std::chrono::seconds(5));
    EXPECT_TRUE(hasSome);
}

TEST_F(CupOnline, AResultWaitsUntilItIsTakenAndARefusalIsTold) {
    const CupService& cup = CupService::Instance();
    const auto keep = [&](int score) {
        CupResult result;
        result.season = cup.Season(), result.score = score;
        Profile<CupData>().Keep(result);
    };
    const auto send = [&] {
        std::string answers;
        CupService::Instance().SendResult([&](bool isDone) { answers += isDone ? "done " : "later "; });
        CupService::Instance().SendResult([&](bool isDone) { answers += isDone ? "done " : "later "; });
        for (int i = 0; i < 3; ++i) GameClient::DeliverAll(std::chrono::seconds(5));
        return answers;
    };
    const std::string tells =
        "wait NotifyRequireLargePopupScene 5\nrun 0.5\nback\ngone NotifyRequireLargePopupScene 5\n";

    keep(100);
    EXPECT_EQ(send(), "later later ") << "nobody answers";
    Restart();
    ASSERT_TRUE(Profile<CupData>().waiting) << "it outlives the program";
    (*answers)["tournament/update-ranking"] = {503, R"({"code":23})"};
    EXPECT_EQ(send(), "later later ");
    (*answers)["tournament/update-ranking"] = {200, ""};
    EXPECT_EQ(send(), "done done ");
    EXPECT_FALSE(Profile<CupData>().waiting);

    keep(200);
    (*answers)["tournament/update-ranking"] = {400, R"({"code":22})"};
    EXPECT_EQ(send(), "done done ");
    EXPECT_FALSE(Profile<CupData>().waiting);
    EXPECT_EQ(Play(tells + "run 3\n"), "");
    EXPECT_EQ(send(), "done done ");
    EXPECT_NE(Play(tells), "") << "once";
}

TEST_F(CupOnline, IsPlayedOnTheFirstMapWhenTheServerNamesAnUnknownOne) {
    nlohmann::json rules = nlohmann::json::parse(std::ifstream(CONTENT "/server.json"))["cup"];
    for (const auto& [named, played] : {std::pair(2, 2), {99, 0}, {-1, 0}}) {
        rules["2"]["3"] = named;
        (*answers)["tournament/get-config"] = {200, rules.dump()};
        CupService::Instance().FetchRules([](int, bool) {});
        GameClient::DeliverAll(std::chrono::seconds(5));
        EXPECT_EQ(CupService::Instance().Rules().battle.map, played);
    }
}

TEST_F(CupOnline, AResultOfASeasonThatIsOverIsNoSuccess) {
    std::string rules = nlohmann::json::parse(std::ifstream(CONTENT "/server.json"))["cup"].dump();
    (*answers)["tournament/get-config"] = {200, rules};
    CupService::Instance().FetchRules([](int, bool) {});
    GameClient::DeliverAll(std::chrono::seconds(5));
    CupResult result;
    result.season = CupService::Instance().Season() + 1, result.score = 5;
    Profile<CupData>().Keep(result);
    CupService::Instance().SendResult();
    EXPECT_EQ(Play("wait NotifyRequireLargePopupScene 5\n"), "");
}

TEST_F(CupOnline, MidnightIsSeenInTheArena) {
    HubHooks::RefreshDay();  // he comes from the world map
    EnterArena();
    EXPECT_EQ(Play("expect Token/Number 0\n"), "");
    (*answers)["tournament/get-player-data"] = {200, R"({"1":"Ann","5":5})"};
    (*answers)["tournament/get-ranking"] = {200, R"({"1":[{"1":"Bo","4":7}]})"};
    const auto left = std::chrono::seconds(GameClock::Instance().GetEndTimeOfDaySecondsRemain() + 2);
    GameClock::deviceIsAhead += left;
    World::Get().clock.realNow += double(left.count());
    for (int i = 0; i < 5; ++i) program.Frame(0.1f), GameClient::DeliverAll(std::chrono::seconds(5));
    EXPECT_EQ(Play("run 0.5\nexpect Token/Number 5\nexpect GroupList/Name Bo\n"), "");
}

TEST_F(CupOnline, TheArenaClosesWithItsSeasonAfterWhatLiesAboveIt) {
    EnterArena();
    EXPECT_EQ(Play("wait GroupList/Empty\ngone GroupList/Waiting\n"), "") << "nobody has played yet";
    Profile<Money>().SetGem(500);
    ScreenStack::Instance().PopUp("TournamentHeroBuffScene");
    ASSERT_EQ(Play("wait TournamentHeroBuffScene\nrun 0.5\ntap NewHeroes\nwait RequireBuyItemScene\nrun 1\n"), "");
    const auto left = std::chrono::seconds(CupService::Instance().SecondsLeft());
    GameClock::deviceIsAhead += left;
    World::Get().clock.realNow += double(left.count());
    EXPECT_EQ(Play("run 1\nwait TournamentScene\ntap RequireBuyItemScene/Ok\ngone TournamentScene 5\n"
                   "wait NotifyPopupScene 5\n"),
              "");
    EXPECT_EQ(Profile<Money>().Gem(), 500) << "nobody pays for a season that is over";
}

TEST_F(CupOnline, WhoWakesInTheNextSeasonPaysNothingForTheLastAndReadsThatItIsOver) {
    EnterArena();
    Profile<Money>().SetGem(500);
    ScreenStack::Instance().PopUp("TournamentHeroBuffScene");
    ASSERT_EQ(Play("wait TournamentHeroBuffScene\nrun 0.5\n"), "");
    GameClock::deviceIsAhead += std::chrono::days(7);
    AppEvents::pause.Raise(false);
    EXPECT_EQ(Play("run 1\ntap NewHeroes\ngone TournamentScene 5\nwait NotifyPopupScene 5\nexpect NotifyPopupScene " +
                   Ui::Get().texts.Get("server_message/20") + "\n"),
              "");
    EXPECT_EQ(Profile<Money>().Gem(), 500);
}

TEST_F(CupOnline, NoBattleBeginsOnTheMapOfTheLastSeason) {
    EnterArena();
    GameClock::deviceIsAhead += std::chrono::days(7);
    std::string why;
    CupService::Instance().BeginBattle([&](const std::string& refusal) { why = refusal; });
    EXPECT_EQ(why, Ui::Get().texts.Get("server_message/20"));
}

TEST_F(CupOnline, WhoLeavesTheGateIsNotHeldByItsVeil) {
    BackupClient::Use(std::make_unique<FileBackupClient>("/dev/null"));
    auto gate = std::make_unique<CupGate>();
    gate->Enter({}, {});
    EXPECT_TRUE(ScreenStack::Instance().IsShowLoading());
    gate.reset();
    EXPECT_FALSE(ScreenStack::Instance().IsShowLoading());
}

class AtTheGate : public Component {
public:
    CupGate gate;
};
REGISTER_COMPONENT(AtTheGate)

// It goes with all screens.
TEST_F(CupOnline, WhoQuitsTheGameAtTheGateMayGo) {
    BackupClient::Use(std::make_unique<FileBackupClient>("/dev/null"));
    Node::Make("Waiting").Add<AtTheGate>().gate.Enter({}, {});
    EXPECT_TRUE(ScreenStack::Instance().IsShowLoading());
}

TEST_F(CupOnline, WhoCannotFightReadsWhyOnTheMap) {
    CupBattle::Instance();
    (*answers)["tournament/start"] = {503, R"({"code":23})"};
    ScreenStack::Instance().OpenMain(BattleSetup{.mode = GameMode::TOURNAMENT, .heroes = {0}});
    EXPECT_EQ(Play("wait GamePlay 30\nrun 2\n"), "");
    GameClient::DeliverAll(std::chrono::seconds(5));
    const std::string words = Ui::Get().texts.Get("server_message/23");
    EXPECT_EQ(
        Play("gone GamePlay 30\nwait WorldMap 30\nrun 4\nexpect NotifyRequireLargePopupScene/Content " + words + "\n"),
        "");
}
