#include "base/content_check.h"
#include "picture/raster.h"

#include <pugixml.hpp>

#include <map>
#include <regex>

// Maps and effects are read by programs that take what they know: a misspelt word would be lost without a sound. These
// are the words of each element; whoever teaches such a file a new one adds it here.

namespace {

struct Attributes {
    std::string numbers, others;
};
using Language = std::map<std::string, Attributes>;

const Language MAP = {
    {"map", {"width height seed", "theme"}},
    {"road", {"width points joins", ""}},
    {"gate", {"at size", ""}},
    {"exit", {"at size", ""}},
    {"slot", {"at clear", ""}},
    {"hero", {"at clear", ""}},
    {"flat", {"at clear size", "art"}},
    {"deco", {"at clear size", "art"}},
    {"stand", {"at clear size points", "art what"}},
    {"wood", {"gap points", "art"}},
    {"cliff", {"points", ""}},
    {"water", {"points", ""}},
};

const std::string LOOK = "name show bits trail tint play anchor hit area aim";
const Language EFFECTS = {
    {"effects", {}},
    {"effect", {"id scale length lift", LOOK}},
    {"bullet", {"id scale length lift", LOOK}},
    {"particles", {}},
    {"recipe", {"number time area drag gravity life angle speed spin size", "name picture color"}},
};

bool Has(const std::string& list, const std::string& word) {
    return (" " + list + " ").find(" " + word + " ") != list.npos;
}

void Check(const std::string& file, const Language& known, ContentCheck::Faults& faults) {
    static const std::regex numbers("[-0-9., ]*");
    const std::string text = ReadFile(file);
    pugi::xml_document document;
    document.load_string(text.c_str());
    const auto look = [&](const auto& self, pugi::xml_node element) -> void {
        const auto tell = [&](const std::string& what) {
            const auto line = 1 + std::count(text.begin(), text.begin() + element.offset_debug(), '\n');
            faults.Add(file + ":" + std::to_string(line), what);
        };
        const std::string name = element.name();
        const auto words = known.find(name);
        if (words == known.end()) return tell("there is no element " + name + " here");
        for (const pugi::xml_attribute attribute : element.attributes()) {
            const std::string word = attribute.name(), value = attribute.value();
            if (Has(words->second.others, word)) continue;
            if (!Has(words->second.numbers, word)) tell(name + " has no " + word);
            else if (!std::regex_match(value, numbers)) tell(word + ": expected numbers, found \"" + value + "\"");
        }
        for (const pugi::xml_node child : element.children())
            if (child.type() == pugi::node_element) self(self, child);
    };
    look(look, document.document_element());
}

const ContentCheck words("words", [](ContentCheck::Faults& faults) {
    const std::string& content = Ui::Get().painter.folder;
    for (const std::string& file : ContentCheck::Files(content + "/maps", ".xml"))
        if (file.find('/', content.size() + 6) == file.npos)
            Check(file, MAP, faults);  // themes have words of their own
    for (const char* file : {"/effects/effects.xml", "/effects/particles.xml"}) Check(content + file, EFFECTS, faults);
});

}  // namespace
