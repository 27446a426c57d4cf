#include "base/content_check.h"
#include "picture/animator.h"
#include "picture/motion.h"
#include "picture/raster.h"
#include "picture/scene_assets.h"
#include "screens/screen.h"
#include "ui/button.h"

#include <pugixml.hpp>

#include <fstream>
#include <regex>
#include <set>

// Checks that everything named in templates exists: classes, fields, operations, texts, pictures and clips. A running
// game would find a missing picture or clip only when it is shown.

using Faults = ContentCheck::Faults;

// Checks the attributes that name pictures, and all other texts that look like a picture path. These may also name a
// template.
static void CheckPictures(const std::string& file, Faults& faults) {
    static const std::regex named(R"re(\b(sprite|lowSprite|icon|figure|picture|base)="([^"@][^"]*)"|)re"
                                  R"re(\b(?:UI|Icons|World|Figures|Towers|Portraits)/\w[\w/]*)re");
    const std::string& content = Ui::Get().painter.folder;
    std::ifstream stream(file);
    int number = 1;
    for (std::string line; std::getline(stream, line); ++number)
        for (std::sregex_iterator found(line.begin(), line.end(), named), end; found != end; ++found) {
            const bool isListed = !(*found)[1].matched;
            const std::string kind = isListed ? "picture" : found->str(1);
            const std::string name = isListed ? found->str() : found->str(2);
            if (kind == "base") continue;  // World::templates checks base templates itself
            std::string path = content + "/" + name + ".svg";
            for (char& letter : path) letter = char(std::tolower(letter));
            const bool isFile = !isListed && (kind == "figure" || kind == "picture");
            const bool isThere = isFile ? std::ifstream(path).good()
                                        : Ui::Get().pictures.Has(name) || Ui::Get().pictures.Has(name + "_on") ||
                                              (isListed && World::Get().templates.Has(name));
            if (!isThere) faults.Add(file + ":" + std::to_string(number), "no " + kind + " " + name);
        }
}

// Returns the names of all shared clips and the aliases that figures give them.
static std::set<std::string> ClipNames() {
    std::set<std::string> names;
    const std::string& content = Ui::Get().painter.folder;
    for (const char* folder : {"/figures/clips", "/towers/clips", "/effects/clips"})
        for (const std::string& file : ContentCheck::ListFiles(content + folder, ".xml"))
            for (const auto& motion : ReadMotions(file)) names.insert(motion->name);
    const std::string list = "data-clips=\"";
    for (const std::string& file : ContentCheck::ListFiles(content + "/figures", ".svg")) {
        const std::string text = ReadFile(file);
        const size_t at = text.find(list);
        if (at == text.npos) continue;
        const size_t from = at + list.size();
        for (const std::string& pair : SplitWords(text.substr(from, text.find('"', from) - from)))
            names.insert(pair.substr(0, pair.find('=')));
    }
    return names;
}

static void CheckClips(const Node& node, const std::string& place, Faults& faults) {
    static const std::set<std::string> known = ClipNames();
    if (const Animator* animator = node.Get<Animator>(); animator && !animator->figure.empty()) {
        const auto figure = SceneAssets::Get()->FindFigure(animator->figure);
        const auto need = [&](const std::string& clip) {
            if (figure && !figure->FindClip(clip))
                faults.Add(place, node.name + ": " + animator->figure + " has no clip " + clip);
        };
        const auto has = [&](const std::string& name) {
            return std::ranges::any_of(animator->clip, [&](const Animator::Clip& clip) { return clip.name == name; });
        };
        if (!has(animator->startClip)) need(animator->startClip);
        for (const Animator::Clip& clip : animator->clip) {
            if (!clip.figureClip.empty()) need(clip.figureClip);
            else if (!known.contains(clip.name))  // the animator may later change to a figure that has this clip
                faults.Add(place, node.name + ": no figure has a clip " + clip.name);
            const Figure::Clip* drawn =
                figure ? figure->FindClip(clip.figureClip.empty() ? clip.name : clip.figureClip) : nullptr;
            const float length = clip.length > 0 || !drawn ? clip.length : drawn->motion->length;
            for (const Animator::ClipEvent& event : clip.event)
                if (event.time < 0 || (length > 0 && event.time > length))
                    faults.Add(place, node.name + ": " + clip.name + " calls at " + Engine::WriteText(event.time) +
                                          " s and lasts " + Engine::WriteText(length));
        }
    }
    for (const Node* child : node.Children()) CheckClips(*child, place, faults);
}

// The shared popup frame has a Close button, but each popup must define what it does.
static void CheckCloseButton(const Node& screen, const std::string& place, Faults& faults) {
    const Node* cross = screen.Get<Screen>() ? screen.Find("Close") : nullptr;
    const Button* button = cross && cross->IsActiveSelf() ? cross->Get<Button>() : nullptr;
    if (button && !button->click.operation) faults.Add(place, screen.name + ": its button Close does nothing");
}

static const ContentCheck templates("templates", [](Faults& faults) {
    for (const std::string& fault : World::Get().templates.Check()) faults.Add(fault);
    for (const char* folder : {"/templates", "/screens"})
        for (const std::string& file : ContentCheck::ListFiles(Ui::Get().painter.folder + folder, ".xml")) {
            CheckPictures(file, faults);
            pugi::xml_document document;
            document.load_file(file.c_str());
            for (const auto& object : document.document_element().children("object")) {
                const std::string name = object.attribute("name").value();
                const Node* node = World::Get().templates.Get(name);
                if (!node) continue;
                const std::string place = ContentCheck::FindLocation(file, "\"" + name + "\"");
                CheckClips(*node, place, faults);
                CheckCloseButton(*node, place, faults);
            }
        }
});
