#pragma once
#include "base/online/wire/request.h"
#include "refusal.h"

#include <nlohmann/json_fwd.hpp>

#include <cstdint>
#include <initializer_list>

class DatabaseConnection;

// One request while it is answered. What comes from outside is read through these functions only: a value that is
// missing, of another kind or beyond its bounds ends the call with the refusal that stands beside it.
class RequestContext {
public:
    const Request& request;
    DatabaseConnection& database;  // all that is done with it happens together, or not at all
    int64_t playerId;              // 0 for requests that need none
    int64_t now;                   // seconds since 1970

    int64_t Number(std::string_view name, int64_t lowest, int64_t highest, Refusal refusal) const;
    // Length in characters, not bytes. Nothing that cannot be seen but line breaks: whoever wants none refuses them.
    std::string Text(std::string_view name, size_t shortest, size_t longest, Refusal refusal) const;
    nlohmann::json Body(Refusal refusal) const;  // a JSON object
};

// Values in requests that are not read by name.
class Untrusted {
public:
    static int64_t Parse(std::string_view text, int64_t lowest, int64_t highest, Refusal refusal);
    static int64_t Number(const nlohmann::json& value, int64_t lowest, int64_t highest, Refusal refusal);
    static int64_t Member(const nlohmann::json& object, const std::string& name, int64_t lowest, int64_t highest,
                          Refusal refusal);
    static nlohmann::json Object(const std::string& text, Refusal refusal);
    static size_t CountCharacters(std::string_view text);  // npos: not UTF-8, or with characters that hide something
};

// A record as the game reads it: its members are called "0", "1" and so on.
nlohmann::json MakeRecord(std::initializer_list<nlohmann::json> members);
