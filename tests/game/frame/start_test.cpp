#include "app/program.h"
#include "base/build_settings.h"
#include "base/local_storage.h"
#include "base/online/backup_client.h"
#include "base/types/language_type.h"
#include "design/table.h"
#include "design/texts/phrases.h"
#include "design/units/base_enemy_data.h"
#include "design/units/enemy_tables.h"
#include "features/menu/choose_file_save_scene.h"
#include "features/menu/main_menu_scene.h"
#include "picture/headless.h"
#include "player/money.h"
#include "player/player_settings.h"
#include "player/profile.h"
#include "player/saving/auto_saver.h"
#include "player/saving/cloud_copy.h"
#include "player/tutorial_data.h"
#include "screens/screen_stack.h"
#include "ui/button.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include <filesystem>
#include <fstream>

namespace {

struct FakeBackupClient : BackupClient {
    explicit FakeBackupClient(std::string text) : savedGame{std::move(text), "\"1\""} {}
    bool IsSignedIn() const override { return true; }
    bool IsOnline() const override { return true; }
    void Backup(const std::string&, const std::string&, const std::string&, const ReplyCallback&) override {}
    void Restore(const std::string&, const CopyCallback& reply) override {
        if (repliesAtOnce) reply(savedGame, 200);
        else pendingReply = reply;
    }
    SavedCopy savedGame;
    static inline bool repliesAtOnce = true;
    static inline CopyCallback pendingReply;
};

class Start : public testing::Test {
protected:
    explicit Start(const std::string& folder = "") : settings(folder) {
        Table::folder = CONTENT "/tables";
        PlayerProfile::Unload();
        CloudCopy::Reset();
        FakeBackupClient::repliesAtOnce = true;
        saver = &Node::Make("Services").Add<AutoSaver>();
    }
    ~Start() override {
        saver->DiscardMarked();
        BackupClient::SetInstance(nullptr);
    }
    Node* StartGame() {
        Instantiate(*program.world.templates.Get("Start"), nullptr);
        Run(1);
        return &ScreenStack::Instance().FindScreen("MainMenu")->GetNode();
    }
    void Run(float seconds) {
        for (float time = 0; time < seconds; time += 0.05f) program.RunFrame(0.05f);
    }
    void ExpectToContinueWith(const std::string& copy) {
        PlayerProfile::Instance().RestoreCloudCopy(copy);
        saver->SaveMarked();
        ScreenStack::Instance().ReopenMain();
        PlayerProfile::Unload();
        StartGame();
        ScreenStack::Instance().OpenMain("WorldMap");
        Run(0.5f);
        EXPECT_TRUE(ScreenStack::Instance().IsScreenActive("WorldMap"));
    }
    // A player with 5 gems on this device, and 777 in a cloud copy that is an hour newer. The game has just been
    // updated from a version that remembered only times.
    void PrepareConflict(bool hasPlayedHere, bool isFromElsewhere = true) {
        StartGame();
        Profile<Money>().SetGems(777);
        settings.SetString("time_last_saved", "7200");
        BackupClient::SetInstance(std::make_unique<FakeBackupClient>(PlayerProfile::Instance().MakeCloudCopy()));
        Profile<Money>().SetGems(5);
        Profile<Money>().SaveSoon();
        if (hasPlayedHere) Profile<TutorialData>().SkipMap(0);
        saver->SaveMarked();
        settings.SetString("time_last_saved", "3600");
        if (isFromElsewhere) settings.Delete("device_number");
        settings.Delete("known_copies/"), settings.Delete("last_played");
        CloudCopy::Reset();
        ScreenStack::Instance().ReopenMain();
    }
    LocalStorage settings;
    Program program{MakeHeadlessRenderer(320, 180), CONTENT};
    AutoSaver* saver;
};

struct StoredStart : Start {
    static inline const std::string folder = testing::TempDir() + "start_" + std::to_string(getpid()) + "/";
    StoredStart() : Start((std::filesystem::create_directories(folder), folder)) {}
    ~StoredStart() override { std::filesystem::remove_all(folder); }
    static std::string ReadFiles() {
        std::map<std::string, std::string> files;
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
            std::ifstream stream(file.path(), std::ios::binary);
            files[file.path().string()] = std::string(std::istreambuf_iterator<char>(stream), {});
        }
        std::string all;
        for (const auto& [name, content] : files) all += name + "\n" + content + "\n";
        return all;
    }
};

}  // namespace

TEST_F(Start, TheMenuLeadsToTheWorldMapAndNewPlayersToTheirFirstBattle) {
    for (const char* screen : {"GamePlay", "WorldMap"}) {
        Node* menu = StartGame();
        ASSERT_TRUE(menu->Find("Play")->IsActive());
        menu->Find("Play")->Get<Button>()->Click();
        Run(1);
        EXPECT_TRUE(ScreenStack::Instance().IsScreenActive(screen));
        Profile<TutorialData>().SkipMap(0);
        ScreenStack::Instance().OpenMain("MainMenu");
        Run(1);
    }
}

