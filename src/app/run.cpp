#include "run.h"

#include "base/build_settings.h"
#include "base/content_check.h"
#include "base/files.h"
#include "base/game_clock.h"
#include "base/launch_options.h"
#include "base/local_storage.h"
#include "base/online/game_client.h"
#include "base/option.h"
#include "base/start_step.h"
#include "design/table.h"
#include "effect_recorder.h"
#include "features/worldmap/hub_hooks.h"
#include "run_loop.h"
#include "screens/screen_stack.h"
#include "ui/script_runner.h"

#include <filesystem>
#include <fstream>
#include <iostream>

static bool s_isCheckOnly = false;
static const Option check("--check", "", "reads all content and names what is wrong with it",
                          [](const std::string&) { return s_isCheckOnly = true; });

static bool OpenTemplate(const std::string& name) {
    Node* found = World::Get().templates.Get(name);
    if (found) Instantiate(*found, nullptr);
    return found;
}

// Whether the screen belongs to an offer or event that is not open now. False if the server's time is still unknown
// after two seconds.
static bool IsExpired(const Screen* screen) {
    constexpr std::chrono::seconds kTimeout(2);
    if (!screen || screen->ExpiredMessage().empty()) return false;
    GameClient::WaitForReplies(kTimeout);
    HubHooks::RefreshAll();  // an event may have begun in the meantime
    return GameClock::Instance().IsSynced() && !screen->ExpiredMessage().empty();
}
static const Option screen(
    "--screen", "NAME", "opens this screen",
    [](const std::string& name) {
        const Node* found = World::Get().templates.Get(name);
        if (!found) return false;
        StartStep::RunAll();  // normally done by the main menu
        if (IsExpired(found->Get<Screen>())) throw std::runtime_error("--screen: " + name + " is not open now");
        ScreenStack::Instance().OpenMain(name);
        return true;
    },
    Option::DEFERRED);

// Returns the exit code. All frames of a script have the same length, so that it always ends the same way.
static int RunScript(RunLoop& loop, std::istream& script, const std::function<bool(const std::string& file)>& shot) {
    struct Ended {};
    const auto frame = [&](float seconds) {
        if (!loop.RunFrame(seconds)) throw Ended();
    };
    try {
        return ScriptRunner(frame, shot).Run(script, std::cout, &std::cerr) ? 0 : 1;
    } catch (Ended) {
        return 0;
    }
}

// Runs a script without a window and saves its screenshots to the pictures folder.
static int RunScriptHeadless(RunLoop& loop, std::istream& script) {
    const std::string folder = LaunchOptions::Get().DataFolder() + "pictures/";
    std::error_code ignored;
    std::filesystem::create_directories(folder, ignored);
    return RunScript(loop, script, [&](const std::string& name) {
        if (!loop.SaveScreenshot(folder + name)) return false;
        std::cout << folder + name << std::endl;  // flushed, to show the script's progress
        return true;
    });
}

// Sets up the battle that content/demo.txt plays when there is no window. Uses an empty data folder, so that the
// player's own data stays untouched and the script always finds the same state.
static void SetUpDemo() {
    LaunchOptions& launch = LaunchOptions::Get();
    launch.dataOption = launch.DataFolder() + "played_without_display";
    std::error_code ignored;
    std::filesystem::remove_all(launch.dataOption, ignored);
    if (!launch.seed) launch.seed = 1;
    std::string option = "--battle", map = "1";
    char* arguments[] = {nullptr, option.data(), map.data()};
    Option::ParseCommandLine(3, arguments);
}

int Run(int argc, char** argv) {
    if (!Option::ParseCommandLine(argc, argv)) return 2;
    LaunchOptions& launch = LaunchOptions::Get();
    const auto fail = [](const std::string& why) {
        std::cerr << "valdric: " << why << "\n";
        return 2;
    };
    const std::string content = FindContentFolder();
    if (content.empty()) return fail("there is no content/ here, nor beside the program");
    std::ifstream script(launch.tapScript);
    if (!script && !launch.tapScript.empty() && launch.tapScript != "-") return fail("cannot read " + launch.tapScript);

    std::stringstream threePictures("run 2\nshot 1.png\nrun 2\nshot 2.png\nrun 2\nshot 3.png\n");
    std::ifstream demo;
    const bool hasNoWindow = !s_isCheckOnly && launch.tapScript.empty() && (launch.headless || !RunLoop::HasDisplay());
    if (hasNoWindow && !Option::HasDeferred()) {
        SetUpDemo();
        demo.open(content + "/demo.txt");
    }

    Table::folder = content + "/tables";
    BuildSettings::file = content + "/settings.xml";
    std::optional<LocalStorage> settings;  // declared before `loop`, whose destructor still stores data
    try {
        if (!s_isCheckOnly) {
            BuildSettings::Instance();  // reports invalid build settings before a save file is opened
            settings.emplace(launch.DataFolder());
            Files::bundleFolder = launch.DataFolder() + "bundles/";
            EffectRecorder::outputRoot = launch.DataFolder();
        }
    } catch (const std::exception& error) {
        return fail(error.what());
    }
    RunLoop loop(content, launch.headless || s_isCheckOnly);
    if (s_isCheckOnly) return ContentCheck::RunAll() ? 1 : 0;
    if (!launch.language.empty() && !Ui::Get().texts.SetLanguage(launch.language))
        return fail("--language: cannot use \"" + launch.language + "\"");
    if (!loop.HasWindow() && !launch.headless)
        std::cout << "No display: the game plays by itself and takes pictures." << std::endl;
    OpenTemplate("Services");
    try {
        if (!Option::HasDeferred()) OpenTemplate("Start");
        else if (!Option::RunDeferred()) return 2;
    } catch (const std::exception& error) {  // from a deferred option; the main menu shows its own errors
        return fail(error.what());
    }
    if (!launch.tapScript.empty())
        return RunScript(loop, launch.tapScript == "-" ? std::cin : script,
                         [&](const std::string& file) { return loop.SaveScreenshot(file); });
    if (!loop.HasWindow()) {
        launch.fast = true;
        return demo.is_open() ? RunScriptHeadless(loop, demo) : RunScriptHeadless(loop, threePictures);
    }
    loop.Run();
    return 0;
}
