#include "newer_parts.h"

#include "player/section.h"

#include <nlohmann/json.hpp>

using nlohmann::json;

static constexpr const char* kKey = "newer_parts";

static void AddMembers(json& to, const json& from) {
    for (const auto& [name, value] : from.items())
        if (!to.contains(name)) to[name] = value;
        else if (value.is_array() && to[name].is_array())
            for (size_t i = to[name].size(); i < value.size(); ++i) to[name].push_back(value[i]);
}

static json Kept() {
    const std::string text = Settings::Get().GetString(kKey);
    return text.empty() ? json::object() : json::parse(text);
}

Settings::Entry NewerParts::Keep(const json& copy, const json& known) {
    json parts = json::object();
    for (const auto& [name, section] : copy.items()) {
        if (!known.contains(name)) parts[name] = section;
        else if (section.is_object())
            for (const auto& [member, value] : section.items())
                if (!known.at(name).contains(member) ||
                    (value.is_array() && value.size() > known.at(name).at(member).size()))
                    parts[name][member] = value;
    }
    return {kKey, parts.empty() ? Settings::Value() : Settings::Value(parts.dump())};
}

void NewerParts::AddTo(json& copy) {
    const json parts = Kept();
    for (const auto& [name, part] : parts.items())
        if (!copy.contains(name)) copy[name] = part;
        else if (copy[name].is_object() && part.is_object()) AddMembers(copy[name], part);
}

void NewerParts::GiveTo(const std::string& section, const std::string& key) {
    const json parts = Kept();
    const auto part = parts.find(section);
    if (key.empty() || part == parts.end() || !part->is_object()) return;
    const bool isNew = !Settings::Get().Has(std::string(Section::kGoodCopies) + key);
    json stored = json::parse(Settings::Get().GetString(key, isNew ? "{}" : ""), nullptr, false);
    if (!stored.is_object()) return;  // damaged or gone: its last good copy comes back
    AddMembers(stored, *part);
    Settings::Get().SetString(key, stored.dump());
}
