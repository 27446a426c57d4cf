#pragma once
#include <cstdint>
#include <string>

class RequestContext;
class DatabaseConnection;

// The secret that identifies a player, unlike the public player number. The game creates it at its first start. The
// server stores only the token's hash, so that a leaked database does not let anyone play as another player.
class AuthToken {
public:
    explicit AuthToken(const std::string& secret);       // throws Refusal unless it has 64 hexadecimal digits
    int64_t Find(DatabaseConnection& connection) const;  // returns the player's id, or 0
    int64_t FindOrMake(const RequestContext& call) const;

private:
    std::string m_hash;
};
