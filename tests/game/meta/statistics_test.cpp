#include "../played_screens.h"
#include "../shop/paying_store.h"
#include "base/build_settings.h"
#include "base/kest_analytics.h"
#include "base/launch.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "features/shop/shop_tabs.h"
#include "features/statistics/milestones.h"
#include "features/statistics/play_notes.h"
#include "hud/after_battle.h"
#include "player/analytics_data.h"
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
        Launch::Get().data = folder;
        Node::Make("Notes").Add<PlayNotes>();
        BuildSettings::Instance().isTest = false;
        Node::Make("Steps").Add<Milestones>();
        program.Frame(1 / 60.0f);
    }
    ~Statistics() override {
        std::filesystem::remove_all(folder);
        Launch::Get().data.clear(), BuildSettings::Reset();
    }
    std::string Notes() {
        std::ostringstream all;
        all << std::ifstream(PlayNotes::File()).rdbuf();
        return all.str();
    }
    void Start(int map) {
        Battle::Now().setup = {.map = map};
        BattleNews::StartGame.Raise();
    }
    // Tests run side by side.
    const std::string folder = testing::TempDir() + "statistics_" + std::to_string(getpid()) + "/";
};
}  // namespace

TEST_F(Statistics, AreWrittenOnlyWithAYesAndGoWithANo) {
    Start(4);
    EXPECT_EQ(Notes(), "");
    PlayNotes::Allow(true);
    Start(5);
    EXPECT_NE(Notes().find("map_start_normal af_map=5"), std::string::npos) << Notes();
    std::ofstream(PlayNotes::File() + ".old") << "from last year";
    PlayNotes::Allow(false);
    EXPECT_FALSE(std::filesystem::exists(PlayNotes::File() + ".old"));
    EXPECT_FALSE(std::filesystem::exists(PlayNotes::File()));
}

TEST_F(Statistics, StayAsTheyAreWhenSomebodyOnlyLooks) {
    ScreenStack::Instance().OpenMain("WorldMapSettingScene");
    const std::string look = "tap Statistics\nwait NotifyButtonPopupScene\nrun 0.5\n";
    const std::string gone = "gone NotifyButtonPopupScene\nrun 0.5\n";
    EXPECT_EQ(Play("run 1\n" + look + "back\n" + gone), "");
    EXPECT_FALSE(PlayNotes::IsAllowed());
    EXPECT_EQ(Play(look + "tap Yes\n" + gone + look + "back\n" + gone), "");
    EXPECT_TRUE(PlayNotes::IsAllowed());
    EXPECT_EQ(Play(look + "tap Yes\n" + gone), "");
    EXPECT_FALSE(PlayNotes::IsAllowed());
}

// Others count these names.
TEST_F(Statistics, NameWhatWasPlayedBoughtAndBegunAnew) {
    PlayNotes::Allow(true);
    Battle::Now().setup = {.map = 7, .difficulty = DifficultyType::NIGHTMARE, .heroes = {2}};
    BattleNews::StartGame.Raise();
    AfterBattle::GoOn(PopupCallbackType::Replay);
    Battle::Now().setup.mode = GameMode::TOURNAMENT;
    AfterBattle::GoOn(PopupCallbackType::Replay);
    KestAnalytics::LogResource("money", "Gem", "0", -5, "SHOP_Gem", "", false);
    KestAnalytics::SetProperty("money_spend_Crystal", 3);
    for (const char* line :
         {"select_hero dificulty=NIGHTMARE game_mode=CAMPAIGN hero_id=2",
          "replay_campaign dificulty=NIGHTMARE game_mode=CAMPAIGN id=7 state=2", "replay_tournament state=2 wave=0",
          "spend_virtual_currency item_brand=Gem item_category=money item_id=0 source=shop_gem",
          "player: money_spend_crystal=3"})
        EXPECT_NE(Notes().find(line), std::string::npos) << line << "\n" << Notes();
}

TEST_F(Statistics, NameTheButtonAndTheShopWhereSomethingIsBought) {
    PlayNotes::Allow(true);
    Store::current = std::make_unique<PayingStore>();
    const auto buy = [](ShopTab tab, int id) {
        const auto rows = GoodsOn(tab);
        Purchases::Buy(*std::ranges::find(rows, id, [](const auto& row) { return row->id; }),
                       [](bool isBought, const Gifts&) { EXPECT_TRUE(isBought); });
    };
    buy(ShopTab::CRYSTALS, 0);
    Rewards::AddData(BaseItem(0, 100, int(ItemType::ANCIENT_COIN)), true, "test");
    buy(ShopTab::ANCIENT_COINS, 2);
    Store::current.reset();
    for (const char* line : {"view_item item_category=button_iap item_id=buy_crystal item_name=buy_crystal",
                             "item_brand=ANCIENT_COIN item_category=money item_id=0 source=shop_ancient source_id=2"})
        EXPECT_NE(Notes().find(line), std::string::npos) << line << "\n" << Notes();
}

TEST_F(Statistics, AVictoryCountsWhereverItWasWon) {
    PlayNotes::Allow(true);
    const auto win = [&](BattleSetup battle) {
        Battle::Now().setup = std::move(battle);
        BattleNews::FinishGame.Raise(true);
    };
    win({.map = 2});
    win({.map = 2, .mode = GameMode::HERO_TRIAL});
    Profile<Progress>().maps[4].star = 6;  // nightmare has been won
    win({.map = 4, .mode = GameMode::CHALLENGE});
    for (const char* step : {"af_pass_map_3_normal", "af_pass_hero_trial", "af_pass_map_5_hell"})
        EXPECT_NE(Notes().find(step), std::string::npos) << step << "\n" << Notes();
}

TEST_F(Statistics, EveryFifthMapIsAMilestone) {
    PlayNotes::Allow(true);
    Start(5);
    EXPECT_EQ(Notes().find("_stage_"), std::string::npos);
    Start(4);
    BattleNews::FinishGame.Raise(false);
    EXPECT_EQ(Notes().find("af_retry"), std::string::npos) << Notes();
    AfterBattle::GoOn(PopupCallbackType::Replay);
    for (const char* step : {"af_start_stage_5_normal", "af_flailed_stage_5_normal", "af_retry_stage_5_normal"})
        EXPECT_NE(Notes().find(step), std::string::npos) << step;
}

TEST_F(Statistics, TellAtTheStartWhoPlaysAndWhatHeHas) {
    PlayNotes::Allow(true);
    Profile<UserInfo>().tokenId = "8400";
    Profile<AnalyticsData>().sessionNumber = 3;
    Profile<Progress>().maps[6].star = 5;  // the seventh map, on nightmare
    Profile<Money>().SetCrystal(Profile<Money>().Crystal() + 8);
    Profile<Money>().SetCrystal(Profile<Money>().Crystal() - 5);
    Milestones::TellPlayer();
    EXPECT_EQ(Notes().find("10_ads_or_1_iap"), std::string::npos);
    Profile<Payments>().Add("gems");
    Milestones::TellPlayer();
    for (const char* line : {"login id=8400 method=Guest", "player: session_play=3", "player: level=6",
                             "player: stage=1060", "player: money_spend_crystal=5", "player: hero_achieve=1",
                             "player: iap_count=1", "player: vip=0", "crystalmine_lv level=1", "10_ads_or_1_iap"})
        EXPECT_NE(Notes().find(line), std::string::npos) << line << "\n" << Notes();
}
