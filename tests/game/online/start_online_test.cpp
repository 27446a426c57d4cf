// Tests how the game and its screens react to the server's responses.
#include "../played_screens.h"
#include "base/app_version.h"
#include "base/game_clock.h"
#include "base/online/external_links.h"
#include "base/online/game_client.h"
#include "base/online/identity.h"
#include "base/online/server_backup_client.h"
#include "base/online/wire/string_compressor.h"
#include "base/payment_service.h"
#include "base/start_step.h"
#include "design/remote_values.h"
#include "design/texts/phrases.h"
#include "fake_server.h"
#include "features/account/backup_controller.h"
#include "features/account/restore_controller.h"
#include "features/menu/news_feed.h"
#include "features/offers/sale_after_battle.h"
#include "features/presents/compensation_gifts.h"
#include "features/runes/free_chest.h"
#include "features/statistics/analytics_log.h"
#include "features/tutorial/dialog_popup_scene.h"
#include "features/worldmap/deep_links.h"
#include "player/mine_data.h"
#include "player/saving/cloud_copy.h"
#include "player/saving/version_check.h"
#include "player/shop/purchase_data.h"
#include "player/tutorial_data.h"
#include "screens/connection_overlay.h"
#include "screens/screen_stack.h"

#include <nlohmann/json.hpp>

struct OnlineScreens : PlayedScreens {
    ~OnlineScreens() override {
        GameClient::Close();
        ExternalLinks::SetStoreUrl("");
        GameClock::Reset(), RemoteValues::Reset();
    }
    // Opens the main menu as after a start of the program.
    std::string OpenMenu() {
        VersionCheck::Reset();
        ScreenStack::Instance().OpenMain("MainMenu");
        return Play("wait MainMenu/Play 20\nrun 0.5\n");
    }
};

TEST_F(OnlineScreens, TheServerChangesOnlyValuesThatTheGameKnows) {
    RemoteValues& values = RemoteValues::Instance();
    EXPECT_TRUE(values.GetBoolValue("ads_before_start"));
    values.Parse(
        R"({"remote":{"ads_before_start":"false","reward_ad_divide":"3","gems":9,"game_lowest_version":"9.0.0"}})");
    const std::string deep = std::string(200000, '[') + std::string(200000, ']');
    for (const std::string& nonsense : {std::string(), std::string("[]"), std::string(R"({"remote":7})"),
                                        std::string(R"({"remote":{"reward_ad_divide":"x"}})"), R"({"a":)" + deep + "}"})
        values.Parse(nonsense);
    EXPECT_FALSE(values.GetBoolValue("ads_before_start"));
    EXPECT_EQ(values.GetIntValue("reward_ad_divide"), 3);
    EXPECT_EQ(values.GetStringValue("game_lowest_version"), "9.0.0");
}

// The configuration controls offers after battles and compensation. Without a network at the start, both come later.
TEST_F(OnlineScreens, TheServersConfigurationReachesItsFeatures) {
    const auto answers = std::make_shared<CannedResponses>();
    FakeServer::Connect(answers);
    RemoteValues& values = RemoteValues::Instance();
    values.Fetch();
    GameClient::WaitForReplies(std::chrono::seconds(1));
    EXPECT_EQ(values.GetIntValue("limit_level_show_popup_sale"), 4);

    (*answers)["config"] = {200, nlohmann::json{{"rate_show_popup_sale_endgame", 2},
                                                {"limit_level_show_popup_sale", 9},
                                                {"period_of_time_show_popup_sale", 60},
                                                {"enable_compensation", true},
                                                {"version_compensation", AppVersion()},
                                                {"platform_compensation", "all"},
                                                {"reward_compensation", {0, 50, 0}}}
                                     .dump()};
    values.Fetch();
    GameClient::WaitForReplies(std::chrono::seconds(1));
    GameClient::Close();
    SaleAfterBattle sales;
    sales.CountBattle(), sales.CountBattle();
    EXPECT_FALSE(sales.IsDue(8));
    EXPECT_TRUE(sales.IsDue(9));
    EXPECT_EQ(CompensationGifts::All().size(), 1u);
    CompensationGifts::Read("{}");
}

