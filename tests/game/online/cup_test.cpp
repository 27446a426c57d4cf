#include "../played_screens.h"
#include "base/app_events.h"
#include "base/badges.h"
#include "base/build_settings.h"
#include "base/game_clock.h"
#include "base/kest_analytics.h"
#include "base/online/backup_client.h"
#include "base/online/server_error_texts.h"
#include "battle/battle_setup.h"
#include "design/config_statics.h"
#include "fake_server.h"
#include "features/cup/cup_access_check.h"
#include "features/cup/cup_data.h"
#include "features/cup/cup_energy.h"
#include "features/cup/cup_name_scene.h"
#include "features/cup/cup_score_tracker.h"
#include "features/cup/cup_service.h"
#include "features/worldmap/hub_hooks.h"
#include "player/ads_data.h"
#include "player/progress.h"
#include "player/user_info.h"
#include "screens/picture_names.h"
#include "screens/screen_stack.h"

#include <nlohmann/json.hpp>

#include <fstream>

namespace {
class CupOnline : public PlayedScreens {
protected:
    CupOnline() { FakeServer::Connect(responses); }
    ~CupOnline() override {
        GameClient::Close();
        BackupClient::SetInstance(nullptr);
        GameClock::deviceOffset = {};
    }
    int FetchEnergy() {
        int energy = -1;
        CupService::Instance().FetchPlayer([&](int) { energy = CupService::Instance().Player().energy; });
        for (int i = 0; i < 3; ++i) GameClient::WaitForReplies(std::chrono::seconds(5));
        return energy;
    }
    void EnterArena() {
        nlohmann::json rules = nlohmann::json::parse(std::ifstream(CONTENT "/server.json"))["cup"];
        rules["6"] = GameClock::Instance().NowInSeconds();
        (*responses)["tournament/get-config"] = {200, rules.dump()};
        (*responses)["tournament/get-player-data"] = {200, R"({"1":"Ann"})"};
        (*responses)["tournament/get-unclaimed-ranking"] = {200, "[]"};
        (*responses)["tournament/get-ranking"] = {200, "{}"};
        BackupClient::SetInstance(std::make_unique<FileBackupClient>("/dev/null"));
        Profile<UserInfo>().name = "Ann";
        ScreenStack::Instance().OpenMain("MainMenu");
        ScreenStack::Instance().AddScreen("TournamentScene");
        ASSERT_EQ(Play("wait TournamentScene 5\nrun 1\n"), "");
        for (int i = 0; i < 5; ++i) GameClient::WaitForReplies(std::chrono::seconds(5)), program.RunFrame(0.1f);
    }
    std::shared_ptr<CannedResponses> responses = std::make_shared<CannedResponses>();
};
}  // namespace

TEST_F(CupOnline, VipLevelsOfOtherDevicesCount) {
    Money& money = Profile<Money>();
    (*responses)["tournament/get-player-data"] = {200, R"({"1":"Ann","8":5})"};
    FetchEnergy();
    EXPECT_EQ(money.VipLevel(), 5);
    money.SetVipLevel(2);  // lowered here while the server does not answer
    FetchEnergy();
    EXPECT_EQ(money.VipLevel(), 2);
    (*responses)["tournament/set-vip"] = {200, ""};
    FetchEnergy();
    EXPECT_EQ(money.VipLevel(), 2);
    EXPECT_EQ(CupService::Instance().Player().vip, 2);
}

