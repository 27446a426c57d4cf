#pragma once
#include <cstdint>
#include <string>

class RequestContext;
class DatabaseConnection;

// What a player is known by. The game makes it at its first start; the server keeps only its hash, so nobody can play
// as somebody else with what the file holds. The number that players see is another one and opens nothing.
class AuthToken {
public:
    explicit AuthToken(const std::string& secret);  // Refusal for one that could be guessed
    int64_t Find(DatabaseConnection& data) const;   // the player's number, or 0
    int64_t FindOrMake(const RequestContext& call) const;

private:
    std::string m_hash;
};