TEST_F(OnlineScreens, RequiredUpdatesAreShownEvenWithoutANetwork) {
    const auto answers = std::make_shared<CannedResponses>();
    FakeServer::Connect(answers);
    for (const char* nonsense : {R"({"code":17})", R"({"code":"2"})", "[]", R"({"code":2})"}) {
        EXPECT_EQ(VersionCheck::StoredCode(), VerifyResponseCode::Normal);
        (*answers)["check-version"] = {200, nonsense};
        VersionCheck::Instance().Verify({}, false);
        GameClient::WaitForReplies(std::chrono::seconds(1));
    }
    GameClient::Close();
    Profile<TutorialData>().SkipMap(0);
    saver->SaveMarked();
    NewsFeed::MarkRead();
    constexpr const char* kStore = "https://store.example/";
    for (const auto& [store, answer] : {std::pair("", "NotifyButtonPopupScene/Yes"),  // only informs
                                        std::pair(kStore, "RequirePopupUpdateScene/No")}) {
        ExternalLinks::SetStoreUrl(store);
        EXPECT_EQ(OpenMenu(), "");
        EXPECT_EQ(Play(std::string("tap MainMenu/Play\nwait ") + answer + "\nrun 0.5\ntap " + answer +
                       "\nwait WorldMap 20\nrun 1"),
                  "")
            << "the saved game needs no server";
    }
    EXPECT_EQ(VersionCheck::StoredCode(), VerifyResponseCode::ForceUpdate);
    EXPECT_EQ(OpenMenu(), "");
    setenv("PATH", "", 1);  // without a browser
    EXPECT_EQ(Play("tap MainMenu/Play\nwait RequirePopupUpdateScene\nrun 0.5\ntap RequirePopupUpdateScene/Yes\n"
                   "wait NotifyRequirePopupScene\nexpect NotifyRequirePopupScene/Content " +
                   std::string(kStore) + "\nwait MainMenu\n"),
              "");
    settings.SetString("verify_client_version", "0.0.1");
    EXPECT_EQ(VersionCheck::StoredCode(), VerifyResponseCode::Normal) << "the game was updated since";
}

// On a server, players find the game at the server's page, which takes no ratings.
TEST_F(OnlineScreens, TheServersPageStandsInForAStore) {
    GameClient::Endpoint endpoint;
    endpoint.transport = std::make_unique<FakeServer>(std::make_shared<CannedResponses>());
    endpoint.url = "https://kest.example/";
    GameClient::Open(std::move(endpoint));
    EXPECT_EQ(ExternalLinks::Url(ExternalLink::DOWNLOAD), "https://kest.example/");
    EXPECT_EQ(OpenMenu(), "");
    EXPECT_EQ(Play("wait MainMenu/Website\ngone MainMenu/Rate\n"), "");
    ExternalLinks::SetStoreUrl("https://store.example/");
    EXPECT_EQ(ExternalLinks::Url(ExternalLink::DOWNLOAD), "https://store.example/");
}

TEST_F(OnlineScreens, AStartWithoutTheServerIsToldOnce) {
    FakeServer::Connect(std::make_shared<CannedResponses>());
    VersionCheck::Instance().Verify({}, false);
    GameClient::WaitForReplies(std::chrono::seconds(1));
    EXPECT_EQ(OpenMenu(), "");
    EXPECT_EQ(Play("expect NotifyPopupScene " + Phrases::GetText("social/playing_offline") + "\n"), "");
    EXPECT_EQ(Play("gone NotifyPopupScene 5\n"), "");
    ScreenStack::Instance().ReopenMain();
    EXPECT_EQ(Play("wait MainMenu/Play 20\nrun 0.5\ngone NotifyPopupScene 0\n"), "");
}

TEST_F(OnlineScreens, LinksWaitForTheWorldMapAndInvalidOnesAreIgnored) {
    DeepLinks::Open("/hero_ruzudad/");
    EXPECT_EQ(DeepLinks::PendingTarget(), "hero_ruzudad");
    EXPECT_TRUE(DeepLinks::OpenPending());
    EXPECT_EQ(Play("wait HeroScene"), "");
    for (const char* wrong : {"17", "0", "none", "../../etc", "99999999999999999999"}) {
        DeepLinks::SetPending(wrong);
        EXPECT_FALSE(DeepLinks::OpenPending()) << wrong;
        EXPECT_EQ(DeepLinks::PendingTarget(), "");
    }
}

TEST_F(OnlineScreens, MineAndFreeChestContinueAfterTheClockWasAhead) {
    MineData& mine = Profile<MineData>();
    FreeChest& chest = Profile<FreeChest>();
    const DateTime now = GameClock::DeviceNow();
    GameClock::Instance().SetServerTime(now + std::chrono::years(73), true);
    mine.CollectCrystals();
    chest.StartCooldown();
    GameClock::Reset();
    GameClock::Instance().SetServerTime(now, true);
    mine.RefreshData(), chest.RefreshData();
    EXPECT_LE(chest.SecondsLeft(), 4 * 3600);
    GameClock::Reset();
    GameClock::Instance().SetServerTime(now + std::chrono::days(2), true);
    EXPECT_GT(mine.AvailableCrystals(), 0);
}

