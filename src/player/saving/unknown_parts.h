#pragma once
#include "base/local_storage.h"

#include <nlohmann/json_fwd.hpp>

// Keeps the parts of a restored copy that this version of the game does not know: sections, members, and additional
// heroes or maps. They come from a newer version on another device, and are added to the copies that this device sends,
// so that they are not lost there. Data that a newer version has stored on this device itself is not kept.
class UnknownParts {
public:
    // `known` is the part of the copy that this version has read.
    static LocalStorage::Entry MakeEntry(const nlohmann::json& copy, const nlohmann::json& known);
    static void AddTo(nlohmann::json& copy);
    // After an update this version may know a section: merges its kept parts into the stored document.
    static void MergeIntoSection(const std::string& section, const std::string& key);
};
