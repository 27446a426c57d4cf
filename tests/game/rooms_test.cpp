#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>

namespace {
// The rooms of src/, from the top: each may use those before it. Files beside them may use all.
const std::vector<std::string> ROOMS = {"engine", "picture", "ui",  "base",     "design",   "player",
                                        "battle", "screens", "hud", "features", "services", "app"};

size_t Floor(const std::string& path) {
    const size_t slash = path.find('/');
    if (slash == std::string::npos) return ROOMS.size();
    const auto room = std::find(ROOMS.begin(), ROOMS.end(), path.substr(0, slash));
    EXPECT_NE(room, ROOMS.end()) << "src/" << path << " is in no room: src/README.md lists them";
    return size_t(room - ROOMS.begin());
}

// Each include, as "file -> included file", that leads to a room further down.
std::set<std::string> UpwardIncludes() {
    namespace fs = std::filesystem;
    const std::regex include("^#include \"([^\"]+)\"");
    std::set<std::string> found;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator("src")) {
        const fs::path& file = entry.path();
        if (file.extension() != ".h" && file.extension() != ".cpp") continue;
        const std::string path = file.lexically_relative("src").generic_string();
        std::ifstream text(file);
        std::smatch match;
        for (std::string line; std::getline(text, line);)
            if (std::regex_search(line, match, include) && fs::exists("src/" + match[1].str()) &&
                Floor(match[1]) > Floor(path))
                found.insert(path + " -> " + match[1].str());
    }
    return found;
}
}  // namespace

TEST(Rooms, UseOnlyThoseBeforeThem) {
    for (const std::string& include : UpwardIncludes())
        ADD_FAILURE() << "src/" << include << ": leads to a room further down (src/README.md)";
}
