#include "run.h"

#include "base/build_settings.h"
#include "base/content_check.h"
#include "base/files.h"
#include "base/game_clock.h"
#include "base/launch.h"
#include "base/online/game_client.h"
#include "base/option.h"
#include "base/settings.h"
#include "base/start_step.h"
#include "design/table.h"
#include "effect_recorder.h"
#include "features/worldmap/hub_hooks.h"
#include "run_loop.h"
#include "screens/screen_stack.h"
#include "ui/driver.h"

#include <filesystem>
#include <fstream>
#include <iostream>

static bool s_checks = false;
static const Option check("--check", "", "reads all content and names what is wrong with it",
                          [](const std::string&) { return s_checks = true; });

static bool Open(const std::string& name) {
    Node* found = World::Get().templates.Get(name);
    if (found) Instantiate(*found, nullptr);
    return found;
}

// An offer or event that is over, or has not begun, has little to show. Without the server's word nobody knows.
static bool IsClosed(const Screen* screen) {
    constexpr std::chrono::seconds kPatience(2);
    if (!screen || screen->Ended().empty()) return false;
    GameClient::DeliverAll(kPatience);
    HubHooks::RefreshDay();  // it may begin just now
    return GameClock::Instance().IsSyncedTimeWithServer() && !screen->Ended().empty();
}
static const Option screen(
    "--screen", "NAME", "opens this screen",
    [](const std::string& name) {
        const Node* found = World::Get().templates.Get(name);
        if (!found) return false;
        StartStep::RunAll();  // what the main menu does otherwise
        if (IsClosed(found->Get<Screen>())) throw std::runtime_error("--screen: " + name + " is not open now");
        ScreenStack::Instance().OpenMain(name);
        return true;
    },
    Option::OPENS);

// What main returns. The frames of a script are always as long, so that it ends the same each time.
static int Play(RunLoop& loop, std::istream& script, const std::function<bool(const std::string& file)>& shot) {
    struct Ended {};
    const auto frame = [&](float seconds) {
        if (!loop.Frame(seconds)) throw Ended();
    };
    try {
        return Driver(frame, shot).Run(script, std::cout, &std::cerr) ? 0 : 1;
    } catch (Ended) {
        return 0;
    }
}

// Somebody on a server wants to see something, too: pictures of the screen that he asked for, or of a battle.
static int PlayUnseen(RunLoop& loop, std::istream& script) {
    const std::string folder = Launch::Get().Data() + "pictures/";
    std::error_code exists;
    std::filesystem::create_directories(folder, exists);
    return Play(loop, script, [&](const std::string& name) {
        if (!loop.Shot(folder + name)) return false;
        std::cout << folder + name << std::endl;  // at once: it says how far the script is
        return true;
    });
}

// The battle that a script wins in the player's place. It has a saved game of its own, a new one each time, so that his
// stays as it is and the script always finds the same.
static void ChooseDemo() {
    Launch& launch = Launch::Get();
    launch.data = launch.Data() + "played_without_display";
    std::error_code isNew;
    std::filesystem::remove_all(launch.data, isNew);
    if (!launch.seed) launch.seed = 1;
    std::string option = "--battle", map = "1";
    char* words[] = {nullptr, option.data(), map.data()};
    Option::Read(3, words);
}

int Run(int count, char** words) {
    if (!Option::Read(count, words)) return 2;
    Launch& launch = Launch::Get();
    const auto refuse = [](const std::string& why) { return std::cerr << "valdric: " << why << "\n", 2; };
    const std::string content = FindContent();
    if (content.empty()) return refuse("there is no content/ here, nor beside the program");
    std::ifstream script(launch.drive);
    if (!script && !launch.drive.empty() && launch.drive != "-") return refuse("cannot read " + launch.drive);

    std::stringstream look("run 2\nshot 1.png\nrun 2\nshot 2.png\nrun 2\nshot 3.png\n");
    std::ifstream demo;
    const bool isUnseen = !s_checks && launch.drive.empty() && (launch.headless || !RunLoop::HasDisplay());
    if (isUnseen && !Option::IsOpeningAsked()) ChooseDemo(), demo.open(content + "/demo.txt");

    Table::folder = content + "/tables";
    BuildSettings::file = content + "/settings.xml";
    std::optional<Settings> settings;  // outlives everything that stores something
    try {
        if (!s_checks) {
            BuildSettings::Instance();  // a wrong setting of the build ends the start before a save is opened
            settings.emplace(launch.Data());
            Files::bundleFolder = launch.Data() + "bundles/";
            EffectRecorder::root = launch.Data();
        }
    } catch (const std::exception& error) {
        return refuse(error.what());
    }
    RunLoop loop(content, launch.headless || s_checks);
    if (s_checks) return ContentCheck::RunAll() ? 1 : 0;
    if (!launch.language.empty() && !Ui::Get().texts.SetLanguage(launch.language))
        return refuse("--language: cannot use \"" + launch.language + "\"");
    if (!loop.HasWindow() && !launch.headless)
        std::cout << "No display: the game plays by itself and takes pictures." << std::endl;
    Open("Services");
    try {
        if (!Option::IsOpeningAsked()) Open("Start");
        else if (!Option::Open()) return 2;
    } catch (const std::exception& error) {  // such as a table that cannot be read; "Start" tells the player himself
        return refuse(error.what());
    }
    if (!launch.drive.empty())
        return Play(loop, launch.drive == "-" ? std::cin : script,
                    [&](const std::string& file) { return loop.Shot(file); });
    if (!loop.HasWindow()) {
        launch.fast = true;
        return demo.is_open() ? PlayUnseen(loop, demo) : PlayUnseen(loop, look);
    }
    loop.Run();
    return 0;
}
