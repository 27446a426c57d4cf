#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>

namespace {
namespace fs = std::filesystem;

// The layers of src/, as in src/README.md: each may include only those before it, and files directly in src/ all.
const std::vector<std::string> LAYERS = {"engine",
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
                                         "battle/rules",
                                         "screens",
                                         "hud",
                                         "features",
                                         "services",
                                         "app"};

size_t LayerIndex(const std::string& path) {
    static const std::regex inLayer("(battle/[^/]+|[^/]+)/.*");
    std::smatch match;
    if (!std::regex_match(path, match, inLayer)) return LAYERS.size();
    const auto layer = std::find(LAYERS.begin(), LAYERS.end(), match[1].str());
    EXPECT_TRUE(layer != LAYERS.end()) << "src/" << path << " is in no layer: src/README.md lists them";
    return size_t(layer - LAYERS.begin());
}

// Completes the path of an include that names a file in the same folder.
std::string ResolveInclude(const std::string& from, const std::string& name) {
    const std::string neighbour = (fs::path(from).parent_path() / name).lexically_normal().generic_string();
    return fs::exists("src/" + neighbour) ? neighbour : name;
}

std::vector<fs::path> SourcesIn(const char* folder) {
    std::vector<fs::path> files;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder))
        if (entry.path().extension() == ".h" || entry.path().extension() == ".cpp") files.push_back(entry.path());
    return files;
}

// Returns the includes of later layers, each as "file -> included file".
std::set<std::string> UpwardIncludes() {
    const std::regex include("^#include \"([^\"]+)\"");
    std::set<std::string> found;
    for (const fs::path& file : SourcesIn("src")) {
        const std::string path = file.lexically_relative("src").generic_string();
        std::ifstream text(file);
        std::smatch match;
        for (std::string line; std::getline(text, line);) {
            if (!std::regex_search(line, match, include)) continue;
            const std::string other = ResolveInclude(path, match[1]);
            if (fs::exists("src/" + other) && LayerIndex(other) > LayerIndex(path)) found.insert(path + " -> " + other);
        }
    }
    return found;
}
}  // namespace

TEST(Rooms, IncludeOnlyEarlierLayers) {
    for (const std::string& include : UpwardIncludes())
        ADD_FAILURE() << "src/" << include << ": includes a later layer (src/README.md)";
}

// The linker merges types of the same name, so one could run the other's functions. Types in an unnamed namespace
// belong to their file alone.
TEST(Types, HaveUniqueNames) {
    const std::regex type("(?:static )?(?:struct|class) (\\w+)(?: .*)?");
    std::map<std::string, fs::path> places;
    for (const char* folder : {"src", "tests/game"})
        for (const fs::path& file : SourcesIn(folder)) {
            std::ifstream text(file);
            std::smatch match;
            bool isInNamespace = false;
            for (std::string line; std::getline(text, line);) {
                if (line.starts_with("namespace ") && line.ends_with("{")) isInNamespace = true;
                if (line.starts_with("}  // namespace")) isInNamespace = false;
                if (isInNamespace || !std::regex_match(line, match, type)) continue;
                const fs::path& first = places.emplace(match[1], file).first->second;
                EXPECT_EQ(first, file) << "both have a " << match[1];
            }
        }
}
