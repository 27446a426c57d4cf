#include "newer_parts.h"

#include <nlohmann/json.hpp>

using nlohmann::json;

static constexpr const char* kKey = "newer_parts";

static void AddMembers(json& to, const json& from) {
    for (const auto& [name, value] : from.items())
        if (!to.contains(name)) to[name] = value;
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
                if (!known.at(name).contains(member)) parts[name][member] = value;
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
    json stored = json::parse(Settings::Get().GetString(key, "{}"), nullptr, false);
    if (!stored.is_object()) return;  // damaged: its last good copy comes back
    AddMembers(stored, *part);
    Settings::Get().SetString(key, stored.dump());
}
