#include "run.h"

#include "content_check.h"
#include "design_data/table.h"
#include "frame/lock_scene.h"
#include "launch.h"
#include "option.h"
#include "program.h"
#include "run_loop.h"
#include "settings/settings.h"
#include "ui/driver.h"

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
static const Option screen("--screen", "NAME", "opens this template", Open, Option::OPENS);

int Run(int count, char** words) {
    if (!Option::Read(count, words)) return 2;
    Launch& launch = Launch::Get();
    const std::string content = FindContent();
    if (content.empty()) {
        std::cerr << "valdric: there is no content/ here, nor beside the program\n";
        return 2;
    }
    Table::folder = content + "/tables";
    LockScene::file = content + "/settings.xml";
    std::optional<Settings> settings;  // outlives everything that stores something
    if (!s_checks) try {
            settings.emplace(launch.Data());
        } catch (const std::exception& error) {
            std::cerr << "valdric: " << error.what() << "\n";
            return 2;
        }
    RunLoop loop(content, launch.headless || s_checks);
    if (s_checks) return ContentCheck::RunAll() ? 1 : 0;
    Open("Services");
    if (!Option::IsOpeningAsked()) Open("Start");
    else if (!Option::Open()) return 2;
    if (launch.drive.empty()) return loop.Run(), 0;

    std::ifstream file;
    if (launch.drive != "-") {
        file.open(launch.drive);
        if (!file) {
            std::cerr << "valdric: cannot read " << launch.drive << "\n";
            return 2;
        }
    }
    struct Ended {};
    const auto frame = [&](float seconds) {
        if (!loop.Frame(seconds)) throw Ended();
    };
    try {
        Driver driver(frame, [&](const std::string& path) { return loop.Shot(path); });
        return driver.Run(launch.drive == "-" ? std::cin : file, std::cout) ? 0 : 1;
    } catch (Ended) {
        return 0;
    }
}
