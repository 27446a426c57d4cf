#pragma once
#include "base/online/wire/request.h"
#include "refusal.h"

#include <nlohmann/json_fwd.hpp>

#include <cstdint>
#include <initializer_list>

class DatabaseConnection;

// A request that is being answered. Read its values only through these functions: they throw the given Refusal if a
// value is missing, invalid or out of range.
class RequestContext {
public:
    const Request& request;
    DatabaseConnection& database;  // in a transaction of this request
    int64_t playerId;              // 0 for routes with Access::OPEN
    int64_t now;                   // seconds since 1970

    int64_t Number(std::string_view name, int64_t lowest, int64_t highest, Refusal refusal) const;
    // The length is in characters, not bytes. Line breaks are allowed; other invisible characters are refused.
    std::string Text(std::string_view name, size_t shortest, size_t longest, Refusal refusal) const;
    nlohmann::json Body(Refusal refusal) const;  // a JSON object
};

// Checks for values that are not request parameters. Failed checks throw the given Refusal, too.
class Untrusted {
public:
    static int64_t Parse(std::string_view text, int64_t lowest, int64_t highest, Refusal refusal);
    static int64_t Number(const nlohmann::json& value, int64_t lowest, int64_t highest, Refusal refusal);
    static int64_t Member(const nlohmann::json& object, const std::string& name, int64_t lowest, int64_t highest,
                          Refusal refusal);
    static nlohmann::json Object(const std::string& text, Refusal refusal);
    static size_t CountCharacters(std::string_view text);  // npos for invalid UTF-8 or invisible characters except \n
};

// Returns an object in the game's format: its members are named "0", "1" and so on.
nlohmann::json MakeRecord(std::initializer_list<nlohmann::json> members);
