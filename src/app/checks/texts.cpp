#include "base/content_check.h"

#include <filesystem>

// Missing translations are only reported as notes, since the game then shows English.
static const ContentCheck texts("texts", [](ContentCheck::Faults& faults) {
    const std::string folder = Ui::Get().painter.folder + "/texts";
    std::map<std::string, std::string> untranslated;  // languages by missing texts, since many lack the same
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        if (!entry.is_directory()) continue;
        const std::string language = entry.path().filename().string();
        Texts translated;
        translated.Load(folder, language);
        int missing = 0;
        std::string first;
        for (const std::string& fault : translated.Check())
            if (const size_t lacks = fault.find(" lacks "); lacks == fault.npos) faults.Add(fault);
            else if (++missing == 1) first = fault;
        if (missing > 1) first += " and " + std::to_string(missing - 1) + " more texts";
        if (missing > 0)
            untranslated[first.replace(first.find(language + " lacks "), language.size() + 7, "")] += " " + language;
    }
    for (const auto& [missing, languages] : untranslated) faults.AddNote(missing + ": not yet in" + languages);
});
