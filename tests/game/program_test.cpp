#include "crash_helpers.h"
#include "picture/raster.h"
#include "random_seeds.h"

#include <gtest/gtest.h>

#include <sys/wait.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <random>

// Starts the whole program as a player or an engineer does.
class ProgramTest : public testing::Test {
protected:
    void SetUp() override {
        folder =
            std::filesystem::temp_directory_path() /
            ("valdric_" + std::to_string(getpid()) + testing::UnitTest::GetInstance()->current_test_info()->name());
        std::filesystem::create_directories(folder);
    }
    void TearDown() override { std::filesystem::remove_all(folder); }

    std::string ProgramPath() const {  // the one built together with this test
        return std::filesystem::canonical("/proc/self/exe").parent_path().parent_path() / "valdric";
    }
    // Returns what the program prints; its error messages go to `errors`.
    std::string Run(const std::string& options, const std::string& script = "",
                    const std::string& workingFolder = ".") {
        std::ofstream(folder / "script") << script;
        FILE* pipe = popen(("cd '" + workingFolder + "' && " + timeoutCommand + " '" + ProgramPath() + "' --data '" +
                            (folder / "data").string() + "' --headless --fast " + options + " < '" +
                            (folder / "script").string() + "' 2> '" + (folder / "errors").string() + "'")
                               .c_str(),
                           "r");
        std::string output;
        for (char letter; fread(&letter, 1, 1, pipe) == 1;) output += letter;
        const int status = pclose(pipe);
        exitCode = WIFEXITED(status) ? WEXITSTATUS(status) : -1;
        errors = ReadFile((folder / "errors").string());
        return output;
    }

    // Links a folder of the game's content into the test's, except the entries in `but`, which the test writes itself.
    void LinkContent(const std::string& from, std::initializer_list<const char*> but) const {
        for (const auto& entry : std::filesystem::directory_iterator(CONTENT + from))
            if (const auto name = entry.path().filename(); std::ranges::count(but, name.string()) == 0)
                std::filesystem::create_symlink(std::filesystem::absolute(entry.path()),
                                                folder / ("content" + from) / name);
    }

    static std::vector<std::filesystem::path> FilesIn(const std::filesystem::path& folder) {
        std::vector<std::filesystem::path> files;
        if (std::filesystem::exists(folder))
            for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
                if (entry.is_regular_file()) files.push_back(entry.path());
        return files;
    }

    std::filesystem::path folder;
    std::string timeoutCommand;  // "timeout ...", for a program that is to be killed
    int exitCode = 0;
    std::string errors;
};

TEST_F(ProgramTest, PlaysAScriptAndEndsAtTheFirstLineThatFails) {
    const char* script = R"(wait MainMenu/Play 20
tap Settings
wait WorldMapSettingScene
run 0.5
tap WorldMapSettingScene/Music
print WorldMapSettingScene/Music
print WorldMapSettingScene/Title
tap WorldMapSettingScene/Close
gone WorldMapSettingScene
tap Nothing
print MainMenu/Play
)";
    EXPECT_EQ(Run("--drive -", script), "off\nSettings\n");
    EXPECT_EQ(exitCode, 1);
    EXPECT_NE(errors.find("line 10: tap Nothing: there is no Nothing\n"), std::string::npos) << errors;
    Run("--screen Nowhere");
    EXPECT_EQ(exitCode, 2);
    EXPECT_NE(errors.find("--screen: cannot use \"Nowhere\""), std::string::npos) << errors;
}

// The screen of an event opens only on its days, that of an offer only once the offer has been made.
TEST_F(ProgramTest, SaysThatAScreenIsNotOpen) {
    const std::string script = "wait HalloweenEventScene\nrun 0.5\n";
    EXPECT_EQ(Run("--date 2026-10-14 --screen HalloweenEventScene --drive -", script), "");
    EXPECT_EQ(exitCode, 0) << errors;
    for (const std::string screen : {"HalloweenEventScene", "OneTimeOfferScene", "FlashSaleConditionScene"}) {
        Run("--date 2026-11-30 --screen " + screen);
        EXPECT_EQ(exitCode, 2) << screen;
        EXPECT_NE(errors.find("--screen: " + screen + " is not open now"), std::string::npos) << errors;
    }
}

// Without a display the program plays a battle by itself. It must not touch the player's own saved game.
TEST_F(ProgramTest, WinsABattleByItselfWithoutADisplay) {
    std::istringstream output(Run("--language de"));
    EXPECT_EQ(exitCode, 0) << errors;
    int pictures = 0;
    for (std::string file; std::getline(output, file); ++pictures) EXPECT_TRUE(std::filesystem::exists(file)) << file;
    EXPECT_EQ(pictures, 3);
    for (const auto& entry : std::filesystem::directory_iterator(folder / "data"))
        EXPECT_EQ(entry.path().filename(), "played_without_display");
}

