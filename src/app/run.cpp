#include "run.h"

#include "base/content_check.h"
#include "base/game_utils.h"
#include "base/launch.h"
#include "base/lock_scene.h"
#include "base/option.h"
#include "base/settings.h"
#include "base/start_step.h"
#include "design/table.h"
#include "run_loop.h"
#include "screen_shot_movie.h"
#include "screens/ss_scene_manager.h"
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
static const Option screen(
    "--screen", "NAME", "opens this screen",
    [](const std::string& name) {
        StartStep::RunAll();  // what the main menu does otherwise
        SSSceneManager::Instance().Screen(name);
        return World::Get().templates.Get(name) != nullptr;
    },
    Option::OPENS);

// What main returns. The frames of a script are always as long, so that it ends the same each time.
static int Play(RunLoop& loop, std::istream& script) {
    struct Ended {};
    const auto frame = [&](float seconds) {
        if (!loop.Frame(seconds)) throw Ended();
    };
    try {
        Driver driver(frame, [&](const std::string& file) { return loop.Shot(file); });
        return driver.Run(script, std::cout, &std::cerr) ? 0 : 1;
    } catch (Ended) {
        return 0;
    }
}

// Somebody on a server wants to see something, too.
static int PlayUnseen(RunLoop& loop) {
    const std::string folder = Launch::Get().Data() + "pictures";
    std::error_code exists;
    std::filesystem::create_directories(folder, exists);
    std::stringstream script;
    std::string files;
    for (const char* name : {"1", "2", "3"}) {
        const std::string file = folder + "/" + name + ".png";
        script << "run 2\nshot " << file << "\n";
        files += file + "\n";
    }
    const int result = Play(loop, script);
    if (result == 0) std::cout << files;
    return result;
}

int Run(int count, char** words) {
    if (!Option::Read(count, words)) return 2;
    Launch& launch = Launch::Get();
    const auto refuse = [](const std::string& why) { return std::cerr << "valdric: " << why << "\n", 2; };
    const std::string content = FindContent();
    if (content.empty()) return refuse("there is no content/ here, nor beside the program");
    std::ifstream script(launch.drive);
    if (!script && !launch.drive.empty() && launch.drive != "-") return refuse("cannot read " + launch.drive);

    Table::folder = content + "/tables";
    LockScene::file = content + "/settings.xml";
    std::optional<Settings> settings;  // outlives everything that stores something
    try {
        if (!s_checks) {
            LockScene::Instance();  // a wrong setting of the build ends the start before a save is opened
            settings.emplace(launch.Data());
            GameUtils::bundleFolder = launch.Data() + "bundles/";
            ScreenShotMovie::root = launch.Data();
        }
    } catch (const std::exception& error) {
        return refuse(error.what());
    }
    RunLoop loop(content, launch.headless || s_checks);
    if (s_checks) return ContentCheck::RunAll() ? 1 : 0;
    if (!loop.HasWindow() && !launch.headless) std::cout << "No display: playing without a window." << std::endl;
    Open("Services");
    if (!Option::IsOpeningAsked()) Open("Start");
    else if (!Option::Open()) return 2;
    if (!launch.drive.empty()) return Play(loop, launch.drive == "-" ? std::cin : script);
    if (!loop.HasWindow()) {
        launch.fast = true;
        return PlayUnseen(loop);
    }
    loop.Run();
    return 0;
}
