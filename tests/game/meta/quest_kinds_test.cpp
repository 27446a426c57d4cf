#include "../battle/scripted_player.h"
#include "../online/fake_server.h"
#include "../shop/instant_store.h"
#include "base/online/event_schedule.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/rules/orders.h"
#include "design/game_tables.h"
#include "features/cup/cup_service.h"
#include "features/events/midwinter/midwinter_data.h"
#include "features/events/rune_week/rune_week_data.h"
#include "features/events/thank_you/thank_you_data.h"
#include "features/heroes/hero_scene_params.h"
#include "features/quests/quest_kind.h"
#include "features/quests/quest_lists.h"
#include "features/runes/rune_scene.h"
#include "features/worldmap/hub_hooks.h"
#include "hud/inventory_button.h"
#include "player/heroes/hero_equipment.h"
#include "player/mine_data.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/saving/auto_saver.h"
#include "screens/shop_scene_params.h"

#include <SDL_timer.h>

namespace {

constexpr int kFirstMap = 0, kMoonMap = 36, kBossMap = 9;  // its boss comes after the last wave
using QuestGoal = std::string;                             // such as "KILL ENEMY"

// The target that a quest of this kind needs, or -1 if any target counts.
int RequiredVictim(const QuestGoal& what) {
    static const std::map<QuestGoal, int> victims{
        {"COMPLETE MAP", kBossMap},  {"COMPLETE MAP_NIGHTMARE", kFirstMap}, {"COMPLETE MAP_CHALLENGE", kFirstMap},
        {"COUNT ANY_HERO_LEVEL", 1}, {"COUNT TOURNAMENT_RANK", 1},          {"ENHANCE FIVE_STAR_RUNE", 1}};
    const auto found = victims.find(what);
    return found == victims.end() ? -1 : found->second;
}

// Some quests count what the player has already, so they need a higher number.
int RequiredCount(const QuestGoal& what) {
    static const std::map<QuestGoal, int> counts{{"COUNT HERO", 4},
                                                 {"BUY HERO", 3},
                                                 {"COUNT ANY_HERO_LEVEL", 4},
                                                 {"UPGRADE CRYSTAL_MINE", 2},
                                                 {"ONLINE", 100000}};
    const auto found = counts.find(what);
    return found == counts.end() ? 1 : found->second;
}

// One quest for every kind that the game knows.
std::map<QuestGoal, int> GoalIds() {
    std::map<QuestGoal, int> ids;
    for (const auto& [goal, kind] : QuestKind::All()) ids[goal] = int(ids.size());
    return ids;
}
Rows<QuestItemData> MakeQuestRows() {
    constexpr int kCountsEveryTower = 100;  // the order of quests that count sold towers
    Rows<QuestItemData> rows;
    for (const auto& [what, id] : GoalIds()) {
        const auto row = std::make_shared<QuestItemData>();
        row->id = id, row->goal = what;
        row->counts = {RequiredCount(what)}, row->stepRewards = {{BaseItem(0, 1, int(ItemType::Gem)).Clone()}};
        if (const int victim = RequiredVictim(what); victim >= 0) row->targetIds = {victim};
        if (what == "SELL TOWER") row->order = kCountsEveryTower;
        rows.push_back(row);
    }
    return rows;
}
std::map<int, QuestProgress> questProgress;
bool isQuestSetOpen = false;
QuestSet testQuests({.rows = MakeQuestRows,
                     .progress = [](int id) -> QuestProgress& { return GetOrAddProgress(questProgress, id); },
                     .section = []() -> Section& { return Profile<Progress>(); },
                     .isOpen = [] { return isQuestSetOpen; }});

// Plays with much gold and endless lives, and builds all towers that the rules of the map allow.
void PlayBattle(BattleRun& run, bool isHasty) {
    constexpr int kBarracks = 1;
    run.CurrentBattle().resources.SetGold(1000000);
    const auto& slots = run.CurrentBattle().map->Slots();
    const bool isCup = Battle::Current().setup.mode == GameMode::TOURNAMENT;  // ends with the last life
    for (size_t i = 0; i < slots.size() && !isCup; ++i) {
        const int line = int(i % 4);
        const bool isAllowed = line != kBarracks || Battle::Current().setup.mode != GameMode::CHALLENGE;
        Orders::Build(*slots[i], isAllowed ? line : 0);
        while (Orders::Upgrade(*slots[i], 0) == Orders::Result::DONE) {
        }
    }
    Orders::Sell(*slots.back());
    const Vec3 place = slots.front()->defaultRallyPoint;
    while (!run.CurrentBattle().IsDecided()) {
        if (isHasty || run.CurrentBattle().plan.StartedWaves() == 0) Orders::CallWave();
        for (const int id : Battle::Current().setup.heroes)
            if (isHasty) Orders::CastSkill(*HeroSpawner::FindActiveHero(id), place);
        if (Battle::Current().setup.mode == GameMode::CAMPAIGN)
            for (ItemButton* item : InventoryButton::Instance->itemButtons) Orders::UseItem(*item->myItem, place);
        run.Run(1);
        if (!isCup) run.CurrentBattle().resources.SetLives(run.CurrentBattle().resources.maxLives);
    }
    EXPECT_EQ(PlayScript(run.program, "run 16\n"), "");  // until the result is shown
}

}  // namespace