TEST_F(ProgramTest, SettingsTakeEffectAtOnceAndSurviveARestart) {
    const std::string look = R"(
print WorldMapSettingScene/Title
print WorldMapSettingScene/Music
print WorldMapSettingScene/Sound
print WorldMapSettingScene/Battery
print WorldMapSettingScene/Reminders
)";
    const std::string open = "wait MainMenu/Play 20\ntap Settings\nwait WorldMapSettingScene\nrun 0.5\n";
    const std::string output = "Einstellungen\noff\non\non\noff\n";
    EXPECT_EQ(Run("--drive -", open + R"(tap Music
tap Battery
tap Reminders
tap Quality/Simple
tap WorldMapSettingScene/Language
wait SelectLanguageScene
run 0.5
tap SelectLanguageScene/de
gone SelectLanguageScene
run 0.3)" + look),
              output)
        << errors;
    EXPECT_EQ(Run("--drive -", open + look + "tap Quality/Simple"), output);
    EXPECT_EQ(exitCode, 0) << errors;
}

TEST_F(ProgramTest, TheSameSeedAndScriptGiveTheSamePicture) {
    std::string pictures[2];
    for (std::string& picture : pictures) {
        const std::string file = (folder / "shot.png").string();
        std::filesystem::remove_all(folder / "data");
        EXPECT_EQ(Run("--seed 7 --drive -", "wait MainMenu/Play 20\nrun 1.5\nshot " + file + "\n"), "");
        EXPECT_EQ(exitCode, 0);
        picture = ReadFile(file);
    }
    EXPECT_GT(pictures[0].size(), 10000u);
    EXPECT_TRUE(pictures[0] == pictures[1]);
}

// No series of taps may end the game.
TEST_F(ProgramTest, RandomTapsDoNotEndTheGame) {
    RunRandomSeeds(1, [this](unsigned seed) {
        std::mt19937 random(seed);
        std::string script = "wait MainMenu/Play 20\n";
        for (int i = 0; i < (IsLongRun() ? 200 : 30); ++i)
            script += random() % 15 == 0
                          ? "back\n"
                          : "tap " + std::to_string(random() % 1280) + " " + std::to_string(random() % 720) +
                                "\nrun 0." + std::to_string(random() % 10) + "\n";
        Run("--seed " + std::to_string(seed) + " --drive -", script);
        EXPECT_EQ(exitCode, 0) << errors;
    });
}

// Plays the first evening again and again, kills the game at a random moment, in menus and battles, and damages one of
// its files. The next start must still show the progress that the player had already seen.
TEST_F(ProgramTest, RandomKillsAndDamageLoseNothingThatWasShown) {
    const std::string look = "print WorldMap/Gems\nprint WorldMap/Stars\n";
    std::ifstream file(TESTS "/scripts/first_evening.txt");
    std::string evening;
    for (std::string line; std::getline(file, line) && line != "# Map 2";) {
        evening += line + "\n";
        if (line.starts_with("wait WorldMap")) evening += look + "print WorldMap/Stars\n";  // the map may close at once
        if (line.starts_with("wait Map_")) evening += "run 2\n" + look + "run 0.4\nprint WorldMap/Stars\n";
        if (line.starts_with("wait RewardPopupScene")) evening += "run 4\nprint RewardPopupScene/Spoken\n";
    }
    const auto lines = [](const std::string& text) {
        std::istringstream stream(text);
        std::vector<std::string> all;
        for (std::string line; std::getline(stream, line);) all.push_back(line);
        return all;
    };
    // Each step of an undisturbed run prints four lines: gems, stars, a line that shows that these are old enough to be
    // saved, and the result that the player saw.
    constexpr size_t kLines = 4;
    const auto start = std::chrono::steady_clock::now();
    const std::vector<std::string> shown = lines(Run("--seed 3 --size 640x360 --drive -", evening));
    const std::chrono::duration<double> length = std::chrono::steady_clock::now() - start;
    ASSERT_EQ(exitCode, 0) << errors;
    ASSERT_GE(shown.size(), 2 * kLines - 1);

    RunRandomSeeds(3, [&](unsigned seed) {
        std::mt19937 random(seed);
        std::filesystem::remove_all(folder / "data");
        timeoutCommand = "timeout -s KILL " + std::to_string(length.count() * double(random() % 1000) / 1000 + 0.01);
        const size_t seen = lines(Run("--seed 3 --size 640x360 --drive -", evening)).size();
        timeoutCommand.clear();
        if (std::vector<std::filesystem::path> files = FilesIn(folder / "data"); !files.empty())
            DamageFile(files[random() % files.size()], random);
        const std::vector<std::string> found = lines(
            Run("--size 640x360 --drive -", "wait MainMenu/Play 20\nrun 0.5\ntap Play\nwait WorldMap 20\n" + look));
        ASSERT_EQ(exitCode, 0) << errors;
        ASSERT_EQ(found.size(), 2u);
        const auto isAt = [&](size_t state) {
            return state * kLines + 1 < shown.size() && found[0] == shown[state * kLines] &&
                   found[1] == shown[state * kLines + 1];
        };
        ASSERT_TRUE(isAt(seen / kLines) || isAt(seen / kLines + 1))
            << "after " << seen << " lines: " << found[0] << " " << found[1];
    });
}