// A server that stores one copy for each token.
struct FakeCloudServer : Transport {
    using Copies = std::map<std::string, std::string>;
    static inline std::atomic<bool> isFull = false;
    explicit FakeCloudServer(std::shared_ptr<Copies> copies)
        : Transport(1, [copies](const Request& request, const std::stop_token&) {
              std::string& copy = (*copies)[request.Header("auth_token")];
              const bool isKnown = request.Header("if-match").find(HashHelper::EntityTag(copy)) != std::string::npos;
              if (request.path == "data/save" && isFull) return Response{500, ""};
              if (request.path == "data/save" && !isKnown) return Response{412, R"({"code":1})"};
              if (request.path == "data/save") return copy = request.body, Response{200, ""};
              return Response{200, copy};
          }) {}
};

TEST_F(OnlineScreens, AGameMovesToAnotherDeviceWithItsKey) {
    const auto copies = std::make_shared<FakeCloudServer::Copies>();
    GameClient::Endpoint endpoint;
    endpoint.transport = std::make_unique<FakeCloudServer>(copies);
    GameClient::Open(std::move(endpoint));
    BackupClient::SetInstance(std::make_unique<ServerBackupClient>());
    const auto answer = [&](const std::string& script) {
        EXPECT_EQ(Play("wait RequirePopupScene\nrun 0.5\ntap RequirePopupScene/Ok\ngone RequirePopupScene"), "");
        GameClient::WaitForReplies(std::chrono::seconds(5));
        EXPECT_EQ(Play(script), "");
    };
    const auto expectQuestion = [this](const char* question) {
        EXPECT_EQ(Play("wait RequirePopupScene\nexpect RequirePopupScene/Question " + Phrases::GetText(question)), "");
    };
    const auto restore = [](const std::string& key) {
        RestoreController::Restore({}, key);
        GameClient::WaitForReplies(std::chrono::seconds(5));
    };
    const std::string key = Identity::Key();
    Profile<Progress>().maps[3].stars = 1;
    Profile<Money>().SetGems(777);
    BackupController::Instance().Backup({});
    answer("wait NotifyPopupScene\ngone NotifyPopupScene 5");

    // the other device
    LocalStorage other;
    PlayerProfile::Unload();
    PlayerProfile::Instance().LoadData();
    CloudCopy::Reset();
    const std::string own = Identity::Key();
    ASSERT_NE(own, key);
    // the first conversation leads to the screen for the key
    ScreenStack::Instance().PopUp(Conversation{});
    EXPECT_EQ(Play("wait DialogPopupScene/SignIn\nrun 0.6\ntap DialogPopupScene/SignIn\nwait RestorePopupScene"), "");
    ScreenStack::Instance().BackToMain();
    restore(std::string(64, 'f'));  // a key without a copy
    EXPECT_EQ(Play("wait NotifyPopupScene\ngone RequirePopupScene\ngone NotifyPopupScene 5"), "");
    EXPECT_EQ(Identity::Key(), own);
    PurchaseData& purchases = Profile<PurchaseData>();
    const std::string order = purchases.NewOrder(), copy = (*copies)[key];
    purchases.pending[order].Put({std::make_shared<BaseItem>(0, 5, int(ItemType::Gem))});
    purchases.pending[order].ordered = GameClock::Instance().NowInSeconds() - 100 * GameClock::DAY_SECONDS;
    PaymentService::orderAnswered.RaiseGuarded(order, true);
    restore(key);
    expectQuestion("popup/require_restore");
    answer("wait NotifyPopupScene\ngone NotifyPopupScene 5");
    EXPECT_EQ(Profile<Money>().Gems(), 777 + 5) << "with what the player has paid for here";
    EXPECT_EQ(Identity::Key(), key);
    EXPECT_EQ(PlayerProfile::Instance().MakeCloudCopy().find(key), std::string::npos);

    // a friend's game for a while; the own key may be written down nowhere, and its game not saved
    const std::string friendsKey(64, 'e');
    json friendsGame = json::parse(StringCompressor::DecompressString(copy).value());
    PurchaseData friendsPurchases;
    friendsPurchases.given["77-1-0"].Put({std::make_shared<BaseItem>(0, 1000, int(ItemType::Gem))});
    friendsGame[sectionType<PurchaseData>.cloud] = SavedFields::Write(friendsPurchases);
    (*copies)[friendsKey] = StringCompressor::CompressString(friendsGame.dump());
    AnalyticsLog::SetAllowed(true);
    Profile<PurchaseData>().given["88-1-0"].Put({std::make_shared<BaseItem>(0, 9, int(ItemType::Gem))});  // old phone
    Profile<PurchaseData>().SaveSoon(), saver->SaveMarked();
    FakeCloudServer::isFull = true;
    restore(friendsKey);
    answer("wait NotifyPopupScene\ngone NotifyPopupScene 5");
    EXPECT_EQ(Identity::Key(), key) << "the server does not have all of the own game";
    FakeCloudServer::isFull = false;
    restore(friendsKey);
    expectQuestion("popup/require_restore_key");
    answer("wait NotifyPopupScene\ngone NotifyPopupScene 5");
    EXPECT_FALSE(AnalyticsLog::IsAllowed()) << "the friend has not agreed";
    EXPECT_EQ(Profile<Money>().Gems(), 777 + 5 + 9) << "with what the player has paid for, also on an old phone";
    restore(key);
    answer("wait NotifyPopupScene\ngone NotifyPopupScene 5");
    EXPECT_EQ(Profile<Money>().Gems(), 777 + 5) << "without what the friend has paid for";

    // an automatic backup does not overwrite a copy that another device has made
    CloudCopy::Reset();
    json newer = json::parse(StringCompressor::DecompressString((*copies)[key]).value());
    newer["11"]["02"] = 1;
    const std::string there = (*copies)[key] = StringCompressor::CompressString(newer.dump());
    StartStep::RunAll();
    CloudCopy::AutoSave("after a victory");
    GameClient::WaitForReplies(std::chrono::seconds(5));
    EXPECT_EQ(CloudCopy::NewerCopy().document, newer.dump());
    EXPECT_EQ((*copies)[key], there);
    BackupClient::SetInstance(nullptr);
    GameClient::Close();
}