TEST_F(Start, NewsOpenOnceForExperiencedPlayers) {
    const auto opens = [&] {
        ScreenStack::Instance().ReopenMain();
        Run(1);
        const bool isOpen = ScreenStack::Instance().IsScreenOpen("NewsFeedScene");
        ScreenStack::Instance().BackToMain();
        Run(0.5f);
        return isOpen;
    };
    StartGame();
    EXPECT_FALSE(ScreenStack::Instance().IsScreenOpen("NewsFeedScene"));
    Profile<TutorialData>().SkipMap(0);
    saver->SaveMarked();
    EXPECT_FALSE(opens());
    settings.SetInt("count_newsfeed_check", 7);
    EXPECT_TRUE(opens());
    EXPECT_FALSE(opens());
    Profile<PlayerSettings>().SetLanguage(int(LanguageType::de));
    EXPECT_FALSE(opens()) << "the same in German";
    Profile<PlayerSettings>().SetLanguage(int(LanguageType::en));
}

TEST_F(Start, ShowsOnlyTheLinksOfThisEdition) {
    BuildSettings::Instance().feedbackLink = "https://valdric.example/feedback";
    const Node* links = StartGame()->Find("Links");
    EXPECT_TRUE(links->Find("Feedback")->IsActive());
    EXPECT_FALSE(links->Find("MoreGames")->IsActive());
    BuildSettings::Instance().feedbackLink.clear();
}

TEST_F(Start, ExplainsPrivacyWithoutAWebPage) {
    StartGame()->Find("Links")->Find("Privacy")->Get<Button>()->Click();
    Run(1);
    const Screen* popup = ScreenStack::Instance().Front();
    ASSERT_EQ(popup->GetNode().name, "NotifyRequireLargePopupScene");
    EXPECT_EQ(popup->GetNode().Find("Content")->Get<Text>()->ShownText(), Phrases::GetText("popup/privacy_text"));
}

TEST_F(StoredStart, BrokenTablesAreReportedAndLeaveTheSaveIntact) {
    namespace fs = std::filesystem;
    const fs::path tables = testing::TempDir() + "tables_" + std::to_string(getpid());
    fs::remove_all(tables);
    fs::copy(CONTENT "/tables", tables, fs::copy_options::recursive);
    std::string cut;
    std::getline(std::ifstream(tables / "EnemyDataLoader/enemy.csv"), cut);
    std::ofstream(tables / "EnemyDataLoader/enemy.csv") << cut << "\n";
    Table::folder = tables.string();
    settings.SetString("money", R"({"g":9})");
    settings.Flush();
    const std::string before = ReadFiles();

    Node* menu = StartGame();
    EXPECT_FALSE(menu->Find("Play")->IsActive());
    EXPECT_FALSE(menu->Find("Settings")->IsActive()) << "leads to gift codes, whose gifts could not be given";
    const std::string reason = menu->Find("Fault")->GetInChildren<Text>()->ShownText();
    EXPECT_NE(reason.find("EnemyDataLoader/enemy.csv"), std::string::npos) << reason;
    EXPECT_EQ(ReadFiles(), before);
    fs::remove_all(tables);
}

TEST_F(Start, NewPlayersGetTheirGameFromTheCloud) {
    PrepareConflict(false);
    Run(1);
    EXPECT_EQ(Profile<Money>().Gems(), 777);
    EXPECT_FALSE(ScreenStack::Instance().IsScreenOpen("ChooseFileSaveScene"));
}

// Older versions remembered no copies.
TEST_F(Start, AfterAnUpdateTheGameKnowsTheCopyThatItHasSent) {
    const struct {
        const char* received;  // when the server had this device's last copy, in seconds; the copy is from 7200
        bool isFromElsewhere, isAsked;
    } cases[] = {
        {"7201", false, false},
        {"7201", true, true},
        {"3600", false, true},  // the home folder was copied, or restored from an older backup
        {"", false, true},
    };
    for (const auto& [received, isFromElsewhere, isAsked] : cases) {
        SCOPED_TRACE(std::string(received) + (isFromElsewhere ? " from elsewhere" : ""));
        PrepareConflict(true, isFromElsewhere);
        settings.SetString("time_backup", received);
        Run(1);
        EXPECT_EQ(ScreenStack::Instance().IsScreenOpen("ChooseFileSaveScene"), isAsked);
    }
}

