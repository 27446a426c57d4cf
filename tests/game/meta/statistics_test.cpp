#include "../played_screens.h"
#include "../shop/instant_store.h"
#include "base/build_settings.h"
#include "base/kest_analytics.h"
#include "base/launch_options.h"
#include "base/online/game_client.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "features/heroes/hero_shop.h"
#include "features/shop/shop_tabs.h"
#include "features/statistics/analytics_log.h"
#include "features/statistics/analytics_upload.h"
#include "features/statistics/gameplay_analytics.h"
#include "hud/after_battle.h"
#include "player/analytics_data.h"
#include "player/heroes/hero_equipment.h"
#include "player/shop/payments.h"
#include "player/shop/purchases.h"
#include "player/user_info.h"
#include "screens/screen_stack.h"

#include <filesystem>
#include <fstream>

namespace {
class Statistics : public PlayedScreens {
protected:
    Statistics() {
        LaunchOptions::Get().dataOption = folder;
        Node::Make("Notes").Add<AnalyticsLog>();
        BuildSettings::Instance().isTest = false;
        Node::Make("Steps").Add<GameplayAnalytics>();
        program.RunFrame(1 / 60.0f);
    }
    ~Statistics() override {
        std::filesystem::remove_all(folder);
        LaunchOptions::Get().dataOption.clear(), BuildSettings::Reset();
    }
    std::string ReadNotes() {
        std::ostringstream all;
        all << std::ifstream(AnalyticsLog::FilePath()).rdbuf();
        return all.str();
    }
    void StartBattle(int map) {
        Battle::Current().setup = {.mapId = map};
        BattleEvents::StartGame.Raise();
    }
    // Tests run in parallel, so each process has its own folder.
    const std::string folder = testing::TempDir() + "statistics_" + std::to_string(getpid()) + "/";
};
}  // namespace

TEST_F(Statistics, AreWrittenOnlyWithConsentAndDeletedWithoutIt) {
    StartBattle(4);
    EXPECT_EQ(ReadNotes(), "");
    AnalyticsLog::SetAllowed(true);
    StartBattle(5);
    EXPECT_NE(ReadNotes().find("map_start_normal af_map=5"), std::string::npos) << ReadNotes();
    std::ofstream(AnalyticsLog::FilePath() + ".old") << "from last year";
    AnalyticsLog::SetAllowed(false);
    EXPECT_FALSE(std::filesystem::exists(AnalyticsLog::FilePath() + ".old"));
    EXPECT_FALSE(std::filesystem::exists(AnalyticsLog::FilePath()));
}

TEST_F(Statistics, ClosingTheQuestionChangesNothing) {
    ScreenStack::Instance().OpenMain("WorldMapSettingScene");
    const std::string look = "tap Statistics\nwait NotifyButtonLargePopupScene\nrun 0.5\n";
    const std::string gone = "gone NotifyButtonLargePopupScene\nrun 0.5\n";
    EXPECT_EQ(Play("run 1\n" + look + "back\n" + gone), "");
    EXPECT_FALSE(AnalyticsLog::IsAllowed());
    EXPECT_EQ(Play(look + "tap Yes\n" + gone + look + "back\n" + gone), "");
    EXPECT_TRUE(AnalyticsLog::IsAllowed());
    EXPECT_EQ(Play(look + "tap Yes\n" + gone), "");
    EXPECT_FALSE(AnalyticsLog::IsAllowed());
}

// These names must stay, since reports outside the game count them.
TEST_F(Statistics, ReportBattlesPurchasesAndRestarts) {
    AnalyticsLog::SetAllowed(true);
    Battle::Current().setup = {.mapId = 7, .difficulty = DifficultyType::NIGHTMARE, .heroes = {2}};
    BattleEvents::StartGame.Raise();
    AfterBattle::HandleAnswer(PopupAnswer::Replay);
    Battle::Current().setup.mode = GameMode::TOURNAMENT;
    AfterBattle::HandleAnswer(PopupAnswer::Replay);
    KestAnalytics::LogResource("money", "Gem", "0", -5, "SHOP_Gem", "", false);
    KestAnalytics::SetProperty("money_spend_Crystal", 3);
    for (const char* line :
         {"select_hero dificulty=NIGHTMARE game_mode=CAMPAIGN hero_id=2",
          "replay_campaign dificulty=NIGHTMARE game_mode=CAMPAIGN id=7 state=2", "replay_tournament state=2 wave=0",
          "spend_virtual_currency item_brand=Gem item_category=money item_id=0 source=shop_gem",
          "player: money_spend_crystal=3"})
        EXPECT_NE(ReadNotes().find(line), std::string::npos) << line << "\n" << ReadNotes();
}