TEST_F(OnlineScreens, ADamagedCopyOnTheServerIsReplaced) {
    const auto copies = std::make_shared<FakeCloudServer::Copies>();
    GameClient::Endpoint endpoint;
    endpoint.transport = std::make_unique<FakeCloudServer>(copies);
    GameClient::Open(std::move(endpoint));
    BackupClient::SetInstance(std::make_unique<ServerBackupClient>());
    Profile<Progress>().maps[3].stars = 1;
    const auto win = [] {
        for (int i = 0; i < 2; ++i) {
            World::Get().clock.realNow += 60;
            CloudCopy::AutoSave("a victory");
            GameClient::WaitForReplies(std::chrono::seconds(5));
        }
    };
    win();
    std::string& copy = copies->at(Identity::Key());
    copy.resize(copy.size() / 2);
    win();
    EXPECT_TRUE(StringCompressor::DecompressString(copy));
    EXPECT_TRUE(CloudCopy::NewerCopy().document.empty());
    BackupClient::SetInstance(nullptr);
    GameClient::Close();
}

TEST_F(OnlineScreens, ScreensWaitForTheServerAndContinue) {
    const auto isServerUp = std::make_shared<std::atomic<bool>>(false);
    struct Flaky : Transport {
        explicit Flaky(std::shared_ptr<std::atomic<bool>> answers)
            : Transport(1, [answers](const Request&, const std::stop_token&) {
                  return *answers ? Response{200, ""} : Response{0, ""};
              }) {}
    };
    GameClient::Endpoint endpoint;
    endpoint.transport = std::make_unique<Flaky>(isServerUp);
    GameClient::Open(std::move(endpoint));
    BackupClient::SetInstance(std::make_unique<ServerBackupClient>());
    GameClient::SendGet("config", {}, {});
    GameClient::WaitForReplies(std::chrono::seconds(5));

    Node& node = Instantiate(*program.world.templates.Get("Parts/WaitConnect"), nullptr);
    int calls = 0;
    node.Get<ConnectionOverlay>()->WaitForServer([&](bool) { ++calls; });
    EXPECT_EQ(Play("run 0.5"), "");
    EXPECT_TRUE(node.Find("Overlay")->IsActive());

    GameClock::Instance().SetServerTime(GameClock::DeviceNow(), true);  // known since before the connection broke
    const auto tryAgain = [&] {
        node.Find("Connect")->Get<ConnectButtonUI>()->OnClickConnectBtn();
        GameClient::WaitForReplies(std::chrono::seconds(5));
    };
    tryAgain();
    EXPECT_EQ(Play("wait NotifyPopupScene\ngone NotifyPopupScene 5"), "");
    EXPECT_TRUE(node.Find("Overlay")->IsActive());
    *isServerUp = true;
    tryAgain();
    EXPECT_EQ(Play("run 0.5"), "");
    EXPECT_FALSE(node.Find("Overlay")->IsActive());
    EXPECT_EQ(calls, 1);
    BackupClient::SetInstance(nullptr);
    GameClient::Close();
}
