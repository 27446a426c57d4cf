#pragma once
#include "request.h"

#include <cstdint>

class DataEncryption;

// Identifies the player and the game in the headers of a request.
class ClientCredentials {
public:
    std::string token;                  // the player's token for this server; must not be logged
    std::string clientKey, passphrase;  // of this edition of the game, as in the server's settings
    std::string bundleName = "valdric";
    int authProvider = 0;  // of the token
    int apiVersion = 1, versionCode = 1;

    static std::string MakeRandomId();  // 64 random hexadecimal digits, for ids and secrets
    Fields MakePlayerHeaders() const;
    Fields MakeSecuredHeaders(const DataEncryption& encryption, int64_t now) const;  // `now` in seconds of GameClock
};
