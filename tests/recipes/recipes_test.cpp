#include "../game/battle/battle_run.h"
#include "../game/played_screens.h"
#include "base/content_check.h"
#include "base/game_clock.h"
#include "base/online/event_schedule.h"
#include "battle/enemies/enemy_kind.h"
#include "battle/towers/barrack_tower.h"
#include "battle/towers/soldiers/soldier.h"
#include "design/table.h"
#include "features/quests/quest_lists.h"
#include "features/worldmap/hub_hooks.h"
#include "ids/soldier_id.h"
#include "player/money.h"

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

// Tests the recipes of src/README.md. Their code is compiled into this test, and their content is added to a copy of
// the game's own. Recipes must work whatever the game has gained since: a new table row gets the next free number, and
// a recipe that is already part of the game is tested as it stands there.

namespace fs = std::filesystem;

namespace {

// Adds a piece of content to its file. An object replaces that of the same name; everything else goes to the end.
void AddToFile(const std::string& path, std::string piece) {
    fs::create_directories(fs::path(path).parent_path());
    std::string text = fs::exists(path) ? ReadFile(path) : "";
    if (path.ends_with(".xml") && !text.empty()) {
        static const std::regex name("(?:^|\n)<object name=\"([^\"]+)\"");
        for (std::sregex_iterator found(piece.begin(), piece.end(), name), end; found != end; ++found) {
            const size_t old = text.find("  <object name=\"" + (*found)[1].str() + "\"");
            if (old != text.npos) text.erase(old, text.find("\n  </object>", old) + 12 - old);
        }
        text.insert(text.rfind("</templates>"), piece);
    } else {
        text += piece;
    }
    std::ofstream(path) << text;
}

std::string Renumber(std::string text, const std::string& from, const std::string& to) {
    const auto isDigit = [&](size_t at) {
        return at < text.size() && std::isdigit(static_cast<unsigned char>(text[at]));
    };
    for (size_t at = 0; (at = text.find(from, at)) != text.npos; at += to.size())
        if (!isDigit(at - 1) && !isDigit(at + from.size())) text.replace(at, from.size(), to);
    return text;
}

// Gives each numbered table row of the recipe the next free number, and changes that number in the whole recipe.
std::string WithFreeNumbers(std::string recipe) {
    static const std::regex table("\ncontent/tables/(\\S+)\\.csv\n(\\d+),");
    const std::string written = recipe;
    for (std::sregex_iterator found(written.begin(), written.end(), table), end; found != end; ++found)
        if (Table::Exists((*found)[1]))
            if (const Table rows = Table::Open((*found)[1]); rows.Columns()[0].ends_with("id"))
                recipe = Renumber(recipe, (*found)[2],
                                  std::to_string(rows[rows.Size() - 1].ReadRequired<int>(rows.Columns()[0]) + 1));
    // tests/CMakeLists.txt changes the event's number in the code in the same way.
    if (std::smatch event; std::regex_search(written, event, std::regex("EventType\\((\\d+)\\)")))
        recipe = Renumber(recipe, event[1], "10" + event[1].str());
    return recipe;
}

class Recipes : public testing::Test {
protected:
    static void SetUpTestSuite() {
        s_projectFolder = fs::current_path();
        s_workFolder = fs::temp_directory_path() / ("valdric_recipes_" + std::to_string(getpid()));
        const fs::path content = s_workFolder / "content";
        fs::create_directories(content);
        const std::set<std::string> changed = {"tables", "texts", "templates", "screens", "server.json"};
        for (const fs::directory_entry& entry : fs::directory_iterator("content"))
            if (const std::string name = entry.path().filename(); changed.contains(name))
                fs::copy(entry.path(), content / name, fs::copy_options::recursive);
            else fs::create_symlink(fs::absolute(entry.path()), content / name);
        std::string readme = ReadFile("src/README.md");
        fs::current_path(s_workFolder);

        static const std::regex code("```cpp\n// (\\S+)\n");
        static const std::regex piece("```(xml)?\n(?:<!-- )?(content/\\S+)(?: -->)?\n([^`]+)```");
        for (size_t begin = readme.find("\n## "), next; begin != readme.npos; begin = next) {
            next = readme.find("\n## ", begin + 1);
            std::string recipe = readme.substr(begin, next - begin);
            std::smatch file;
            const bool isInGame = std::regex_search(recipe, file, code) && fs::exists(s_projectFolder / file[1].str());
            if (!isInGame) recipe = WithFreeNumbers(recipe);
            if (const size_t line = recipe.find("calendar.json"); line != recipe.npos) {
                s_calendarLine = recipe.substr(line);
                if (!isInGame) AddToCalendar();
            }
            if (isInGame) continue;
            for (std::sregex_iterator found(recipe.begin(), recipe.end(), piece), end; found != end; ++found)
                AddToFile((*found)[2], (*found)[3]);
        }
    }
    static void TearDownTestSuite() {
        fs::current_path(s_projectFolder);
        fs::remove_all(s_workFolder);
    }
    ~Recipes() override { PlayerProfile::Unload(); }