TEST_F(CupOnline, TheServerSaysWhyItRefusesAName) {
    (*responses)["player/update-info"] = {400, R"({"code":26})"};
    ScreenStack::Instance().OpenMain("MainMenu");
    ScreenStack::Instance().PopUp(CupNameQuestion{});
    EXPECT_EQ(Play("wait TournamentSetNameScene 5\nrun 1\ntap TournamentSetNameScene/Name\ntype Jean\u00a0Paul\n"
                   "tap TournamentSetNameScene/Ok\nrun 0.1\n"),
              "");
    GameClient::WaitForReplies(std::chrono::seconds(5));
    const std::string explains =
        "wait NotifyPopupScene\nexpect NotifyPopupScene/Text " + ServerErrorTexts::Text(26) + "\n";
    EXPECT_EQ(Play(explains), "");

    // Japanese keyboards write wide spaces, which the server refuses.
    (*responses)["player/update-info"] = {200, ""};
    EXPECT_EQ(Play("tap TournamentSetNameScene/Name\ntype \u3000Jean\u3000Paul\u3000\n"
                   "tap TournamentSetNameScene/Ok\nrun 0.1\n"),
              "");
    GameClient::WaitForReplies(std::chrono::seconds(5));
    EXPECT_EQ(Profile<UserInfo>().name, "Jean Paul");
    (*responses)["player/update-info"] = {400, R"({"code":26})"};

    // An older name is checked when the player opens the cup.
    ScreenStack::Instance().OpenMain("MainMenu");
    ASSERT_EQ(Play("gone NotifyPopupScene\n"), "");
    BackupClient::SetInstance(std::make_unique<FileBackupClient>("/dev/null"));
    Profile<UserInfo>().name = "Jean\u00a0Paul";
    CupAccessCheck gate;
    gate.Begin({}, {});
    for (int i = 0; i < 3; ++i) GameClient::WaitForReplies(std::chrono::seconds(5));
    EXPECT_EQ(Play(explains), "");
}

TEST_F(CupOnline, SellsNoEnergyIfANewDayHasBroughtSome) {
    (*responses)["tournament/get-player-data"] = {200, R"({"1":"Ann","5":0})"};
    EXPECT_EQ(FetchEnergy(), 0);
    (*responses)["tournament/get-player-data"] = {200, R"({"1":"Ann","5":5})"};  // after midnight
    bool hasSome = false;
    CupEnergy::Require([&](bool some) { hasSome = some; });
    for (int i = 0; i < 3; ++i) GameClient::WaitForReplies(std::chrono::seconds(5));
    EXPECT_TRUE(hasSome);
}

TEST_F(CupOnline, PlayersWithoutAdsAreOfferedFreeEnergyWithinTheLimit) {
    constexpr AdsPlacementType kPlace = AdsPlacementType::BUY_TOURNAMENT_ENERGY;
    (*responses)["tournament/get-player-data"] = {200, R"({"1":"Ann","5":0})"};
    AdsData& ads = Profile<AdsData>();
    ads.RemoveAds();
    for (const std::string offer : {"1 bottle is free, the gems bring ", "Bottles for the gems: "}) {
        CupEnergy::Require([](bool) {});
        for (int i = 0; i < 3; ++i) GameClient::WaitForReplies(std::chrono::seconds(5));
        const int bottles = CupService::Instance().Rules().energy.packageSize;
        EXPECT_EQ(
            Play("wait RequireChoicePopupScene\nexpect RequireChoicePopupScene/Question No energy until tomorrow. " +
                 offer + std::to_string(bottles) + ".\nrun 0.5\nback\ngone RequireChoicePopupScene"),
            "");
        while (ads.CanWatchAds(kPlace)) ads.CountVideo(kPlace);
    }
}

TEST_F(CupOnline, ResultsAreKeptUntilAcceptedAndRefusalsAreShown) {
    const CupService& cup = CupService::Instance();
    const auto keep = [&](int score) {
        CupResult result;
        result.season = cup.Season(), result.score = score;
        Profile<CupData>().StoreResult(result);
    };
    const auto send = [&] {
        std::string answers;
        CupService::Instance().SendResult([&](bool isDone) { answers += isDone ? "done " : "later "; });
        CupService::Instance().SendResult([&](bool isDone) { answers += isDone ? "done " : "later "; });
        for (int i = 0; i < 3; ++i) GameClient::WaitForReplies(std::chrono::seconds(5));
        return answers;
    };
    const std::string tells =
        "wait NotifyRequireLargePopupScene 5\nrun 0.5\nback\ngone NotifyRequireLargePopupScene 5\n";

    keep(100);
    EXPECT_EQ(send(), "later later ") << "the server does not answer";
    Restart();
    ASSERT_TRUE(Profile<CupData>().unsentResult) << "it is kept after a restart";
    (*responses)["tournament/update-ranking"] = {503, R"({"code":23})"};
    EXPECT_EQ(send(), "later later ");
    (*responses)["tournament/update-ranking"] = {200, ""};
    EXPECT_EQ(send(), "done done ");
    EXPECT_FALSE(Profile<CupData>().unsentResult);

    keep(200);
    (*responses)["tournament/update-ranking"] = {400, R"({"code":22})"};
    EXPECT_EQ(send(), "done done ");
    EXPECT_FALSE(Profile<CupData>().unsentResult);
    EXPECT_EQ(Play(tells + "run 3\n"), "");
    EXPECT_EQ(send(), "done done ");
    EXPECT_NE(Play(tells), "") << "once";
}

