#include "unknown_parts.h"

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

static json LoadParts() {
    const std::string text = LocalStorage::Get().GetString(kKey);
    return text.empty() ? json::object() : json::parse(text);
}

LocalStorage::Entry UnknownParts::MakeEntry(const json& copy, const json& known) {
    json parts = json::object();
    for (const auto& [name, section] : copy.items()) {
        if (!known.contains(name)) parts[name] = section;
        else if (section.is_object())
            for (const auto& [member, value] : section.items())
                if (!known.at(name).contains(member) ||
                    (value.is_array() && value.size() > known.at(name).at(member).size()))
                    parts[name][member] = value;
    }
    return {kKey, parts.empty() ? LocalStorage::Value() : LocalStorage::Value(parts.dump())};
}

void UnknownParts::AddTo(json& copy) {
    const json parts = LoadParts();
    for (const auto& [name, part] : parts.items())
        if (!copy.contains(name)) copy[name] = part;
        else if (copy[name].is_object() && part.is_object()) AddMembers(copy[name], part);
}

void UnknownParts::MergeIntoSection(const std::string& section, const std::string& key) {
    const json parts = LoadParts();
    const auto part = parts.find(section);
    if (key.empty() || part == parts.end() || !part->is_object()) return;
    const bool isNew = !LocalStorage::Get().Has(std::string(Section::kGoodCopyPrefix) + key);
    json stored = json::parse(LocalStorage::Get().GetString(key, isNew ? "{}" : ""), nullptr, false);
    if (!stored.is_object()) return;  // damaged or missing: Section::Load restores the last good copy
    AddMembers(stored, *part);
    LocalStorage::Get().SetString(key, stored.dump());
}