TEST_F(Start, PlayersWithProgressHereChooseBetweenTwoGames) {
    FakeBackupClient::repliesAtOnce = false;
    PrepareConflict(true);
    Run(2);
    FakeBackupClient::pendingReply(dynamic_cast<FakeBackupClient&>(BackupClient::Instance()).savedGame, 200);
    Run(0.5f);
    EXPECT_EQ(Profile<Money>().Gems(), 5);
    auto* choice = ScreenStack::Instance().FindScreen("ChooseFileSaveScene");
    ASSERT_TRUE(choice);
    const Node& panel = *choice->GetNode().Find("Panel");
    EXPECT_EQ(panel.Find("Device")->Find("GemNumber")->Get<Text>()->ShownText(), "5");
    EXPECT_EQ(panel.Find("Cloud")->Find("GemNumber")->Get<Text>()->ShownText(), "777");
    const std::string played = panel.Find("Device")->Find("Time")->Get<Text>()->ShownText();
    EXPECT_NE(played.find("1970"), std::string::npos) << played << ", though the player has only started the game";
    choice->As<ChooseFileSaveScene>()->OnClickBtnUseCloudData();
    Run(0.5f);
    EXPECT_EQ(Profile<Money>().Gems(), 777);
    EXPECT_FALSE(ScreenStack::Instance().IsScreenOpen("ChooseFileSaveScene"));
}

TEST_F(Start, TheQuestionReturnsUntilItIsAnswered) {
    const auto isAskedAtTheNextStart = [&] {
        Profile<Money>().SaveSoon();
        saver->SaveMarked();
        CloudCopy::Reset();
        ScreenStack::Instance().ReopenMain();
        Run(1);
        return ScreenStack::Instance().IsScreenOpen("ChooseFileSaveScene");
    };
    PrepareConflict(true);
    Run(1);
    ASSERT_TRUE(isAskedAtTheNextStart());
    ScreenStack::Instance().FindScreen("ChooseFileSaveScene")->GetNode().Find("KeepDevice")->Get<Button>()->Click();
    Run(0.5f);
    EXPECT_FALSE(isAskedAtTheNextStart());
    EXPECT_EQ(Profile<Money>().Gems(), 5);
}

TEST_F(Start, AbsurdTimesInACopyDoNoHarm) {
    StartGame();
    auto document = nlohmann::json::parse(PlayerProfile::Instance().MakeCloudCopy());
    for (const int64_t time : {INT64_MAX, INT64_MIN, int64_t(-1)}) {
        SCOPED_TRACE(time);
        document["11"]["00"] = document["da"]["4"] = document["cm"]["c"] = document["cm"]["u"] = time;
        ScreenStack::Instance().PopUp(NewerCloudSave{{document.dump()}});
        Run(0.5f);
        ExpectToContinueWith(document.dump());
    }
}

TEST_F(Start, AbsurdNumbersInACopyDoNoHarm) {
    StartGame();
    const auto document = nlohmann::json::parse(PlayerProfile::Instance().MakeCloudCopy());
    const std::function<void(nlohmann::json&, const nlohmann::json&)> spoil = [&](auto& part, const auto& number) {
        if (part.is_number()) part = number;
        if (part.is_structured())
            for (auto& member : part) spoil(member, number);
    };
    for (const int number : {1'500'000'000, -1}) {
        SCOPED_TRACE(number);
        auto spoilt = document;
        spoil(spoilt, number);
        ExpectToContinueWith(spoilt.dump());
    }
}

TEST_F(Start, LateAnswersChangeNothing) {
    FakeBackupClient::repliesAtOnce = false;
    PrepareConflict(false);
    Run(5);
    const Node& menu = ScreenStack::Instance().FindScreen("MainMenu")->GetNode();
    EXPECT_FALSE(menu.Find("Play")->IsActive());
    Run(6);
    EXPECT_TRUE(menu.Find("Play")->IsActive());
    FakeBackupClient::pendingReply({"{}", "\"2\""}, 200);
    Run(0.2f);
    EXPECT_EQ(Profile<Money>().Gems(), 5);
}

TEST_F(Start, TheMenuChangesTheLanguageOfEverything) {
    setenv("LANGUAGE", "it", 1);
    Instantiate(*program.world.templates.Get("Services"), nullptr);
    EXPECT_EQ(program.ui.texts.Language(), "it") << "the device's language, until the player chooses another one";
    const Node* menu = StartGame();
    menu->Find("Language")->Get<Button>()->Click();
    Run(0.5f);
    auto* languages = ScreenStack::Instance().FindScreen("SelectLanguageScene");
    ASSERT_TRUE(languages);
    languages->GetNode().Find("de")->Get<Button>()->Click();
    Run(0.5f);
    EXPECT_EQ(program.ui.texts.Language(), "de");
    EXPECT_EQ(settings.GetInt("language_local", -1), int(LanguageType::de));
    EXPECT_EQ(Tables::enemies[0]->displayName, program.ui.texts.Get("enemy/enemy_name0"));
}