TEST_F(Statistics, ReportTheButtonAndTheShopOfAPurchase) {
    AnalyticsLog::SetAllowed(true);
    PaymentService::current = std::make_unique<InstantStore>();
    const auto buy = [](ShopTab tab, int id) {
        const auto rows = GoodsOn(tab);
        Purchases::Buy(*std::ranges::find(rows, id, [](const auto& row) { return row->id; }),
                       [](bool isBought, const Gifts&) { EXPECT_TRUE(isBought); });
    };
    buy(ShopTab::CRYSTALS, 0);
    Rewards::Give(BaseItem(0, 100, int(ItemType::ANCIENT_COIN)), true, "test");
    buy(ShopTab::ANCIENT_COINS, 2);
    EXPECT_TRUE(HeroShop::LevelUpHero(*Profile<Progress>().GetHeroItem(0)));
    PaymentService::current.reset();
    for (const char* line : {"view_item item_category=button_iap item_id=buy_crystal item_name=buy_crystal",
                             "item_brand=ANCIENT_COIN item_category=money item_id=0 source=shop_ancient source_id=2",
                             "level_up character=Bram level=2"})
        EXPECT_NE(ReadNotes().find(line), std::string::npos) << line << "\n" << ReadNotes();
}

// One kind is misspelt in the reports, and stays so.
TEST_F(Statistics, ReportEquippedRunes) {
    AnalyticsLog::SetAllowed(true);
    for (const RuneType kind : {RuneType::Agony, RuneType::Power})
        Profile<HeroEquipment>().Runes().AddRune(RuneItem(kind, 0));
    ScreenStack::Instance().OpenMain("RuneScene");
    const std::string equip = "tap Bag_0\nrun 0.2\ntap RuneScene/Equip\nrun 1\n";
    ASSERT_EQ(Play("wait RuneScene\nrun 0.5\n" + equip + equip), "");
    for (const char* line : {"equip_rune_Argony", "equip_rune_Power"})
        EXPECT_NE(ReadNotes().find(line), std::string::npos) << line << "\n" << ReadNotes();
}

TEST_F(Statistics, ReportFirstVictoriesInAllModes) {
    AnalyticsLog::SetAllowed(true);
    const auto win = [&](BattleSetup battle) {
        Battle::Current().setup = std::move(battle);
        BattleEvents::FinishGame.Raise(true);
    };
    win({.mapId = 2});
    win({.mapId = 2, .mode = GameMode::HERO_TRIAL});
    Profile<Progress>().maps[4].stars = 6;  // nightmare has been won
    win({.mapId = 4, .mode = GameMode::CHALLENGE});
    for (const char* step : {"af_pass_map_3_normal", "af_pass_hero_trial", "af_pass_map_5_hell"})
        EXPECT_NE(ReadNotes().find(step), std::string::npos) << step << "\n" << ReadNotes();
}

TEST_F(Statistics, EveryFifthMapIsAMilestone) {
    AnalyticsLog::SetAllowed(true);
    StartBattle(5);
    EXPECT_EQ(ReadNotes().find("_stage_"), std::string::npos);
    StartBattle(4);
    BattleEvents::FinishGame.Raise(false);
    EXPECT_EQ(ReadNotes().find("af_retry"), std::string::npos) << ReadNotes();
    AfterBattle::HandleAnswer(PopupAnswer::Replay);
    for (const char* step : {"af_start_stage_5_normal", "af_flailed_stage_5_normal", "af_retry_stage_5_normal"})
        EXPECT_NE(ReadNotes().find(step), std::string::npos) << step;
}

TEST_F(Statistics, ReportThePlayerAtTheStart) {
    AnalyticsLog::SetAllowed(true);
    Profile<UserInfo>().tokenId = "8400";
    Profile<AnalyticsData>().sessionNumber = 3;
    Profile<Progress>().maps[6].stars = 5;  // the seventh map, on nightmare
    Profile<Money>().SetCrystals(Profile<Money>().Crystals() + 8);
    Profile<Money>().SetCrystals(Profile<Money>().Crystals() - 5);
    GameplayAnalytics::ReportPlayer();
    EXPECT_EQ(ReadNotes().find("10_ads_or_1_iap"), std::string::npos);
    Profile<Payments>().Add("gems");
    GameplayAnalytics::ReportPlayer();
    for (const char* line : {"login id=8400 method=Guest", "player: session_play=3", "player: level=6",
                             "player: stage=1060", "player: money_spend_crystal=5", "player: hero_achieve=1",
                             "player: iap_count=1", "player: vip=0", "crystalmine_lv level=1", "10_ads_or_1_iap"})
        EXPECT_NE(ReadNotes().find(line), std::string::npos) << line << "\n" << ReadNotes();
}

namespace {
// Plays on a common server that records the batches.
class SentStatistics : public Statistics {
protected:
    struct Server : Transport {
        explicit Server(SentStatistics& test)
            : Transport(1, [&test](const Request& request, const std::stop_token& stop) {
                  test.requests.push_back(request);
                  ++test.requestCount;
                  while (test.isSilent && !stop.stop_requested()) std::this_thread::yield();
                  return Response{test.status, "{}"};
              }) {}
    };
    ~SentStatistics() override { GameClient::Close(); }

