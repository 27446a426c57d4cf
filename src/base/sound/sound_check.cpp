#include "base/content_check.h"
#include "sound_bank.h"

#include <filesystem>
#include <fstream>
#include <regex>

// Many fields of templates and screens name sounds, so check every text that looks like a sound's name.
static const ContentCheck sounds("sounds", [](ContentCheck::Faults& faults) {
    const std::string& content = Ui::Get().painter.folder;
    SoundBank bank(content + "/sounds");
    for (const auto& file : bank.Files())
        if (!std::filesystem::exists(file->path)) faults.Add(content + "/sounds/sounds.tsv", "no " + file->path);

    const std::regex name(R"re(\b(battle|voices|home|ui|ambient|music)/\w+|\bsound="([A-Z_]+)")re");
    for (const char* folder : {"/templates", "/screens"})
        for (const auto& entry : std::filesystem::recursive_directory_iterator(content + folder)) {
            std::ifstream file(entry.path());
            std::string line;
            for (int number = 1; std::getline(file, line); ++number)
                for (std::sregex_iterator found(line.begin(), line.end(), name), end; found != end; ++found) {
                    std::string sound = (*found)[2].matched ? "ui/" + (*found)[2].str() : found->str();
                    for (char& letter : sound) letter = char(std::tolower(letter));
                    if (!bank.Has(sound))
                        faults.Add(entry.path().string() + ":" + std::to_string(number), "no sound " + sound);
                }
        }
});