TEST_F(CupOnline, UsesTheFirstMapIfTheServerNamesAnUnknownOne) {
    nlohmann::json rules = nlohmann::json::parse(std::ifstream(CONTENT "/server.json"))["cup"];
    for (const auto& [named, played] : {std::pair(2, 2), {99, 0}, {-1, 0}}) {
        rules["2"]["3"] = named;
        (*responses)["tournament/get-config"] = {200, rules.dump()};
        CupService::Instance().FetchRules([](int, bool) {});
        GameClient::WaitForReplies(std::chrono::seconds(5));
        EXPECT_EQ(CupService::Instance().Rules().battle.map, played);
    }
}

TEST_F(CupOnline, DevelopersCanChooseTheMap) {
    const auto rules = nlohmann::json::parse(std::ifstream(CONTENT "/server.json"))["cup"];
    (*responses)["tournament/get-config"] = {200, rules.dump()};
    BuildSettings::Instance().mapTournamentLocalId = 3;
    for (const bool isTest : {false, true}) {
        BuildSettings::Instance().isTest = isTest;
        CupService::Instance().FetchRules([](int, bool) {});
        GameClient::WaitForReplies(std::chrono::seconds(5));
        EXPECT_EQ(CupService::Instance().Rules().battle.map == 3, isTest);
    }
}

TEST_F(CupOnline, ResultsOfAnEndedSeasonAreNoSuccess) {
    std::string rules = nlohmann::json::parse(std::ifstream(CONTENT "/server.json"))["cup"].dump();
    (*responses)["tournament/get-config"] = {200, rules};
    CupService::Instance().FetchRules([](int, bool) {});
    GameClient::WaitForReplies(std::chrono::seconds(5));
    CupResult result;
    result.season = CupService::Instance().Season() + 1, result.score = 5;
    Profile<CupData>().StoreResult(result);
    CupService::Instance().SendResult();
    EXPECT_EQ(Play("wait NotifyRequireLargePopupScene 5\n"), "");
}

TEST_F(CupOnline, TheArenaRefreshesAtMidnight) {
    HubHooks::RefreshAll();  // as on the world map, from which the arena opens
    EnterArena();
    EXPECT_EQ(Play("expect Token/Number 0\n"), "");
    (*responses)["tournament/get-player-data"] = {200, R"({"1":"Ann","5":5})"};
    (*responses)["tournament/get-ranking"] = {200, R"({"1":[{"1":"Bo","4":7}]})"};
    const auto left = std::chrono::seconds(GameClock::Instance().SecondsToEndOfGameDay() + 2);
    GameClock::deviceOffset += left;
    World::Get().clock.realNow += double(left.count());
    for (int i = 0; i < 5; ++i) program.RunFrame(0.1f), GameClient::WaitForReplies(std::chrono::seconds(5));
    EXPECT_EQ(Play("run 0.5\nexpect Token/Number 5\nexpect GroupList/Name Bo\n"), "");
}

TEST_F(CupOnline, IsMarkedUntilThePlayerHasEntered) {
    Profile<Progress>().GetMap(ConfigStatics::TOURNAMENT_REQUIRED_MAP)->stars = 1;
    Profile<Money>().SetGems(0);
    const auto count = [] { return HubHooks::UpdateBadges(), Badges::Count(BadgeType::TournamentReward); };
    EXPECT_EQ(count(), 1);
    struct Visits : Engine::Tracked {
        void Add(const std::string& name, const KestAnalytics::Details&) { first += name == "tournament_open"; }
        int first = 0;
    } visits;
    KestAnalytics::EventLogged.Add<&Visits::Add>(&visits);
    for (int i = 0; i < 2; ++i) EnterArena();
    EXPECT_EQ(count(), 0);
    EXPECT_EQ(visits.first, 1);
}

