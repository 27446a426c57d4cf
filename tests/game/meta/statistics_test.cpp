#include "../played_screens.h"
#include "../shop/instant_store.h"
#include "base/build_settings.h"
#include "base/kest_analytics.h"
#include "base/launch_options.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "features/heroes/hero_shop.h"
#include "features/shop/shop_tabs.h"
#include "features/statistics/analytics_log.h"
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
    const std::string look = "tap Statistics\nwait NotifyButtonPopupScene\nrun 0.5\n";
    const std::string gone = "gone NotifyButtonPopupScene\nrun 0.5\n";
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
