#include "base/content_check.h"
#include "picture/raster.h"

#include <filesystem>
#include <regex>
#include <set>
#include <sstream>

// Checks that each translated text has the same placeholders as the English one. Missing translations are only reported
// as notes, since the game then shows English.

static std::set<std::string> PlaceholdersIn(const std::string& text) {
    static const std::regex place(R"re(\{[^}]*\}?|\})re");
    return {std::sregex_token_iterator(text.begin(), text.end(), place), {}};
}

static const ContentCheck texts("texts", [](ContentCheck::Faults& faults) {
    const std::string folder = Ui::Get().painter.folder + "/texts";
    Texts english;
    english.Load(folder, "en");
    std::map<std::string, std::string> untranslated;  // languages by missing texts, since many lack the same
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        if (!entry.is_directory()) continue;
        Texts translated;
        translated.Load(folder, entry.path().filename().string());
        int missing = 0;
        std::string first;
        for (const std::string& fault : translated.Check())
            if (const size_t lacks = fault.find(" lacks "); lacks == fault.npos) faults.Add(fault);
            else if (++missing == 1) first = fault;
        if (missing > 1) first += " and " + std::to_string(missing - 1) + " more texts";
        const std::string language = entry.path().filename().string();
        if (missing > 0)
            untranslated[first.replace(first.find(language + " lacks "), language.size() + 7, "")] += " " + language;
        for (const std::string& file : ContentCheck::ListFiles(entry.path().string(), ".txt")) {
            const std::string area = std::filesystem::path(file).stem().string();
            if (area == "glossary") continue;
            std::istringstream lines(ReadFile(file));
            int number = 1;
            for (std::string line; std::getline(lines, line); ++number) {
                const size_t sign = line.find(" = ");
                if (line.starts_with('#') || sign == line.npos) continue;
                const std::string key = (area == "no_area" ? "" : area + "/") + line.substr(0, sign);
                const std::string place = file + ":" + std::to_string(number);
                if (!english.Has(key)) faults.Add(place, "no English " + key);
                else if (PlaceholdersIn(translated.Get(key)) != PlaceholdersIn(english.Get(key)))
                    faults.Add(place, key + " holds other values than in English");
            }
        }
    }
    for (const auto& [missing, languages] : untranslated) faults.AddNote(missing + ": not yet in" + languages);
});
