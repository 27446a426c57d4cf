#include "picture/raster.h"
#include "player/sections.h"
#include "profile_fixture.h"

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

namespace {

// saved_names.txt lists the names of all values in players' saved games, each with its source file and member. The test
// adds new values by itself, and reports those whose name has changed: the next version would lose them.
constexpr const char* kList = TESTS "/game/profile/saved_names.txt";

struct SavedValue {
    std::string file, name, member;
    auto operator<=>(const SavedValue&) const = default;
};

std::set<SavedValue> ReadList() {
    std::set<SavedValue> values;
    std::ifstream list(kList);
    for (SavedValue value; list >> value.file >> value.name && std::getline(list >> std::ws, value.member);)
        values.insert(value);
    return values;
}

// Reads the source code, since a saved game does not tell which member a value belongs to.
void FindMembers(const std::filesystem::path& file, std::set<SavedValue>& values) {
    static const std::regex saved(R"re(\bsaved(?:\.WriteOnly)?\("(\w+)",\s+(.+?)\)\s*[,;])re");
    const std::string text = ReadFile(file), name = file.lexically_relative("src").replace_extension();
    for (std::sregex_iterator found(text.begin(), text.end(), saved), end; found != end; ++found)
        values.insert({name, (*found)[1], (*found)[2]});
}

std::set<SavedValue> FindValues() {
    std::set<SavedValue> values;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("src"))
        if (entry.path().extension() == ".h" || entry.path().extension() == ".cpp") FindMembers(entry, values);
    for (const auto& section : MakeSections())
        if (!section->key.empty()) values.insert({"profile", section->key, "section"});
    const json copy = json::parse(PlayerProfile::Instance().MakeCloudCopy());
    const std::pair<const char*, const json*> parts[] = {
        {"cloud", &copy}, {"event", &copy["eventDataDic"]}, {"shop", &copy["sh"]}};
    for (const auto& [part, names] : parts)
        for (const auto& [name, value] : names->items()) values.insert({"profile", name, part});
    return values;
}

}  // namespace

TEST_F(Profiles, SavedValuesKeepTheirNames) {
    const std::set<SavedValue> listed = ReadList(), found = FindValues();
    std::vector<SavedValue> fresh;
    std::ranges::set_difference(found, listed, std::back_inserter(fresh));
    for (const SavedValue& old : listed) {
        const auto isSame = [&old](auto part) {
            return [&old, part](const SavedValue& value) { return value.file == old.file && value.*part == old.*part; };
        };
        const bool isFileRenamed = std::ranges::none_of(found, isSame(&SavedValue::file));
        if (found.contains(old) || isFileRenamed) continue;
        const auto moved = std::ranges::find_if(fresh, isSame(&SavedValue::member));
        const bool isMemberRenamed = std::ranges::any_of(fresh, isSame(&SavedValue::name));
        if (moved != fresh.end())
            ADD_FAILURE() << old.file << ": " << old.member << " was saved as " << old.name << ", now as "
                          << moved->name;
        else if (!isMemberRenamed)
            ADD_FAILURE() << old.file << ": " << old.member << " is not saved as " << old.name << " any more";
    }
    ASSERT_FALSE(HasFailure()) << "Players would lose these values. If they may, delete the lines from " << kList;
    if (listed == found) return;
    std::ofstream list(kList);
    for (const auto& [file, name, member] : found) list << file << " " << name << " " << member << "\n";
    for (const auto& [file, name, member] : fresh)
        ADD_FAILURE() << file << ": " << member << " is now saved as " << name << ". Commit " << kList;
}