    static inline std::string s_calendarLine;  // the event's line in the calendar

private:
    // Does what sources/server/make.py does.
    static void AddToCalendar() {
        const std::string file = "content/server.json", list = "\"calendar\": [\n",
                          line = s_calendarLine.substr(s_calendarLine.find('{'));
        std::string settings = ReadFile(file);
        settings.insert(settings.find(list) + list.size(), line.substr(0, line.find('\n')));
        fs::remove(file);
        std::ofstream(file) << settings;
    }
    static inline fs::path s_projectFolder, s_workFolder;
};

struct EnemyTracker : Tracked {
    bool hasSpawned = false, hasSlept = false;
    void OnEnemySpawned(BaseEnemy* enemy) {
        if (enemy->MyName() == "Yawner") hasSpawned = true;
        else enemy->health = 1;  // weakens the rest of the wave, so that the soldiers are free for the Yawner
    }
};

}  // namespace

TEST_F(Recipes, ANewEnemyAppearsInItsWaveAndUsesItsSkill) {
    LocalStorage settings;
    BattleRun run(1);
    EXPECT_EQ(ContentCheck::RunAll(), 0) << "the faults are printed above";
    EnemyTracker watch;
    BattleEvents::NewEnemySpawned.Add<&EnemyTracker::OnEnemySpawned>(&watch);
    run.CurrentBattle().resources.maxLives = 1000, run.CurrentBattle().resources.SetLives(1000);
    auto* barracks = BattleRun::BuildTower(0, 1, 2)->As<BarrackTower>();
    run.CallWave();
    for (int i = 0; i < 4000 && !watch.hasSlept && !Battle::Current().IsDecided(); ++i) {
        run.Run(0.1f);
        for (Soldier* soldier : barracks->troops) {
            soldier->health = soldier->maxHealth;  // keeps the soldier alive until the Yawner comes
            const BaseUnit* enemy = soldier->target;
            watch.hasSlept = watch.hasSlept || (soldier->IsStunned() && enemy && enemy->MyName() == "Yawner");
        }
    }
    EXPECT_TRUE(watch.hasSpawned);
    EXPECT_TRUE(watch.hasSlept);
}

TEST_F(Recipes, ASoldierLearnsATowerSkill) {
    LocalStorage settings;
    BattleRun run(0);
    auto* barracks = BattleRun::BuildTower(0, 1, 3, 1)->As<BarrackTower>();
    ASSERT_FALSE(barracks->troops.empty());
    Soldier& soldier = *barracks->troops.front();
    barracks->UpgradeSkill(1);
    soldier.health = soldier.maxHealth - 50;
    soldier.CastSkillBuff();
    EXPECT_EQ(soldier.health, soldier.maxHealth - 20);
}

class SpoiltRecipes : public Recipes {};