// A player during the events that some quests ask for.
class QuestKinds : public testing::Test {
protected:
    QuestKinds() {
        PlayerProfile::Unload();
        questProgress.clear(), isQuestSetOpen = true;
        const int64_t now = GameClock::Instance().NowInSeconds();
        GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
        nlohmann::json events;
        for (const EventType event : {ThankYouData::TYPE, MidwinterData::TYPE, RuneWeekData::TYPE})
            events.push_back(
                {{"0", "run"}, {"1", int(event)}, {"2", ""}, {"3", ""}, {"4", now - 60}, {"5", now + 900000}});
        EventSchedule::ReplaceWith(events.dump());
        (*responses)["tournament/start"] = {200, "{}"};
        (*responses)["tournament/get-player-data"] = {200, R"({"1":"Me","4":3})"};
    }
    ~QuestKinds() override {
        GameClient::Close();
        EventSchedule::ReplaceWith("[]"), GameClock::Reset();
        isQuestSetOpen = false, PaymentService::current.reset(), PlayerProfile::Unload();
    }
    // Checks that `play` completes the quests with these goals, and that they were not complete before.
    void ExpectCompletes(const std::vector<QuestGoal>& goals, const std::function<void()>& play) {
        const auto find = [](const QuestGoal& what) { return testQuests.Find(GoalIds().at(what)); };
        for (const QuestGoal& what : goals)
            if (Quest* quest = find(what)) {  // before the first start there are no quests
                quest->GetProgress() = {};
                quest->CatchUp();
                EXPECT_FALSE(quest->IsComplete()) << what << " was done before";
            }
        play();
        for (const QuestGoal& what : goals) {
            EXPECT_TRUE(find(what) && find(what)->IsComplete()) << what;
        }
    }
    void PlayMap(int map, GameMode mode = GameMode::CAMPAIGN, DifficultyType difficulty = DifficultyType::NORMAL,
                 bool isHasty = true) {
        BattleRun run(map, 0.2f, 5, {160, 90}, [&](BattleSetup& battle) {
            HubHooks::RefreshAll();
            TypicalProgress::Grant(40, TypicalProgress::Heroes(40));
            --Profile<Progress>().towerUpgrades[0].level;  // leaves an upgrade to buy
            for (MapItem& one : Profile<Progress>().maps) one.stars = 0;
            Profile<Money>().RefreshData();
            constexpr int kArcher = 2;  // fights from a distance, and survives
            battle.heroes = isHasty ? TypicalProgress::Heroes(40) : std::vector{kArcher};
            battle.mode = mode, battle.difficulty = difficulty;
            FakeServer::Connect(responses);
        });
        PlayBattle(run, isHasty);
        ClaimAll();
        AutoSaver::Instance()->SaveMarked();
    }
    void PlayOutsideBattle(const std::function<void(Program& program)>& live) {
        Program program{MakeHeadlessRenderer(640, 360), CONTENT};
        Instantiate(*program.world.templates.Get("Services"), nullptr);
        StartStep::RunAll();
        PaymentService::current = std::make_unique<InstantStore>();
        live(program);
        ClaimAll();
        AutoSaver::Instance()->SaveMarked();
    }
    // Plays every line, even if others fail.
    static void RunEachLine(Program& program, const std::string& script) {
        std::istringstream lines(script);
        for (std::string line; std::getline(lines, line);) PlayScript(program, line);
    }
    static void ClaimAll() {
        for (QuestSet* set : QuestSet::All())
            for (const auto& quest : set->Quests()) quest->Claim("test", {});
    }
    const LocalStorage settings;
    const std::shared_ptr<CannedResponses> responses = std::make_shared<CannedResponses>();
};

