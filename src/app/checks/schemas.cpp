#include "base/content_check.h"
#include "picture/motion.h"
#include "picture/raster.h"

#include <pugixml.hpp>

#include <cmath>
#include <map>

// The elements and attributes that map, effect and clip files may use. The game ignores unknown names in these files,
// so only this check finds a misspelt one. New elements and attributes must be added here.

namespace {

struct Attributes {
    std::string numbers, others;
};
using Schema = std::map<std::string, Attributes>;

const Schema MAP = {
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
    {"hidden", {"points", ""}},
    {"water", {"points", ""}},
};

const std::string EFFECT_ATTRIBUTES = "name show bits trail tint play anchor hit area aim";
const Schema EFFECTS = {
    {"effects", {}},
    {"effect", {"id scale length lift", EFFECT_ATTRIBUTES}},
    {"bullet", {"id scale length lift", EFFECT_ATTRIBUTES}},
    {"particles", {}},
    {"recipe", {"number time area drag gravity life angle speed spin size", "name picture color"}},
};

const Schema THEME = {
    {"theme", {"", "name"}},
    {"ground", {"", "color"}},
    {"patch", {"gap size opacity soft rough", "color"}},
    {"wood", {}},
    {"yard", {}},
    {"water", {}},
    {"road", {}},
    {"layer", {"grow soft rough opacity shift", "color"}},
    {"streak", {"gap length width spread opacity", "color"}},
    {"cliff", {"height", "tones ink"}},
    {"scatter", {"gap margin patchy small big", "where art"}},
};
const Schema CLIPS = {
    {"clips", {"", "body"}},
    {"clip", {"length t stride", "name like loop front behind"}},
    {"event", {"t", "name"}},
    {"part", {"t shift rot x y sx sy alpha", "id ease"}},
};

// Checks each word as a whole. The readers of these files would accept "12abc" as 12.
bool AreNumbers(std::string text) {
    constexpr double kMax = 1e5;  // above all sizes and times that make sense
    std::ranges::replace(text, ',', ' ');
    return std::ranges::all_of(SplitWords(text), [](const std::string& word) {
        char* end = nullptr;
        return std::abs(std::strtod(word.c_str(), &end)) < kMax && *end == '\0';
    });
}

bool Has(const std::string& list, const std::string& word) {
    return (" " + list + " ").find(" " + word + " ") != list.npos;
}

void Check(const std::string& file, const Schema& schema, ContentCheck::Faults& faults) {
    const std::string text = ReadFile(file);
    pugi::xml_document document;
    document.load_string(text.c_str());
    const auto checkElement = [&](const auto& recurse, pugi::xml_node element) -> void {
        const auto addFault = [&](const std::string& what) {
            const auto line = 1 + std::count(text.begin(), text.begin() + element.offset_debug(), '\n');
            faults.Add(file + ":" + std::to_string(line), what);
        };
        const std::string name = element.name();
        const auto known = schema.find(name);
        if (known == schema.end()) return addFault("there is no element " + name + " here");
        for (const pugi::xml_attribute attribute : element.attributes()) {
            const std::string word = attribute.name(), value = attribute.value();
            if (Has(known->second.others, word)) continue;
            if (!Has(known->second.numbers, word)) addFault(name + " has no " + word);
            else if (!AreNumbers(value)) addFault(word + ": expected numbers, found \"" + value + "\"");
        }
        for (const pugi::xml_node child : element.children())
            if (child.type() == pugi::node_element) recurse(recurse, child);
    };
    checkElement(checkElement, document.document_element());
}

const ContentCheck words("words", [](ContentCheck::Faults& faults) {
    const std::string& content = Ui::Get().painter.folder;
    for (const std::string& file : ContentCheck::ListFiles(content + "/maps", ".xml"))
        Check(file, file.starts_with(content + "/maps/themes/") ? THEME : MAP, faults);
    for (const char* folder : {"/effects/clips", "/figures/clips", "/towers/clips"})
        for (const std::string& file : ContentCheck::ListFiles(content + folder, ".xml")) Check(file, CLIPS, faults);
    for (const char* file : {"/effects/effects.xml", "/effects/particles.xml"}) Check(content + file, EFFECTS, faults);
});

}  // namespace