TEST_F(SpoiltRecipes, AreReportedWithFileAndLine) {
    const std::string enemies = "content/templates/enemies.xml";
    const std::string waves = "content/tables/MapDataLoader/listMaps/1/mapVariants/0.csv";
    std::smatch yawner;
    const std::string templates = ReadFile(enemies);
    ASSERT_TRUE(std::regex_search(templates, yawner, std::regex("enemy_(\\d+)\" called=\"YAWNER\"")));
    const std::string number = yawner[1];
    const struct {
        std::string file, right, wrong, message;
    } mistakes[] = {
        {enemies, "<YawnSkill cooldown", "<YawnSkill cooldwn", "YawnSkill has no field cooldwn"},
        {enemies, R"(name="skill0" tag="skill"><event time="0.4" call="Yawn")",
         R"(name="skil0"><event time="0.4" call="Yawn")", "no figure has a clip skil0"},
        {enemies, "NIGHTGUARD_CAPTAIN, NIGHTGUARD_ARCHER", "26, NIGHTGUARD_ARCHER", "cannot use \"26"},
        {enemies, "<DataOnlySkill/>", "", "IceTroll needs a skill"},
        {enemies, "<Collider/><DetectionRange/>", "", "has no DetectionRange"},
        {"content/templates/barracks.xml", "Icons/towers/BerserkSkill", "Icons/towers/Berserk", "no icon"},
        {"content/texts/en/enemy.txt", "enemy_tag_" + number, "enemy_tga_" + number, "no enemy_tag_" + number},
        {"content/tables/QuestDataLoader/quest.csv", "DRINK,", "DRNIK,", "nobody counts DRNIK TEA"},
        {"content/texts/en/quest.txt", "quest_content_9", "quest_contents_9",
         "no text \"quest/quest_content_9\" for ONLINE_VIP"},
        {"content/tables/DailyGiftDataLoader/dailyGift.csv", "\n0,5,0", "\n77,1,7", "nobody knows this"},
        {"content/tables/ShopDataLoader/powerUpShop.csv", "\n4,1,1", "\n9,1,1",
         "nobody knows this: no text \"shop/item_name9"},
        {"content/tables/EventDataLoader/great_war_campaign_normal_pre.csv", "\n42,1,17,9", "",
         "expected 40 rows as in"},
        {"content/tables/TournamentDataLoader/hpBuffStat.csv", "\n0,8,", "\n20,8,", "a number of StatType"},
        {"content/tables/VipDataLoader/vipStats.csv", "\n1,0", "\n1,99", "a row of vipBuff.csv"},
        {"content/tables/ShopDataLoader/saleBundleCondition.csv", ",0,", ",9,", "a number of SaleBundleConditionType"},
        {"content/tables/ChallengeDataLoader/_challengeTextAsset.csv", "\n0,0,4", "\n0,77,4",
         "a number of ChallengeConditionType"},
        {"content/tables/TrialHeroDataLoader/trialHero.csv", "\n0,0,10,0,2,", "\n0,0,10,0,99,",
         "hero_id: expected at most"},
        {"content/tables/LanguageDataLoader/languageTextAsset.csv", "\nvi,", "\nvn,",
         "not in the order of LanguageType"},
        {"content/tables/FlashSaleCampaignDataLoader/winningOfferCondition.csv", "\n0,8,0", "\n0,88,0",
         "unlock_map_id: expected at most 40"},
        {waves, "2,,2," + number + ",0,1", "2,,2,340,0,1", "enemy_id: expected an enemy"},
        {"content/server.json", R"("items": [{"id": 0, "number": 20, "type": 0)",
         R"("items": [{"id": 99, "number": 20, "type": 7)", "no code brings Hero 99"},
        {"content/server.json", R"("reward_compensation": [0, 50, 0,)", R"("reward_compensation": [0, 50, 2,)",
         "reward_compensation: no code brings SaleBundle"},
    };
    for (const auto& mistake : mistakes) {
        std::string text = ReadFile(mistake.file);
        const size_t at = text.find(mistake.right);
        ASSERT_NE(at, text.npos) << mistake.right;
        std::ofstream(mistake.file) << text.replace(at, mistake.right.size(), mistake.wrong);
    }
    const std::string items = "content/tables/PowerUpDataLoader/powerUpItem/";
    std::filesystem::copy_file(items + "0.csv", items + "5.csv");
    const std::string skills = "content/tables/EnemyDataLoader/enemySkills/enemy", second = number + "_skill1.csv";
    std::filesystem::copy_file(skills + "2_skill0.csv", skills + second);  // the first skill has no table
    LocalStorage settings;
    Program program(MakeHeadlessRenderer(160, 90), "content");
    testing::internal::CaptureStdout();
    ContentCheck::RunAll();
    const std::string output = testing::internal::GetCapturedStdout();
    EXPECT_NE(output.find(items + "5.csv:1: "), output.npos) << output;
    EXPECT_NE(output.find(skills + second + ":1: "), output.npos) << output;
    for (const auto& mistake : mistakes) {
        const size_t what = output.find(mistake.message), line = output.rfind('\n', what) + 1;
        EXPECT_TRUE(what != output.npos &&
                    std::regex_search(output.substr(line, what - line), std::regex("^content/\\S+:\\d+: ")))
            << mistake.message << " in:\n"
            << output;
    }
}

class HalfRecipes : public Recipes {};

