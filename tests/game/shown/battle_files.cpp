#include "battle_files.h"

#include "base/content_check.h"
#include "ids/bullet_id.h"
#include "ids/effect_id.h"
#include "picture/effect_table.h"
#include "picture/motion.h"
#include "picture/raster.h"
#include "picture/scene_assets.h"
#include "shown_recorder.h"

#include <filesystem>
#include <fstream>

using Names = ShownRecorder::Names;
using Files = std::map<std::string, Names>;

bool HasPicture(const EffectConfig* config) {
    return config && (!config->particles.empty() || !config->trailParticles.empty() ||
                      std::ranges::any_of(config->pictures, [](const std::string& one) { return !one.empty(); }));
}

static void AddEffects(Files& files) {
    const EffectTable& effects = SceneAssets::Get()->effects;
    const auto add = [&](const std::string& name, const EffectConfig* config) {
        if (HasPicture(config)) files["effects.xml: " + name] = {name};
    };
    for (const auto& effect : NamesOf(EffectId::Value()))
        add(ShownRecorder::NameOfEffect(effect.value), effects.FindEffect(effect.value));
    for (const auto& missile : NamesOf(BulletId::Value()))
        add(ShownRecorder::NameOfMissile(missile.value), effects.FindMissile(missile.value));
}

static void AddSounds(Files& files) {
    std::ifstream list(CONTENT "/sounds/sounds.tsv");
    for (std::string line; std::getline(list, line);) {
        const std::string variant = line.substr(0, line.find(".ogg"));
        if (!variant.starts_with("battle/") && !variant.starts_with("voices/")) continue;
        const size_t end = variant.find_last_not_of("0123456789");
        const std::string sound = variant[end] == '_' ? variant.substr(0, end) : variant;
        files["sounds.tsv: " + sound].merge(
            Names{ShownRecorder::NameOfSound(variant), ShownRecorder::NameOfSound(sound)});
    }
}

// A figure has the clips of its body plan and its own, or those of another figure. The latter replace the former.
static void AddClips(Files& files, const std::string& folder, const std::string& figureFolder) {
    const std::string path = CONTENT "/" + folder, start = folder + "/clips/";
    std::map<std::string, Names> clips;  // by file
    for (const std::string& file : ContentCheck::ListFiles(path + "/clips", ".xml"))
        for (const auto& motion : ReadMotions(file)) {
            const std::string name = std::filesystem::path(file).stem();
            clips[name].insert(motion->name);
            files[start + name + ".xml: " + motion->name];
        }

    for (const std::string& file : ContentCheck::ListFiles(path, ".svg")) {
        const std::string svg = ReadFile(file), figure = std::filesystem::path(file).stem();
        const auto attribute = [&](const std::string& name) {
            const size_t at = svg.find(" " + name + "=\""), from = at + name.size() + 3;
            return at == svg.npos ? "" : svg.substr(from, svg.find('"', from) - from);
        };
        const std::string body = attribute("data-body"), other = attribute("data-moves");
        const std::string& own = other.empty() ? figure : other;
        const auto add = [&](const std::string& source, const std::string& clip) {
            files[start + source + ".xml: " + clip].insert("motion " + figureFolder + "/" + figure + " " + clip);
        };
        for (const std::string& clip : clips[own]) add(own, clip);
        for (const std::string& clip : clips[body])
            if (!clips[own].contains(clip)) add(body, clip);
    }
}

Files ListBattleFiles() {
    Files files;
    AddEffects(files);
    AddSounds(files);
    AddClips(files, "figures", "Figures");
    AddClips(files, "towers", "Towers");
    return files;
}
