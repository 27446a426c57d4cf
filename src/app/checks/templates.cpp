#include "base/content_check.h"
#include "picture/animator.h"
#include "picture/gallery.h"
#include "screens/ss_controller.h"
#include "ui/button.h"

#include <pugixml.hpp>

#include <fstream>
#include <regex>

// What templates name must be there: classes, fields, operations, texts, and the pictures and clips that only a
// running game would ask for.

using Faults = ContentCheck::Faults;

static void CheckPictures(const std::string& file, Faults& faults) {
    static const std::regex named(R"re(\b(sprite|lowSprite|figure|picture)="([^"]+)")re");
    const std::string& content = Ui::Get().painter.folder;
    std::ifstream stream(file);
    int number = 1;
    for (std::string line; std::getline(stream, line); ++number)
        for (std::sregex_iterator found(line.begin(), line.end(), named), end; found != end; ++found) {
            const std::string kind = (*found)[1], name = (*found)[2];
            std::string path = content + "/" + name + ".svg";
            for (char& letter : path) letter = char(std::tolower(letter));
            const bool isThere = kind == "figure" || kind == "picture"
                                     ? std::ifstream(path).good()
                                     : Ui::Get().pictures.Has(name) || Ui::Get().pictures.Has(name + "_on");
            if (!isThere) faults.Add(file + ":" + std::to_string(number), "no " + kind + " " + name);
        }
}

static void CheckClips(const Node& node, const std::string& place, Faults& faults) {
    if (const Animator* animator = node.Get<Animator>(); animator && !animator->figure.empty()) {
        const auto figure = Gallery::Get()->FindFigure(animator->figure);
        const auto need = [&](const std::string& clip) {
            if (figure && !figure->Find(clip))
                faults.Add(place, node.name + ": " + animator->figure + " has no clip " + clip);
        };
        const auto has = [&](const std::string& name) {
            return std::ranges::any_of(animator->clip, [&](const Animator::Clip& clip) { return clip.name == name; });
        };
        if (!has(animator->start)) need(animator->start);
        for (const Animator::Clip& clip : animator->clip)
            if (!clip.play.empty()) need(clip.play);
    }
    for (const Node* child : node.Children()) CheckClips(*child, place, faults);
}

// The frame of popups brings a cross, and each popup says what it does.
static void CheckCross(const Node& screen, const std::string& place, Faults& faults) {
    const Node* cross = screen.Get<SSController>() ? screen.Find("Close") : nullptr;
    const Button* button = cross && cross->IsActiveSelf() ? cross->Get<Button>() : nullptr;
    if (button && !button->click.operation) faults.Add(place, screen.name + ": its button Close does nothing");
}

static const ContentCheck templates("templates", [](Faults& faults) {
    for (const std::string& fault : World::Get().templates.Check()) faults.Add(fault);
    for (const char* folder : {"/templates", "/screens"})
        for (const std::string& file : ContentCheck::Files(Ui::Get().painter.folder + folder, ".xml")) {
            CheckPictures(file, faults);
            pugi::xml_document document;
            document.load_file(file.c_str());
            for (const auto& object : document.document_element().children("object")) {
                const std::string name = object.attribute("name").value();
                const Node* node = World::Get().templates.Get(name);
                if (!node) continue;
                const std::string place = ContentCheck::PlaceOf(file, "\"" + name + "\"");
                CheckClips(*node, place, faults);
                CheckCross(*node, place, faults);
            }
        }
});