TEST_F(QuestKinds, FinishEveryKindOfQuest) {
    ExpectCompletes({"KILL ENEMY", "KILL_BY TOWER", "KILL ANY_BOSS", "BUILD TOWER", "BUILD MAGE_TOWER", "SELL TOWER",
                     "COUNT WAVE", "USE ITEM", "CAST HERO", "PLAY PLAY", "COMPLETE MAP", "COMPLETE MAP_CAMPAIGN_ANY",
                     "COMPLETE ANY_MAP_WITH_3_STAR", "PLAY_VICTORY MAP", "COUNT STARS", "COUNT CHRISTMAS_COUNT_RECEIVE",
                     "COMPLETE ALL_DAILY_QUEST", "COMPLETE ALL_WEEKLY_QUEST", "COMPLETE ALL_VOVE_ROZORAZE_QUEST"},
                    [this] { PlayMap(kBossMap); });
    ExpectCompletes({"COMPLETE MAP_NIGHTMARE", "PLAY_VICTORY MAP_NIGHTMARE"},
                    [this] { PlayMap(kFirstMap, GameMode::CAMPAIGN, DifficultyType::NIGHTMARE); });
    ExpectCompletes({"COMPLETE MAP_CHALLENGE", "PLAY_VICTORY MAP_CHALLENGE"},
                    [this] { PlayMap(kFirstMap, GameMode::CHALLENGE, DifficultyType::HELL); });
    ExpectCompletes({"KILL ANY_BOSS_MOON_MAP_HELL"},
                    [this] { PlayMap(kMoonMap, GameMode::CHALLENGE, DifficultyType::HELL); });
    ExpectCompletes({"PLAY TRIAL_HERO", "PLAY_VICTORY TRIAL_HERO"},
                    [this] { PlayMap(kFirstMap, GameMode::HERO_TRIAL); });
    ExpectCompletes({"SURVIVAL HERO"},
                    [this] { PlayMap(kFirstMap, GameMode::CAMPAIGN, DifficultyType::NORMAL, false); });
    ExpectCompletes({"PLAY TOURNAMENT"}, [this] { PlayMap(kFirstMap, GameMode::TOURNAMENT); });

    const std::string close = "wait RewardGiftPopupScene\nrun 0.5\nback\ngone RewardGiftPopupScene 5\n";
    PlayOutsideBattle([&](Program& program) {
        Progress& info = Profile<Progress>();
        for (MapItem& map : info.maps) map.stars = 9;
        Profile<Money>().RefreshData();
        Profile<Money>().SetGems(100000), Profile<Money>().SetCrystals(100000);
        const auto play = [&](const ScreenTarget& screen, const std::string& script) {
            ScreenStack::Instance().OpenMain(screen);
            EXPECT_EQ(PlayScript(program, "wait " + screen.name + "\nrun 0.5\n" + script), "");
        };
        ExpectCompletes({"BUY HERO", "COUNT HERO", "COUNT ANY_HERO_LEVEL", "SPENT GEM", "COUNT REDUNF_QUEST_RECEIVE"},
                        [&] {
                            play(HeroSceneParams{4},
                                 "tap Unlock/Buy\nwait BuyHeroPopupScene\nrun 0.5\ntap BuyHeroPopupScene/Buy\ngone "
                                 "BuyHeroPopupScene\n"
                                 "run 0.5\n"
                                 "tap LevelUp\nrun 0.2\n");
                            ClaimAll();
                        });
        ExpectCompletes({"PURCHASE IAP_QUEST", "COUNT VIP", "BUY ITEM", "SPENT CRYSTAL"}, [&] {
            play(ShopSceneParams{1},
                 "tap Tab_1\nrun 0.2\ntap CrystalPage/Item_2/Buy\n"
                 "wait NotifyRequirePopupScene\nrun 0.5\nback\ngone NotifyRequirePopupScene 5\n"  // VIP notice
                 "tap Tab_0\nrun 0.2\ntap GemPage/Item_1/Buy\ntap Tab_5\nrun 0.2\ntap ItemPage/Item_0/Buy\n");
            HubHooks::RefreshAll();
        });
        ExpectCompletes({"ONLINE", "ONLINE_VIP"}, [&] {
            Quest& stay = *testQuests.Find(GoalIds().at("ONLINE"));
            stay.SetCount(stay.RequiredCount() - 3);  // most of the time has passed already
            PlayScript(program, "run 4\n");
        });
        ExpectCompletes({"SUMMON ANY_RUNE", "SUMMON GOLDEN_RUNE", "SUMMON OPEN_RUNE_CHEST", "EARN ANY_RUNE"}, [&] {
            Profile<HeroEquipment>().Runes().capacity = 100;
            play(ShopSceneParams{2},
                 "tap Tab_2\nrun 0.2\ntap RuneShop/OpenTen\nwait ManyRunesScene\nwait ManyRunesScene/Take 6\nrun "
                 "0.3\ntap "
                 "ManyRunesScene/Take\n"
                 "gone ManyRunesScene 5\n");
        });
        ExpectCompletes({"EQUIP_RUNE ANY_STARS", "EQUIP_RUNE STARS", "COMPOSE ANY_RUNE", "ENHANCE ANY_RUNE",
                         "ENHANCE FIVE_STAR_RUNE", "ENHANCE_FAIL ANY_RUNE", "EARN CRYSTAL_SELL_RUNE",
                         "COMPLETE ALL_ENHANCE_DAILY_QUEST"},
                        [&] {
                            RuneBag& runes = Profile<HeroEquipment>().Runes();
                            runes.Clear();
                            runes.AddRune(RuneItem(RuneType(0), 4));
                            for (int i = 0; i < 4; ++i) runes.AddRune(RuneItem(RuneType(3), 0));
                            play(RuneSceneParams{0},
                                 "tap Bag_0\nrun 0.2\ntap RuneScene/Enhance\nrun 0.2\ntap EnhanceBench/Auto\nrun 5\n"
                                 "tap EnhanceBench/Auto\nrun 30\n");
                            RunEachLine(program, "tap HeroLevelUpScene/Ok\nrun 1\ntap EnhanceBench/Auto\nrun 1");
                            play(RuneSceneParams{0},
                                 "tap EnhanceBench/Leave\nrun 0.6\ntap Bag_1\nrun 0.2\ntap RuneScene/Compose\nrun 0.2\n"
                                 "tap MergeBench/Do\nrun 2.5\ntap MergeBench/Leave\nrun 0.6\ntap Bag_0\nrun 0.2\n"
                                 "tap RuneScene/Equip\nrun 2.5\ntap Bag_1\nrun 0.2\ntap RuneScene/Sell\nrun 0.2\n"
                                 "tap SellBench/Do\nrun 0.2\n");
                            ClaimAll();
                        });
        ExpectCompletes({"UPGRADE CRYSTAL_MINE"}, [&] {
            MineData& mine = Profile<MineData>();
            play("CrystalMinePopUp",
                 "tap Upgrade\nwait RequirePopupScene\nrun 0.5\ntap Yes\ngone RequirePopupScene 5\n");
            while (mine.GetRemainingUpgradeTime() > 0) mine.ShortenUpgrade();
            PlayScript(program, "run 1.1\n");
        });
        ExpectCompletes(
            {"UPGRADE STAR_SILVER", "UPGRADE STAR_GOLD", "UPGRADE STAR_PURPLE", "COMPLETE COMPLETE_STAR_SILVER",
             "COMPLETE COMPLETE_STAR_GOLD", "COMPLETE COMPLETE_STAR_PURPLE"},
            [&] {
                play("UpgradeScene", "");
                for (int tab = 0; tab < 3; ++tab) {
                    PlayScript(program, "tap Tab_" + std::to_string(tab) + "\nrun 0.2\n");
                    for (int step = 0; step < 25; ++step)
                        RunEachLine(program, "tap Step_" + std::to_string(step) +
                                                 "\nrun 0.05\ntap Detail/Unlock\nrun 0.05\ngone NotifyPopupScene 5\n"
                                                 "tap Detail/Buy\nrun 0.05\n");
                }
            });
        ExpectCompletes({"COUNT TOURNAMENT_RANK"}, [&] {
            FakeServer::Connect(responses);
            bool isKnown = false;
            CupService::Instance().FetchPlayer([&](int) { isKnown = true; });
            for (int i = 0; i < 100 && !isKnown; ++i) SDL_Delay(20), PlayScript(program, "run 0.5\n");
            HubHooks::RefreshAll();
        });
    });
}