TEST_F(ProgramTest, AFullDiskIsReportedAtOnceAndLosesNothing) {
    Run("--drive -", "wait MainMenu/Play 20\nrun 0.5\n");
    timeoutCommand = "trap '' XFSZ; ulimit -f 0;";  // no file can grow, as on a full disk
    EXPECT_EQ(Run("--drive -", "wait NotifyRequirePopupScene 20\n"), "");
    EXPECT_EQ(exitCode, 0);
    for (const auto& file : FilesIn(folder / "data"))
        EXPECT_EQ(file.string().find("damaged"), std::string::npos) << file;
}

TEST_F(ProgramTest, ABrokenTableEndsItWithAReason) {
    std::filesystem::create_directories(folder / "content/tables/EnemyDataLoader");
    LinkContent("", {"tables"});
    LinkContent("/tables", {"EnemyDataLoader"});
    std::ofstream(folder / "content/tables/EnemyDataLoader/enemy.csv") << "id,health\n0,many\n";
    for (const char* options : {"--battle 1 --drive -", "--screen WorldMap --drive -"}) {
        Run(options, "run 1\n", folder.string());
        EXPECT_EQ(exitCode, 2) << options;
        EXPECT_NE(errors.find("content/tables/EnemyDataLoader/enemy.csv:"), std::string::npos) << errors;
    }
}

TEST_F(ProgramTest, NamesFaultsOfItsContentWithFileAndLine) {
    std::filesystem::create_directories(folder / "content/templates");
    std::filesystem::create_directories(folder / "content/maps");
    LinkContent("", {"templates", "maps", "tables", "server.json"});
    LinkContent("/maps", {});
    std::filesystem::copy(CONTENT "/tables", folder / "content/tables", std::filesystem::copy_options::recursive);
    std::ofstream(folder / "content/templates/wrong.xml") << R"(<templates>
<object name="A"><Image colour="#ffffff"/></object>
<object name="B"><Image sprite="UI/nothing"/></object>
<object name="C"><Text key="popup/nothing"/></object>
<object name="D"><Nothing/></object>
<object name="E"><Button click="Nothing"/></object>
<object name="F"><Animator figure="Figures/orc" startClip="juggle"/></object>
<object name="G"><Button sound="NOTHING"/></object>
<object name="H"><HeroButton frameSprites="UI/slot, UI/nowhere"/></object>
<object name="I"><Animator figure="Figures/orc"><clip name="attack"><event time="-1"/></clip></Animator></object>
</templates>)";
    std::ofstream(folder / "content/server.json") << "{\n \"keys\": {\n";
    std::ofstream(folder / "content/tables/DailyFortuneDataLoader/dailyFortuneGift.csv")
        << "id,quantity,type,spin_rate\n0,5,0,14\n0,9,0,1\n";
    const auto edit = [&](const char* table, const std::string& right, const char* wrong) {
        const std::string path = (folder / "content/tables" / table).string();
        std::string text = ReadFile(path);
        std::ofstream(path) << text.replace(text.find(right), right.size(), wrong);
    };
    edit("TrialHeroDataLoader/trialHero.csv", ",3,0\n", ",3,99\n");
    edit("QuestDataLoader/quest.csv", "MAP,0\n", "MAP,99\n");
    edit("EventDataLoader/great_war_shop.csv", ",0,9\n", ",0,99\n");
    std::ofstream(folder / "content/maps/wrong.xml") << R"(<map width="24" height="14">
<road width="nan" points="0,0 1,0"/>
<road width="1" points="0,0 --1,0"/>
</map>)";
    const std::string output = Run("--check", "", folder.string());
    EXPECT_EQ(exitCode, 1);
    for (const char* fault :
         {"server.json:3", "maps/wrong.xml:2: width: expected numbers",
          "maps/wrong.xml:3: points: ", "tables/DailyFortuneDataLoader/dailyFortuneGift.csv:1: 2 gifts for a wheel",
          "tables/TrialHeroDataLoader/trialHero.csv:2: map_data_id: ", "tables/QuestDataLoader/quest.csv:2: victim: ",
          "tables/EventDataLoader/great_war_shop.csv:3: condition_value: "})
        EXPECT_NE(output.find(std::string("content/") + fault), std::string::npos) << fault << "\n" << output;
    for (const char* fault :
         {"2: Image has no field colour", "3: no sprite UI/nothing", "4: Text.key: cannot use",
          "5: no component class Nothing", "6: Button.click: cannot use", "7: F: Figures/orc has no",
          "8: no sound ui/nothing", "9: no picture UI/nowhere", "10: I: attack calls at -1 s"})
        EXPECT_NE(output.find(std::string("content/templates/wrong.xml:") + fault), std::string::npos) << fault << "\n"
                                                                                                       << output;
}
