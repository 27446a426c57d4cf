#pragma once
#include "base/local_storage.h"

#include <nlohmann/json_fwd.hpp>

// A newer game on another device puts parts into the copy that this one does not know: whole sections, members of them,
// heroes and maps beyond its own. They wait here and go back with this game's copies, or the newer one would miss them.
// Nothing waits of what a newer game has stored on this device itself: it is gone once this one saves the section.
class UnknownParts {
public:
    static LocalStorage::Entry MakeEntry(const nlohmann::json& copy,
                                         const nlohmann::json& known);  // what this game took of it
    static void AddTo(nlohmann::json& copy);
    // This game may be as new by now: what waits for the section joins what is stored of it.
    static void MergeIntoSection(const std::string& section, const std::string& key);
};
