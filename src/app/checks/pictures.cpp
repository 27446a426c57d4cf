#include "base/content_check.h"
#include "ids/effect_id.h"
#include "picture/map_layout.h"
#include "picture/motion.h"
#include "picture/raster.h"
#include "picture/scene_assets.h"

#include <filesystem>

// Checks that every picture can be read and every figure can be built, and that effects and maps refer only to
// pictures, particles and templates that exist.

using Faults = ContentCheck::Faults;

static const ContentCheck pictures("pictures", [](Faults& faults) {
    for (const std::string& file : ContentCheck::ListFiles(Ui::Get().painter.folder, ".svg"))
        if (SvgSize(ReadFile(file)).x <= 0) faults.Add(file, "no SVG picture with a viewBox");
});

static const ContentCheck figures("figures", [](Faults& faults) {
    const std::string& content = Ui::Get().painter.folder;
    std::vector<std::string> names;
    for (const char* folder : {"/figures", "/towers", "/effects"})
        for (const std::string& file : ContentCheck::ListFiles(content + folder, ".svg"))
            if (!file.starts_with(content + "/effects/bits/") && !file.starts_with(content + "/figures/looks/"))
                names.push_back(file.substr(content.size() + 1, file.size() - content.size() - 5));
    SceneAssets& assets = *SceneAssets::Get();
    assets.PreloadFigures(names);
    for (const std::string& name : names)
        if (!assets.FindFigure(name)) faults.Add(content + "/" + name + ".svg", "no figure can be made of it");
});

static const ContentCheck effects("effects", [](Faults& faults) {
    const std::string folder = Ui::Get().painter.folder + "/effects/";
    const auto check = [&](const std::string& file, const char* attribute, const char* kind, const auto& isThere) {
        const std::string text = ReadFile(folder + file), start = std::string(" ") + attribute + "=\"";
        for (size_t at = text.find(start); at != text.npos; at = text.find(start, at + 1)) {
            const size_t from = at + start.size();
            for (const std::string& word : SplitWords(text.substr(from, text.find('"', from) - from)))
                if (!isThere(word))
                    faults.Add(
                        folder + file + ":" + std::to_string(1 + std::count(text.begin(), text.begin() + at, '\n')),
                        std::string("no ") + kind + " " + word);
        }
    };
    const auto isDrawn = [&](const std::string& word) {
        return word == "none" || !ReadFile(folder + word + ".svg").empty();
    };
    const auto isRecipe = [](const std::string& word) {
        return SceneAssets::Get()->effects.FindParticles(word) != nullptr;
    };
    check("effects.xml", "show", "picture", isDrawn);
    check("effects.xml", "bits", "recipe", isRecipe);
    check("effects.xml", "trail", "recipe", isRecipe);
    check("effects.xml", "hit", "effect", [](const std::string& word) {
        return std::ranges::any_of(NamesOf(EffectId::Value()), [&](const auto& entry) { return entry.name == word; });
    });
    check("particles.xml", "picture", "picture", [&](const std::string& word) { return isDrawn("bits/" + word); });
});

static const ContentCheck maps("maps", [](Faults& faults) {
    const std::string folder = Ui::Get().painter.folder + "/maps";
    for (const std::string& file : ContentCheck::ListFiles(folder, ".xml")) {
        if (std::filesystem::path(file).parent_path() != folder) continue;
        MapLayout map(folder, std::filesystem::path(file).stem().string());
        if (map.roads.empty()) faults.Add(file, "no road");
        for (const MapLayout::Item& mark : map.markers)
            if (mark.picture != "hero" && !World::Get().templates.Has("Environments/" + mark.picture))
                faults.Add(ContentCheck::FindLocation(file, "\"" + mark.picture + "\""),
                           "no template Environments/" + mark.picture);
        map.Generate();
        for (const MapLayout::Items* items : {&map.flatItems, &map.standingItems, &map.smallItems, &map.trees})
            for (const MapLayout::Item& item : *items)
                if (!std::filesystem::exists(map.pictureFolder + item.picture + ".svg") &&
                    !std::filesystem::exists(map.commonPictureFolder + item.picture + ".svg"))
                    faults.Add(ContentCheck::FindLocation(file, "\"" + item.picture + "\""),
                               "no picture " + item.picture);
    }
});
