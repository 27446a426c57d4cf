#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>

namespace {
namespace fs = std::filesystem;

// The rooms of src/, from the top: each may use those before it. Files beside them may use all.
const std::vector<std::string> ROOMS = {"engine",
                                        "picture",
                                        "ui",
                                        "base",
                                        "design",
                                        "player",
                                        "battle",
                                        "battle/effects",
                                        "battle/units",
                                        "battle/statuses",
                                        "battle/missiles",
                                        "battle/enemies",
                                        "battle/towers",
                                        "battle/heroes",
                                        "battle/bosses",
                                        "battle/items",
                                        "battle/scenery",
                                        "battle/conduct",
                                        "screens",
                                        "hud",
                                        "features",
                                        "services",
                                        "app"};

size_t Floor(const std::string& path) {
    static const std::regex inRoom("(battle/[^/]+|[^/]+)/.*");
    std::smatch match;
    if (!std::regex_match(path, match, inRoom)) return ROOMS.size();
    const auto room = std::find(ROOMS.begin(), ROOMS.end(), match[1].str());
    EXPECT_TRUE(room != ROOMS.end()) << "src/" << path << " is in no room: src/README.md lists them";
    return size_t(room - ROOMS.begin());
}

// Whoever includes a neighbour need not name their folder.
std::string Included(const std::string& from, const std::string& name) {
    const std::string neighbour = (fs::path(from).parent_path() / name).lexically_normal().generic_string();
    return fs::exists("src/" + neighbour) ? neighbour : name;
}

// Each include, as "file -> included file", that leads to a room further down.
std::set<std::string> UpwardIncludes() {
    const std::regex include("^#include \"([^\"]+)\"");
    std::set<std::string> found;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator("src")) {
        const fs::path& file = entry.path();
        if (file.extension() != ".h" && file.extension() != ".cpp") continue;
        const std::string path = file.lexically_relative("src").generic_string();
        std::ifstream text(file);
        std::smatch match;
        for (std::string line; std::getline(text, line);) {
            if (!std::regex_search(line, match, include)) continue;
            const std::string other = Included(path, match[1]);
            if (fs::exists("src/" + other) && Floor(other) > Floor(path)) found.insert(path + " -> " + other);
        }
    }
    return found;
}
}  // namespace

TEST(Rooms, UseOnlyThoseBeforeThem) {
    for (const std::string& include : UpwardIncludes())
        ADD_FAILURE() << "src/" << include << ": leads to a room further down (src/README.md)";
}
