#include "battle_files.h"

#include "base/content_check.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/motion.h"
#include "picture/raster.h"
#include "picture/scene_assets.h"
#include "promises.h"

#include <filesystem>
#include <fstream>

using Names = std::set<std::string, std::less<>>;
using Files = std::map<std::string, Names>;

static void AddEffects(Files& files) {
    const EffectTable& effects = SceneAssets::Get()->effects;
    const auto add = [&](const std::string& name, const EffectConfig* config) {
        if (Promises::IsVisible(config)) files["effects.xml: " + name] = {name};
    };
    for (const auto& [name, id] : NamesOf(EffectId::Value()))
        add(std::string("effect ") + name, effects.FindEffect(id));
    for (const auto& [name, id] : NamesOf(BulletId::Value()))
        add(std::string("missile ") + name, effects.FindMissile(id));
}

static void AddSounds(Files& files) {
    std::ifstream list(CONTENT "/sounds/sounds.tsv");
    for (std::string line; std::getline(list, line);) {
        const std::string variant = line.substr(0, line.find(".ogg"));
        if (!variant.starts_with("battle/") && !variant.starts_with("voices/")) continue;
        const size_t end = variant.find_last_not_of("0123456789");
        const std::string name = variant[end] == '_' ? variant.substr(0, end) : variant;
        files["sounds.tsv: " + name].insert({"sound " + variant, "sound " + name});
    }
}

// A figure has the clips of its body plan, and its own or those of another figure, which replace them.
static void AddClips(Files& files, const std::string& folder) {
    std::map<std::string, Names> clips;  // by file
    for (const std::string& path : ContentCheck::ListFiles(CONTENT "/" + folder + "/clips", ".xml"))
        for (const auto& motion : ReadMotions(path)) clips[std::filesystem::path(path).stem()].insert(motion->name);
    for (const auto& [file, names] : clips)
        for (const std::string& clip : names) files[folder + "/clips/" + file + ".xml: " + clip];

    for (const std::string& path : ContentCheck::ListFiles(CONTENT "/" + folder, ".svg")) {
        const std::string figure = std::filesystem::path(path).stem(), svg = ReadFile(path);
        const auto attribute = [&](const std::string& name) {
            const size_t at = svg.find(" " + name + "=\"");
            const size_t from = at + name.size() + 3;
            return at == svg.npos ? "" : svg.substr(from, svg.find('"', from) - from);
        };
        const std::string moves = attribute("data-moves"), own = moves.empty() ? figure : moves,
                          body = attribute("data-body");
        const std::string shown =
            "motion " + std::string(1, char(std::toupper(folder[0]))) + folder.substr(1) + "/" + figure + " ";
        for (const std::string& clip : clips[own])
            files[folder + "/clips/" + own + ".xml: " + clip].insert(shown + clip);
        for (const std::string& clip : clips[body])
            if (!clips[own].contains(clip)) files[folder + "/clips/" + body + ".xml: " + clip].insert(shown + clip);
    }
}

Files ListBattleFiles() {
    Files files;
    AddEffects(files);
    AddSounds(files);
    AddClips(files, "figures");
    AddClips(files, "towers");
    return files;
}