    void Begin(bool isEmbedded = false) {
        GameClient::Close();
        if (upload) upload->Destroy();
        GameClient::Endpoint endpoint;
        endpoint.transport = std::make_unique<Server>(*this);
        endpoint.isEmbedded = isEmbedded;
        GameClient::Open(std::move(endpoint));
        upload = &Node::Make("Upload").Add<AnalyticsUpload>();
    }
    // Returns the number of requests meanwhile.
    size_t Wait(double seconds) {
        const size_t before = requestCount;
        for (const double end = World::Get().clock.realNow + seconds; World::Get().clock.realNow < end;) {
            program.RunFrame(0.5f);
            if (!isSilent) GameClient::WaitForReplies(std::chrono::seconds(5));
        }
        return requestCount - before;
    }
    static std::vector<std::string> StoredKeys() { return LocalStorage::Get().KeysWithPrefix("statistics/"); }

    std::vector<Request> requests;  // read it only while no request is on its way
    std::atomic<size_t> requestCount = 0;
    std::atomic<int> status = 200;
    std::atomic<bool> isSilent = false;
    Ref<AnalyticsUpload> upload;
};
}  // namespace

TEST_F(SentStatistics, ReachOnlyACommonServerOfAPlayerWhoAgreed) {
    Begin();
    StartBattle(1);
    EXPECT_EQ(Wait(400), 0u) << "not asked yet";
    LocalStorage::Get().SetInt("statistics_allowed", 1);  // an answer to the older question, about the file alone
    StartBattle(2);
    EXPECT_EQ(Wait(400), 0u) << "agreed to the file only";
    AnalyticsLog::SetAllowed(true);
    Begin(true);
    StartBattle(3);
    EXPECT_EQ(Wait(400), 0u) << "the embedded server";
    Begin();
    StartBattle(4);
    EXPECT_EQ(Wait(400), 1u);
    const std::string& body = requests.back().body;
    EXPECT_NE(body.find(R"({"details":{"level_name":40},"name":"level_start","time":)"), std::string::npos) << body;
    for (const char* earlier : {"start_normal_1", "start_normal_2", "start_normal_3"})
        EXPECT_EQ(body.find(earlier), std::string::npos) << earlier;
}

// The server recognises a repeated batch by its id, so its content must stay the same.
TEST_F(SentStatistics, RepeatALostBatchUnchangedAfterARestart) {
    AnalyticsLog::SetAllowed(true);
    Begin();
    StartBattle(1);
    status = 0;
    EXPECT_EQ(Wait(20), 1u);
    EXPECT_TRUE(GameClient::IsOnline()) << "else the player would be told so";
    StartBattle(2);
    Wait(20);
    Begin();
    status = 200;
    StartBattle(3);
    EXPECT_EQ(Wait(400), 2u);
    EXPECT_EQ(requests[1].body, requests[0].body);
    EXPECT_EQ(requests[1].Header("request_id"), requests[0].Header("request_id"));
    EXPECT_EQ(requests[2].body.find("start_normal_1"), std::string::npos);
    EXPECT_LT(requests[2].body.find("start_normal_2"), requests[2].body.find("start_normal_3"));
    EXPECT_EQ(Wait(400), 0u) << "nothing is new";
}

TEST_F(SentStatistics, EndWithTheConsent) {
    AnalyticsLog::SetAllowed(true);
    Begin();
    StartBattle(1);
    isSilent = true;
    Wait(20);
    StartBattle(2);
    Wait(20);
    EXPECT_FALSE(StoredKeys().empty());
    AnalyticsLog::SetAllowed(false);
    EXPECT_TRUE(StoredKeys().empty());
    GameClient::WaitForReplies(std::chrono::seconds(60));  // the server is still silent, but the request has ended
    EXPECT_TRUE(GameClient::IsOnline());
    isSilent = false;
    StartBattle(3);
    EXPECT_EQ(Wait(400), 0u);
    Begin();
    EXPECT_EQ(Wait(400), 0u);
    EXPECT_TRUE(StoredKeys().empty());
}

TEST_F(SentStatistics, RestUntilTheNextDayIfTheServerHasEnough) {
    AnalyticsLog::SetAllowed(true);
    Begin();
    StartBattle(1);
    status = 429;
    EXPECT_EQ(Wait(20), 1u);
    status = 200;
    EXPECT_EQ(Wait(4000), 0u);
    Begin();
    EXPECT_EQ(Wait(400), 0u);
    GameClient::SetServerTime(GameClient::ServerTime() + GameClock::DAY_SECONDS);
    EXPECT_EQ(Wait(400), 1u);
}

TEST_F(SentStatistics, WaitOnlyUpToALimit) {
    AnalyticsLog::SetAllowed(true);
    Begin();
    status = 500;
    for (int i = 0; i < 2000; ++i) KestAnalytics::LogEvent("tab_to_play");
    Wait(20);
    size_t size = 0;
    for (const std::string& key : StoredKeys()) size += LocalStorage::Get().GetString(key).size();
    EXPECT_GT(size, 60000u);
    EXPECT_LT(size, 80000u);
    EXPECT_LE(Wait(7200), 7u) << "the pauses grow";
    status = 200;
    EXPECT_GE(Wait(3700), 5u) << "the rest follows at once";
    EXPECT_LT(requests.back().body.size(), 12001u);
}