TEST_F(HalfRecipes, OneFaultIsReportedOnce) {
    const std::string skill = "content/tables/EnemyDataLoader/enemySkills/enemy2_skill0.csv";
    const std::string rows = ReadFile(skill);
    std::ofstream(skill) << rows.substr(0, rows.find('\n', rows.find('\n') + 1) + 1);
    LocalStorage settings;
    Program program(MakeHeadlessRenderer(160, 90), "content");
    testing::internal::CaptureStdout();
    ContentCheck::RunAll();
    const std::string output = testing::internal::GetCapturedStdout();
    EXPECT_NE(output.find(skill), output.npos) << output;
    EXPECT_EQ(output.find("enemies.xml"), output.npos) << "the enemies are there:\n" << output;
    EXPECT_EQ(output.find("enemy_id"), output.npos) << "and so are those in waves:\n" << output;
}

class ScreenRecipes : public Recipes {};

TEST_F(ScreenRecipes, AScreenRemembersItsValue) {
    LocalStorage settings;
    Program program(MakeHeadlessRenderer(640, 360), "content");
    AutoSaver& saver = Node::Make("Services").Add<AutoSaver>();
    PlayerProfile::Unload();
    ScreenStack::Instance().PopUp("TeaScene");
    EXPECT_EQ(PlayScript(program, "wait TeaScene\nrun 0.6\ntap Drink\nrun 0.3\ntap Drink\nexpect Cups 2\n"), "");
    saver.SaveMarked();
    EXPECT_NE(settings.GetString("tea", "").find("2"), std::string::npos);
}

TEST_F(ScreenRecipes, AButtonAppearsAfterItsMapAndOpensTheScreen) {
    LocalStorage settings;
    Program program(MakeHeadlessRenderer(640, 360), "content");
    LoadTables();
    PlayerProfile::Unload();
    Profile<TutorialData>().SkipMap(0);
    ScreenStack::Instance().OpenMain("WorldMap");
    EXPECT_NE(PlayScript(program, "wait WorldMap\nrun 1\ntap WorldMap/Tea\nwait TeaScene 2\n"), "");
    Profile<Progress>().GetMap(0)->stars = 3;
    LocalStorage::Get().SetInt("tut_hero_offer", 1);  // else the hero's offer would come first
    ScreenStack::Instance().ReopenMain();
    EXPECT_EQ(PlayScript(program, "run 1\ntap WorldMap/Tea\nwait TeaScene 5\n"), "");
}

TEST_F(ScreenRecipes, AQuestCountsAndPays) {
    LocalStorage settings;
    Program program(MakeHeadlessRenderer(640, 360), "content");
    LoadTables();
    PlayerProfile::Unload();
    QuestSet::ReloadAll();
    ScreenStack::Instance().PopUp("TeaScene");
    EXPECT_EQ(PlayScript(program, "wait TeaScene\nrun 0.6\ntap Drink\ntap Drink\ntap Drink\nexpect Cups 3\n"), "");
    QuestSet::CatchUpAll();
    const auto& quests = QuestLists::Get(QuestLists::LASTING).Quests();
    const auto tea = std::ranges::find_if(quests, [](const auto& quest) { return quest->Row().goal == "DRINK TEA"; });
    ASSERT_NE(tea, quests.end());
    EXPECT_EQ((*tea)->Text(), "Drink cups of tea: 3");
    const float gems = Profile<Money>().Gems();
    (*tea)->Claim("test", {});
    EXPECT_EQ(Profile<Money>().Gems(), gems + 5);
}

// Announces the event as the server does with the calendar's line.
TEST_F(ScreenRecipes, AnEventHasItsQuests) {
    LocalStorage settings;
    Program program(MakeHeadlessRenderer(640, 360), "content");
    LoadTables();
    PlayerProfile::Unload();
    GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
    std::smatch type;
    ASSERT_TRUE(std::regex_search(s_calendarLine, type, std::regex("\"types\": \\[(\\d+)\\]")));
    const int64_t now = GameClock::Instance().NowInSeconds();
    EventSchedule::ReplaceWith(R"([{"0":"first","1":)" + type[1].str() + R"(,"2":"","3":"","4":)" +
                               std::to_string(now - 60) + ",\"5\":" + std::to_string(now + 5 * GameClock::DAY_SECONDS) +
                               "}]");
    HubHooks::RefreshAll();
    BattleEvents::FinishGame.Raise(true);
    ScreenStack::Instance().AddScreen("EventScene");
    const float gems = Profile<Money>().Gems();
    EXPECT_EQ(PlayScript(program,
                         "wait EventScene\nrun 0.5\nexpect EventScene/Name Pancake Days\ntap Quest_0/Claim\n"
                         "wait RewardGiftPopupScene\n"),
              "");
    EXPECT_EQ(Profile<Money>().Gems(), gems + 5);
    EventSchedule::ReplaceWith("[]"), GameClock::Reset();
}
