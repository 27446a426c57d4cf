#pragma once
#include <nlohmann/json_fwd.hpp>

#include <string>

// The door for documents that others wrote: servers, players, copies of profiles. Copying a value goes as deep as the
// value itself, so whoever sends one could choose a depth that no stack holds.
class UntrustedJson {
public:
    static constexpr size_t kMaxSize = 4 << 20;
    static constexpr int kMaxDepth = 30;
    // A discarded value, which fits nowhere, when it is too long, too deep or no JSON.
    static nlohmann::json Parse(const std::string& text, int maxDepth = kMaxDepth);
};
