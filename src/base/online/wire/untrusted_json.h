#pragma once
#include <nlohmann/json_fwd.hpp>

#include <string>

// Parses JSON from outside the program: from servers, players and backups. Limits size and depth, since copying a
// deeply nested value is recursive and could overflow the stack.
class UntrustedJson {
public:
    static constexpr size_t kMaxSize = 4 << 20;
    static constexpr int kMaxDepth = 30;
    // Returns a discarded value if the text is too long, too deeply nested or not valid JSON.
    static nlohmann::json Parse(const std::string& text, int maxDepth = kMaxDepth);
};
