#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

// Templates are checked when they load, so this checks the text keys in code. Code may complete a key with a number, so
// each must begin an existing key.
TEST(Texts, CodeNamesOnlyKeysThatExist) {
    namespace fs = std::filesystem;
    std::set<std::string> keys, areas;
    for (const auto& file : fs::directory_iterator(CONTENT "/texts/en")) {
        const std::string area = file.path().stem().string();
        areas.insert(area);
        std::ifstream lines(file.path());
        for (std::string line; std::getline(lines, line);)
            if (line.find(" = ") != std::string::npos && line[0] != '#')
                keys.insert(area + "/" + line.substr(0, line.find(" = ")));
    }
    const std::regex literal("\"(([a-z_]+)/[A-Za-z0-9_]+)\"");
    int found = 0;
    for (const auto& file : fs::recursive_directory_iterator("src")) {
        if (file.path().extension() != ".cpp" && file.path().extension() != ".h") continue;
        std::stringstream text;
        text << std::ifstream(file.path()).rdbuf();
        const std::string code = text.str();
        for (std::sregex_iterator match(code.begin(), code.end(), literal), end; match != end; ++match) {
            const std::string key = (*match)[1];
            const bool isRequest = match->prefix().str().ends_with("SendGet(");
            if (!areas.contains((*match)[2]) || isRequest) continue;
            const auto next = keys.lower_bound(key);
            EXPECT_TRUE(next != keys.end() && next->starts_with(key)) << file.path() << ": " << key;
            ++found;
        }
    }
    EXPECT_GT(found, 20);
}