TEST_F(CupOnline, RivalsWithAnUnknownSkinHaveTheUsualPortrait) {
    EXPECT_EQ(PictureNames::HeroIcon(2, 99), PictureNames::HeroIcon(2));
}

TEST_F(CupOnline, TheArenaClosesWithItsSeasonAfterThePopupsAboveIt) {
    EnterArena();
    EXPECT_EQ(Play("wait GroupList/Empty\ngone GroupList/Waiting\n"), "") << "there are no results yet";
    Profile<Money>().SetGems(500);
    ScreenStack::Instance().PopUp("TournamentHeroBuffScene");
    ASSERT_EQ(Play("wait TournamentHeroBuffScene\nrun 0.5\ntap NewHeroes\nwait RequireBuyItemScene\nrun 1\n"), "");
    const auto left = std::chrono::seconds(CupService::Instance().SecondsLeft());
    GameClock::deviceOffset += left;
    World::Get().clock.realNow += double(left.count());
    EXPECT_EQ(Play("run 1\nwait TournamentScene\ntap RequireBuyItemScene/Ok\ngone TournamentScene 5\n"
                   "wait NotifyPopupScene 5\n"),
              "");
    EXPECT_EQ(Profile<Money>().Gems(), 500) << "nothing is paid for a season that is over";
}

TEST_F(CupOnline, NothingIsSoldForASeasonThatHasEnded) {
    EnterArena();
    Profile<Money>().SetGems(500);
    ScreenStack::Instance().PopUp("TournamentHeroBuffScene");
    ASSERT_EQ(Play("wait TournamentHeroBuffScene\nrun 0.5\n"), "");
    GameClock::deviceOffset += std::chrono::days(7);
    AppEvents::pause.Raise(false);
    EXPECT_EQ(Play("run 1\ntap NewHeroes\ngone TournamentScene 5\nwait NotifyPopupScene 5\nexpect NotifyPopupScene " +
                   Ui::Get().texts.Get("server_message/20") + "\n"),
              "");
    EXPECT_EQ(Profile<Money>().Gems(), 500);
}

TEST_F(CupOnline, NoBattleBeginsOnTheMapOfTheLastSeason) {
    EnterArena();
    GameClock::deviceOffset += std::chrono::days(7);
    std::string why;
    CupService::Instance().BeginBattle([&](const std::string& refusal) { why = refusal; });
    EXPECT_EQ(why, Ui::Get().texts.Get("server_message/20"));
}

TEST_F(CupOnline, DestroyingTheAccessCheckHidesItsOverlay) {
    BackupClient::SetInstance(std::make_unique<FileBackupClient>("/dev/null"));
    auto gate = std::make_unique<CupAccessCheck>();
    gate->Begin({}, {});
    EXPECT_TRUE(ScreenStack::Instance().IsLoadingShown());
    gate.reset();
    EXPECT_FALSE(ScreenStack::Instance().IsLoadingShown());
}

class CupGateHolder : public Component {
public:
    CupAccessCheck gate;
};
REGISTER_COMPONENT(CupGateHolder)

// The check is destroyed together with all screens, and must not need them.
TEST_F(CupOnline, TheGameCanQuitDuringTheAccessCheck) {
    BackupClient::SetInstance(std::make_unique<FileBackupClient>("/dev/null"));
    Node::Make("Waiting").Add<CupGateHolder>().gate.Begin({}, {});
    EXPECT_TRUE(ScreenStack::Instance().IsLoadingShown());
}

TEST_F(CupOnline, RefusedBattlesShowTheReasonOnTheMap) {
    CupScoreTracker::Instance();
    (*responses)["tournament/start"] = {503, R"({"code":23})"};
    ScreenStack::Instance().OpenMain(BattleSetup{.mode = GameMode::TOURNAMENT, .heroes = {0}});
    EXPECT_EQ(Play("wait GamePlay 30\nrun 2\n"), "");
    GameClient::WaitForReplies(std::chrono::seconds(5));
    const std::string words = Ui::Get().texts.Get("server_message/23");
    EXPECT_EQ(
        Play("gone GamePlay 30\nwait WorldMap 30\nrun 4\nexpect NotifyRequireLargePopupScene/Content " + words + "\n"),
        "");
}
